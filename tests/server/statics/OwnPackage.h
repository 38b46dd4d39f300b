#pragma once

#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "server/statics/StaticsHelper.h"

#include <cstdlib>

namespace game
{
// Puts a folder of the test's own in the place of what comes with the program, for as long as it lives.
class OwnPackage
{
public:
    explicit OwnPackage(std::string folder) : _folder(std::move(folder))
    {
        setenv("RESOURCES", _folder.c_str(), 1);
    }
    OwnPackage(const OwnPackage&) = delete;
    ~OwnPackage() { setenv("RESOURCES", _before.c_str(), 1); }

    void Put(const std::string& name, std::string_view bytes) const
    {
        platform::Files::Write(_folder + "/" + name, bytes);
    }
    static std::string Locked(std::string_view json)
    {
        return std::string(AsText(StaticsHelper::ToStream(platform::JsonNode::ParseRelaxed(json)).value()));
    }

private:
    const std::string _before = platform::Paths::Resources();
    const std::string _folder;
};
}
