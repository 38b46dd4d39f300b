#include "puzzle/hud/items/IGItemUI.h"

#include "framework/core/settings/EScene.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "puzzle/hud/items/IGItemElement.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/Item.h"

namespace game
{
FIELDS(IGItemUI, _igItem, BTN_TestMode, _txtTestMode, TimeScale, _txtTimeScale, OnItemButtonClick,
       OnTestModeButtonClick)

// Each slot asks for its own id, so the order of the table's rows doesn't matter.
void IGItemUI::Refresh()
{
    State = ItemState::IDLE;
    BTN_TestMode->SetActive(EScene::IsTestIGScene());
    TimeScale->SetActive(EScene::IsTestIGScene());
    ShowTestMode();
    for (int slot = 1; slot <= IG_ITEM_COUNT; ++slot)
        _igItem[slot - 1]->SetItemData(Statics::Instance().item.Find(IG_ITEM_PREFIX + slot));
}

int IGItemUI::ItemCount(int itemId) const
{
    const int slot = itemId - IG_ITEM_PREFIX;
    return slot >= 1 && slot <= IG_ITEM_COUNT ? _igItem[slot - 1]->GetItemCount() : 0;
}

// An empty one counts too: the HUD then offers to buy it. Of two presses in a frame it takes the first,
// so the second must not change the selection.
void IGItemUI::OnItemButtonClick(int slot)
{
    if (!IGData::State::IsTouchableToUI() || IGEntityManager::HasData<ClickItemUI>())
        return;
    IGItemElement& element = *_igItem.at(slot - 1);
    element.OnClickItem();
    if (element.ItemState() == IGItemElement::EItemState::LOCK)
        return;
    _selectedItemId = IG_ITEM_PREFIX + slot;
    EngineExtension::CreateEntityData(ClickItemUI{.ItemId = _selectedItemId});
}

// ---- For testers

void IGItemUI::OnTestModeButtonClick()
{
    IGData::Result::TestMode = !IGData::Result::TestMode;
    ShowTestMode();
}

void IGItemUI::ShowTestMode()
{
    _txtTestMode->text = IGData::Result::TestMode ? "Test\nMode" : "Normal\nMode";
}

void IGItemUI::OnFrame()
{
    if (_timeScale == platform::Time::Scale())
        return;
    _timeScale = platform::Time::Scale();
    _txtTimeScale->text = platform::Format("TimeScale\n{0}f", _timeScale);
}
}
