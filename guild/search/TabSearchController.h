#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace game
{
// Finds a guild by its name.
class TabSearchController final : public QelUI
{
public:
    void UpdateUI() {} // after every change of the player's membership
};
}
