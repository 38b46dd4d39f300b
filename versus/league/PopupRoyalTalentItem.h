#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/ui/PointerHandlers.h"
#include "versus/league/RoyalTalent.h"

namespace platform
{
class Animator;
class Label;
class Skeleton;
}

namespace game
{
class PopupRoyalTalent;

// The card of one talent. A tap shows what the talent does.
class PopupRoyalTalentItem final : public QelUI, public platform::ClickHandler
{
public:
    void SetSkeletonDataAsset(RoyalTalent::ETalentType inType, PopupRoyalTalent& inPopup);
    void UpdateView(const RoyalTalent& inTalent, float inPromised);
    void SetSelected(bool inValue); // The draw has reached it. Its description goes away.
    bool IsSelected() const;
    void ShowRaised(); // Lasts until the next draw.
    // Counts up so many levels. Gives the seconds that this plays.
    float UpgradeTalent(int inUpgrade);
    void OnPointerClick(const platform::PointerEvent& event) override;

    RoyalTalent::ETalentType TalentType = RoyalTalent::ETalentType::IncreaseTime;

private:
    platform::Ref<platform::Object> IMG_DescriptionBubble;
    platform::Ref<platform::Object> IMG_Selected;
    platform::Ref<platform::Label> TXT_Name;
    platform::Ref<platform::Label> TXT_Description;
    platform::Ref<platform::Label> TXT_Level;
    platform::Ref<platform::Label> TXT_Up;
    platform::Ref<platform::Skeleton> _skelTaent; // It has a skin for each type.
    platform::Ref<platform::Animator> _animator;
    platform::Ref<PopupRoyalTalent> _popup;
};
}
