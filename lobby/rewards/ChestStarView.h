#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace game
{
// The chest on the home page that the player's stars fill.
class ChestStarView final : public QelUI
{
public:
    bool IsAlarm() const { return false; }
    platform::Routine OnLobbyAnimation() { co_return; }
    void SkipAnim() {}
};
}
