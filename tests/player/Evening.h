#pragma once

#include "standin/server/GameServer.h"
#include "tests/player/PhoneClock.h"
#include "tests/player/Player.h"

namespace player
{
// A server with empty books, a new phone, and somebody who holds it. All their files lie in the folder.
struct Evening
{
    enum class Files
    {
        NONE,
        KEPT, // as the last evening has left them
    };
    explicit Evening(const std::string& folder, Files files = Files::NONE);

    // What the server has written down about who plays.
    standin::Player Books() const { return server.Books(server.LatestPlayer()); }
    // The counters of the home page, and of the items that he owns, which differ from the books.
    std::vector<std::string> FindWrongCounters();
    // The controls of the home page that come or go by a restart. None do unless something was left behind.
    std::vector<std::string> FindLeftovers();

    const std::shared_ptr<PhoneClock> clock = std::make_shared<PhoneClock>();
    standin::GameServer server;
    Handset phone;
    Player player{phone};
};
}
