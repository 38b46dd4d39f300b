#pragma once

#include "platform/device/Port.h"

namespace game
{
// How far the features above are: the versus mode and the top league. Which game is played stands in
// PlayedGame.
class IGDataPort : public platform::Port<IGDataPort>
{
public:
    // The room has begun to load its game, and the player is still in it.
    virtual bool IsVersusPlaying() const { return false; }
    virtual bool IsTopLeagueRunning() const { return false; } // Holds for this player, whatever he plays.
};
}
