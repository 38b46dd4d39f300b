#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "puzzle/hud/items/IGItemUI.h"

namespace game
{
// Tells above the board what the item does that is being aimed.
class IGItemGuideTopUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGItemGuideTopUI"};

    void PrevOpen() override;
    void Refresh(IGItemUI::ItemState state, int itemId);
    void Dismiss(); // Lets it fly off, and hides it then.

private:
    std::array<platform::Sprite, IGItemUI::IG_ITEM_COUNT> _imgItems;
    platform::Ref<platform::Picture> IMG_item;
    platform::Ref<platform::Label> _txtItemName;
    platform::Ref<platform::Label> _txtScript;
    platform::OptionalRef<platform::Button> _btnExit;
    IGItemUI::ItemState _state = IGItemUI::ItemState::IDLE;
};
}
