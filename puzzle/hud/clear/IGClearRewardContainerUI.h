#pragma once

#include "platform/data/NamedEnum.h"
#include "puzzle/hud/IGBaseUI.h"

namespace game
{
class IGClearRewardIconUI;

// The rewards of a clear in one column, or in two.
class IGClearRewardContainerUI final : public IGBaseUI
{
public:
    NAMED_MEMBER_ENUM(ContainerType, int, NONE, SMALL, BIG);

    std::vector<IGClearRewardIconUI*> VisibleIcons() const;

    // ---- Given by the interface, not used by the game
    ContainerType Type() const { return _containerType; }
    // Lays out as many of the game's rewards as it has icons. Answers how much taller than with one row it
    // is.
    float SetDisplay();

    void PlayAnimator(std::string_view clip); // Plays on all visible icons.
    void PlayBonusPercentAnimation();

private:
    ContainerType _containerType = ContainerType::NONE;
    std::vector<platform::Ref<IGClearRewardIconUI>> _items;
    platform::Ref<platform::UiRect> _rtBg;
    platform::Ref<platform::UiRect> _rtContentBg; // The first icon stands where this does.
};
}
