#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace game
{
// A member's own guild: its level, his places of the week, and what its members do together.
class TabMenuController final : public QelUI
{
public:
    void UpdateUI(); // after every change of membership, and when he has attended
};
}
