#pragma once

#include "platform/device/Port.h"
#include "platform/net/HttpRequest.h"

#include <functional>

namespace game
{
// What carries one request at a time to the game server. Tests put a server of their own here.
class ServerLine : public platform::Port<ServerLine>
{
public:
    using Answered = std::function<void(const platform::HttpAnswer&)>;

    // `answered` is called once, in a later frame.
    virtual void Send(platform::HttpRequest request, Answered answered) = 0;
    // Nobody waits for the last request any more.
    virtual void Cancel() = 0;
};
}
