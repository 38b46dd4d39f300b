#pragma once

#include "framework/ui/popups/QelPopup.h"

#include <vector>

namespace platform
{
class Label;
}

namespace game
{
class RoyalBoostScrollView;

// All boosts, and how often a draw brings one of each grade.
class PopupRoyalBoostGuide final : public QelPopup
{
public:
    void PrevOpen() override;

private:
    void Init();

    std::vector<platform::Ref<platform::Label>> TXT_Rates; // From common to legend.
    platform::Ref<RoyalBoostScrollView> _scrollView;
};
}
