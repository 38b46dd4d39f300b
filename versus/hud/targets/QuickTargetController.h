#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "versus/match/BlitzTargets.h"

namespace game
{
// The three buttons for whom attacks hit.
class QuickTargetController final : public QelUI
{
public:
    void UpdateQuickTargetView(EBlitzQuickTarget mode) {}
};
}
