#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <functional>

namespace game
{
// The league's chests on the versus page. They aren't there yet.
class RoyalChestView final : public QelUI
{
public:
    void RequestRoyalChestData(const std::function<void(bool success)>& answered) { answered(true); }
    void UpdateView() {}
    void UpdateChestCnt(const std::function<void()>& done) { done(); } // counts up what was won
};
}
