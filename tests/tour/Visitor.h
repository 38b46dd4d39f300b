#pragma once

#include "framework/core/collections/Hashtable.h"
#include "tests/player/Evening.h"
#include "tests/player/Sight.h"
#include "tests/tour/Stop.h"

namespace tour
{
// The player at one stop. Wherever he looks, the screen is inspected and its picture taken.
class Visitor : public player::Evening
{
public:
    using Seen = std::function<void(const std::string& name)>;

    static constexpr int USUAL_STAGE = 6;
    static constexpr double SETTLING = 1.2; // seconds until what appears stands in its place

    Visitor(const std::string& folder, Seen seen) : Evening(folder), _seen(std::move(seen)) {}

    // On the home page, as an adult who has cleared the stages before that one.
    player::Player& Arrive(int stage = USUAL_STAGE, const standin::GameServer::Change& change = {});
    player::Player& ArriveWithAccount(int stage = USUAL_STAGE,
                                      const standin::GameServer::Change& change = {});
    // Starts the game again after the server has changed his books.
    player::Player& ComeBack(const standin::GameServer::Change& change);
    player::Player& AwaitBoard();

    player::Player& Look(const std::string& name, double after = SETTLING);
    // Waits for that popup to be on top.
    player::Player& LookAt(std::string_view popup, const std::string& name, double after = SETTLING);
    // Opens a popup to which nothing that he can do leads, looks at it and takes it away. `arrange` runs
    // once it is there.
    void LookBehindTheScenes(std::string_view popup, const std::string& name, game::HashtablePtr param = {},
                             const std::function<void()>& arrange = {});

private:
    void StartPlayersAt(int stage, const standin::GameServer::Change& change);

    const Seen _seen;
};
}
