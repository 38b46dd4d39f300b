#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace game
{
// The form for a guild of the player's own.
class TabCreateController final : public QelUI
{
public:
    void UpdateUI() {} // after every change of the player's membership
};
}
