#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "realtime/channel/ProfileData.h"

namespace game
{
// Tells whom the player has helped to knock out, and the time that it brings. It stands in the top bar.
class BlitzKoBonus final : public QelUI
{
public:
    void Show(const ProfileData& loser, float seconds) {}
};
}
