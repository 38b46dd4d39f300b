#pragma once

#include "platform/data/JsonNode.h"
#include "platform/scene/Behaviour.h"

#include <functional>

namespace game
{
// Takes the answers of the push plugin. What is no JSON reads as an answer without any key.
// Given by the interface, not used by the game.
class MorvelantFcmHandler : public platform::Behaviour
{
public:
    using CompleteDelegate = std::function<void(const std::string& status, const platform::JsonNode& result)>;

    static MorvelantFcmHandler& Instance();
    static void __OnCompleted(const std::string& text) { Instance().OnFcmResponseComplete(text); }
    static void __OnError(const std::string& text) { Instance().OnFcmResponseError(text); }

    CompleteDelegate getFcmTokenComplete; // Called once.
    CompleteDelegate alertComplete;

    void OnFcmResponseComplete(const std::string& raw);
    void OnFcmResponseError(const std::string& raw);
};
}
