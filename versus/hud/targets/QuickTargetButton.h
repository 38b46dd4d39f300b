#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/pictures/Sprite.h"
#include "versus/match/BlitzTargets.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// Has attacks hit one kind of opponents, while it is on, and tells the points that each attack earns then.
// With all of these off attacks hit anybody.
class QuickTargetButton final : public QelUI
{
public:
    EBlitzQuickTarget QuickTargetType = EBlitzQuickTarget::TOP;

    void OnCreated() override { ListenToClicks(); }
    void UpdateView(bool isOn);
    void UpdateAttackPointText();
    void ListenToClicks(); // Called again after a lesson, which takes the clicks away.

    // ---- Given by the interface, not used by the game
    bool IsOn() const { return _isOn; }

private:
    platform::Ref<platform::Label> TXT_AttackPoint;
    platform::Ref<platform::Picture> IMG_Icon;
    platform::Ref<platform::Picture> Background;
    platform::Sprite iconEnabled;
    platform::Sprite iconDisabled;
    platform::Sprite bgEnabled;
    platform::Sprite bgDisabled;

    bool _isOn = false;
};
}
