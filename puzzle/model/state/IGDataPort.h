#pragma once

#include "platform/device/Port.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game
{
// What the state of a running stage asks of the features above: the versus mode and the top league.
// The answers here are those of a stage played on its own.
class IGDataPort : public platform::Port<IGDataPort>
{
public:
    struct TopLeague
    {
        int64_t season;
        int mapNumber;
        int stage = 0; // that the player has reached there
    };

    virtual bool IsVersusPlaying() const { return false; }
    virtual bool IsVersusOffline() const { return false; }
    virtual std::string VersusTopic() const { return ""; }

    // Set while a stage of the top league is played.
    virtual std::optional<TopLeague> PlayedTopLeague() const { return std::nullopt; }
    virtual bool IsTopLeagueRunning() const { return false; } // for this player
};
}
