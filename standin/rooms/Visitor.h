#pragma once

#include "platform/net/SocketEnd.h"
#include "standin/server/wire/Faults.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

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
    // What arrives now of a frame that his game has said: a test may have ordered otherwise.
    std::vector<std::string> Receive(std::string frame);
    // Sends what was held back until then, and gives what he has said meanwhile.
    std::vector<std::string> Advance(int64_t now);
    // Whether his game has taken all that it was sent.
    bool IsServed() const;

    const int64_t playerId;
    int64_t heardAt = 0;

private:
    struct HeldFrame
    {
        int64_t until;
        bool isSaid;
        std::string frame;
    };
    static std::string NameOf(const std::string& frame, bool isSaid);
    std::vector<std::string> Carry(std::string frame, bool isSaid);
    void SendNow(std::string frame);

    int64_t _now = 0;
    std::vector<HeldFrame> _held;
    const std::weak_ptr<platform::SocketEnd> _end; // Belongs to the server's thread, which may end first.
    Faults& _faults;
};
}
