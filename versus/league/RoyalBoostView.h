#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/pictures/Sprite.h"
#include "versus/league/RoyalBoost.h"

#include <optional>
#include <string>
#include <vector>

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
// The card of the boost for the next quick match, on the versus page, with the button that draws one.
class RoyalBoostView final : public QelUI
{
public:
    void UpdateView(const std::optional<RoyalBoost>& boost);
    std::string GetDataAsset() const { return {}; } // the skeleton of its icon; empty for none
    void OnFirstFrame() override;

private:
    void OnClickDraw();

    platform::Ref<platform::Picture> IMG_Bg;
    platform::Ref<platform::Picture> IMG_BoostIcon;
    platform::Ref<platform::Label> TXT_BoostTitle;
    platform::Ref<platform::Label> TXT_BoostDesc;
    platform::Ref<platform::Label> TXT_BoostDesc2; // while there is none
    platform::Ref<platform::Label> TXT_Coin;
    platform::Ref<platform::Button> BTN_BoostDraw;
    std::vector<platform::Sprite> SPR_Icon; // for no boost, then for each type

    int boostCost = 0;
};
}
