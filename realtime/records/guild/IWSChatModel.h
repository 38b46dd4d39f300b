#pragma once

#include "realtime/chat/ChatMessageModel.h"

#include <memory>

namespace game
{
// A record that can become a line of the guild's chat.
class IWSChatModel
{
public:
    virtual ~IWSChatModel() = default;

    // None if it shows no line.
    virtual std::shared_ptr<ChatMessageModel> ParseToChatMessage() const = 0;
};
}
