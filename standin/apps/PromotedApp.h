#pragma once

#include "platform/data/JsonNode.h"
#include "platform/net/HttpForm.h"
#include "platform/time/Task.h"

#include <string>

namespace standin
{
// The part of a made-up app that talks to the promotion server, as every app of the maker does: it says what
// the player has achieved there, and has promotions of its own.
class PromotedApp
{
public:
    explicit PromotedApp(std::string package) : _package(std::move(package)) {}

    // False if the server can't be reached, or doesn't know the app.
    platform::Task<bool> Load();
    const std::string& Name() const { return _name; }       // In the player's language.
    const std::string& Picture() const { return _picture; } // The picture's address.

    // Tells the server which promotions are complete at that stage. An app that has just been installed is at
    // stage 0.
    platform::Task<bool> Report(int stage);

private:
    using Parameters = platform::HttpForm;

    platform::Task<platform::JsonNode> Call(std::string name, Parameters parameters) const;
    std::string Completed(const platform::JsonNode& promotions, int stage) const;
    Parameters OwnPromotions(const platform::JsonNode& promotions) const;

    std::string _package;
    int _id = 0;
    std::string _name;
    std::string _picture;
    platform::JsonNode _xpromos;
};
}
