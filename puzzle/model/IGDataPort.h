#pragma once

#include "platform/device/Port.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game
{
// What the state of a running stage asks of the rest of the game: the player's record, the
// versus mode and the developers' reports. The answers here are those of a stage played on its own.
class IGDataPort : public platform::Port<IGDataPort>
{
public:
    struct TopLeague
    {
        int64_t season;
        int mapNumber;
        int stage = 0; // that the player has reached there
    };

    // Which stage it is. Below 1 the player has no current stage.
    virtual int CurrentStage() const { return -1; }
    virtual bool IsVersusPlaying() const { return false; }
    virtual bool IsVersusOffline() const { return false; }
    virtual std::string VersusTopic() const { return ""; }

    // None when the player has never played the stage.
    virtual std::optional<int> PlayedStarCount(int stageNumber) const { return std::nullopt; }

    // Set while a stage of the top league is played.
    virtual std::optional<TopLeague> PlayedTopLeague() const { return std::nullopt; }
    virtual bool IsTopLeagueRunning() const { return false; } // for this player
    virtual void ReportToDevelopers(const std::string& title, const std::string& content) const;
};
}
