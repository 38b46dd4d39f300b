#pragma once

#include "platform/net/SocketEnd.h"
#include "standin/server/wire/Faults.h"

#include <cstdint>
#include <memory>
#include <string>

namespace standin
{
// A player's open connection.
class Visitor
{
public:
    Visitor(const std::shared_ptr<platform::SocketEnd>& end, int64_t player, Faults& faults)
        : playerId(player), _end(end), _faults(faults)
    {
    }

    void Send(std::string frame);
    void Close();
    // Does to a message what a test has ordered; false if it is lost on its way.
    bool Carries(std::string& frame);
    // Whether his game has taken all that it was sent.
    bool IsServed() const;

    const int64_t playerId;
    int64_t heardAt = 0;

private:
    const std::weak_ptr<platform::SocketEnd> _end; // of the server's thread, which may end first
    Faults& _faults;
};
}
