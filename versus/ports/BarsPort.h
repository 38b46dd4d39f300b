#pragma once

#include "platform/device/Port.h"
#include "realtime/channel/ProfileData.h"

#include <string>
#include <vector>

namespace game
{
// The bars around the player's board, as his match asks for them. Without a game's HUD there are none.
class BarsPort : public platform::Port<BarsPort>
{
public:
    virtual void ShowAttackPoints(float points) {}
    virtual void ShowPlayersLeft(int count) {}
    virtual void ShowKnockOut(const ProfileData& loser, float secondsWon) {}
    // News that cross the top bar.
    virtual void TellPlace(const std::string& userId) {}
    virtual void TellAttack(const std::string& attackerId) {}
    virtual void ClearNews() {}
    // Who has attacked the player in the last seconds, by the marks on the bubbles.
    virtual std::vector<std::string> Attackers() const { return {}; }
};
}
