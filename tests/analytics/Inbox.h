/*
 * Gives tests a local server whose requests they can read back, and a way to wait for the HTTP
 * client without letting game time pass. Take first runs frames until the requests are done, then
 * hands over what has arrived and starts a new list.
 */
#pragma once

#include "platform/net/HttpClient.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "platform/scene/World.h"

#include <mutex>
#include <thread>

namespace game
{
// Runs frames, in which no time passes, until no request is under way.
inline void FinishRequests()
{
    // Wants three quiet frames in a row, since a sender may begin its next post a little after the
    // last one ended. A busy frame starts the count again.
    for (int quiet = 0; quiet < 3; quiet = platform::HttpClient::CountUnderWay() == 0 ? quiet + 1 : 0)
    {
        platform::World::Current().Step(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

// A service that takes whatever is posted to it.
class Inbox
{
public:
    Inbox()
    {
        platform::NetRules::SetDevelopment(true);
        _server.Route("/",
                      [this](const platform::LocalServer::Request& request)
                      {
                          const std::lock_guard lock(_mutex);
                          _requests.push_back(request);
                          return "ok";
                      });
    }
    ~Inbox() { platform::NetRules::SetDevelopment(false); }

    std::string Url(std::string_view path = "/") const { return _server.Url(path); }
    std::vector<platform::LocalServer::Request> Take()
    {
        FinishRequests();
        const std::lock_guard lock(_mutex);
        return std::exchange(_requests, {});
    }

private:
    std::mutex _mutex;
    std::vector<platform::LocalServer::Request> _requests;
    // Declared last so that it is destroyed first, while the mutex and the list used by its
    // handler still exist.
    platform::LocalServer _server;
};
}
