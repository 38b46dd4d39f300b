#pragma once

#include "platform/data/DateTime.h"
#include "standin/server/Fault.h"
#include "standin/server/Visit.h"
#include "standin/server/books/Player.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace standin
{
// The game's servers on this machine, on a thread of their own. It belongs to no world, so a game can
// end and start again beside it.
//
//     standin::GameServer server(Paths::PersistentData() + "/server");
//     NetRules::SendPlaceholdersTo(server.Url());
class GameServer
{
public:
    using Change = std::function<void(Player&)>;

    // Keeps its books in that folder. Port 0 takes a free one. Throws where it can't start.
    explicit GameServer(const std::string& home, uint16_t port = 0);
    ~GameServer();

    std::string Url() const;

    // ---- For tests

    // From now on its clock moves only by this. A test on a manual clock calls it before each frame.
    void SetTime(platform::DateTime utc);
    // Whether this process's game has a request under way whose answer will come by itself. A test on a
    // manual clock asks before each frame, and lets no time pass meanwhile. Answers that wait for the clock
    // (Fault::LATE) don't count.
    bool IsAnswering() const;
    // Whether the game waits for a call in vain: its answer is late, or was spoiled.
    bool OwesAnswer() const;

    // Is applied to everybody who joins from now on, after he has got what all new players get.
    void StartPlayersWith(Change change);
    // The player who has last sent a call; 0 if nobody has.
    int64_t LatestPlayer() const;
    // The books have the hearts that have grown back by now. Both throw for an id that nobody has.
    Player Books(int64_t playerId) const;
    void ChangeBooks(int64_t playerId, const Change& change);

    // From now on each answer takes so long, as on a slow line.
    void SlowDown(double seconds);
    void Spoil(Fault fault);
    void EndFaults();
    // From now on all requests are written down.
    void KeepVisits();
    std::vector<Visit> Visits() const;

private:
    struct Inside;
    std::unique_ptr<Inside> _inside;
};
}
