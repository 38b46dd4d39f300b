#pragma once

#include "puzzle/hud/IGBaseUI.h"

#include <array>

namespace game
{
class IGItemElement;

// The bar with the three items that are used on the board. In test scenes it has two aids for testers.
class IGItemUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGItemUI"};
    static constexpr int IG_ITEM_COUNT = 3;
    static constexpr int IG_ITEM_PREFIX = 4000; // An item's id is this and its slot, from 1.

    enum class ItemState
    {
        IDLE,
        TUTORIAL, // An item costs nothing, and the guide can't be left.
    };

    ItemState State = ItemState::IDLE; // Holds until the next Refresh.

    void Refresh();
    void OnFrame() override;

    int SelectedItemId() const { return _selectedItemId; } // The item of the last tap that counted.
    int ItemCount(int itemId) const;

    void OnItemButtonClick(int slot);
    void OnTestModeButtonClick(); // Lets swaps without a match stay, or go back again.

private:
    void ShowTestMode();

    std::array<platform::Ref<IGItemElement>, IG_ITEM_COUNT> _igItem;
    platform::Ref<platform::Object> BTN_TestMode;
    platform::Ref<platform::Label> _txtTestMode;
    platform::Ref<platform::Object> TimeScale;
    platform::Ref<platform::Label> _txtTimeScale;

    float _timeScale = 1;
    int _selectedItemId = 0;
};
}
