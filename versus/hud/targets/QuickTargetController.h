#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "versus/match/BlitzTargets.h"

namespace game
{
class QuickTargetButton;

// The three buttons for whom attacks hit. They follow the player's choice, wherever he makes it.
class QuickTargetController final : public QelUI
{
public:
    void OnCreated() override;

    // Random and picked targets leave all of them off.
    void UpdateQuickTargetView(EBlitzQuickTarget mode);
    QuickTargetButton* GetButton(EBlitzQuickTarget mode) const; // None for other modes.

private:
    platform::Ref<QuickTargetButton> BTN_Top;
    platform::Ref<QuickTargetButton> BTN_Counter;
    platform::Ref<QuickTargetButton> BTN_Bottom;
};
}
