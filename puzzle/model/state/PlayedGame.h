#pragma once

#include "platform/scene/Global.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace game
{
// The room of a game against others, by the name of its channel, as "quick:3:1200:5fe2".
struct BlitzTopic
{
    // Rooms of bots on this device: the lessons, and the first matches of a new player.
    static constexpr std::string_view LESSONS = "quick:1:0:tutorial";
    static constexpr std::string_view FIRST_MATCHES = "quick:1:0:royalTest";

    std::string Topic;
    std::string GameType;
    int Grade = 0;
    int OwnerId = 0;
    std::string GameUid;

    void Update(std::string_view topic);
    void Clear() { *this = {}; }

    bool IsValid() const { return !Topic.empty(); }
    bool IsTutorial() const { return Topic == LESSONS; }
    bool IsTraining() const { return Topic == FIRST_MATCHES; }
    // Against bots since the network has gone.
    bool IsContinueOffline() const { return GameUid == "offline"; }
    bool NeedsNetwork() const { return IsValid() && !IsTutorial() && !IsTraining() && !IsContinueOffline(); }
};

// The game that is being played or, in the lobby, waits behind the stage button. Whoever starts or offers a
// game says so before its board is made; all others only ask.
struct PlayedGame
{
    enum class EKind : uint8_t
    {
        STAGE,
        LEAGUE,
        VERSUS,
    };

    EKind kind = EKind::STAGE;
    int stage = 0;      // The number that the player sees: on the episodes' map, or in the league.
    int64_t season = 0; // The season of the league.
    int mapNumber = 0;  // The number of the league's stage in the tables.
    BlitzTopic room = {};

    bool IsStage() const { return kind == EKind::STAGE; }
    bool IsLeague() const { return kind == EKind::LEAGUE; }
    bool IsVersus() const { return kind == EKind::VERSUS; }
    bool IsNewestStage() const; // True if clearing it takes the player on.

    static const PlayedGame& Current() { return *Slot(); }
    static void Set(PlayedGame game) { *Slot() = std::move(game); }

private:
    static platform::SessionGlobal<PlayedGame>& Slot();
};
}
