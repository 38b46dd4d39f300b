#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace game
{
// Stops the board for a moment, and tells how many are left.
class IGBlitzTopRemainFiveEffect final : public QelUI
{
public:
    void Show(int count) {}
    bool IsPlay() const { return false; }
    void ForceStop() {} // the board goes on at once
};
}
