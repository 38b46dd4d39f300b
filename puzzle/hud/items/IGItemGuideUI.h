#pragma once

#include "puzzle/hud/items/IGItemUI.h"

namespace game
{
// Dims the screen while the player aims an item. A button over that item's slot takes it back.
class IGItemGuideUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGItemGuideUI"};

    void PrevOpen() override;
    void Refresh(IGItemUI::ItemState state, int itemId);
    void Clear() override;

    // The player takes the item back, unless a tutorial gave it.
    static void Leave(IGItemUI::ItemState state);

private:
    std::array<platform::Ref<platform::Button>, IGItemUI::IG_ITEM_COUNT> _btnExits; // One for each slot.
    IGItemUI::ItemState _state = IGItemUI::ItemState::IDLE;
};
}
