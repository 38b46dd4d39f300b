/*
 * Puts HttpClient behind the ServerLine interface, one remembered call at a time.
 */
#pragma once

#include "platform/net/HttpClient.h"
#include "server/api/transport/ServerLine.h"

namespace game
{
// The line to a real server.
class HttpServerLine : public ServerLine
{
public:
    void Send(platform::HttpRequest request, Answered answered) override;
    void Cancel() override { _call.Cancel(); }

private:
    // Replaced by each Send, so Cancel reaches the latest call.
    platform::HttpCall _call;
};
}
