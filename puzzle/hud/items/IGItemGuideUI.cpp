/*
 * Shows an exit over the aimed item's slot and turns a press into the end of aiming. Leave is
 * static and takes the state, so the top banner's exit shares this path.
 */
#include "puzzle/hud/items/IGItemGuideUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"

namespace game
{
FIELDS(IGItemGuideUI, _btnExits)

void IGItemGuideUI::PrevOpen()
{
    for (const auto& button : _btnExits)
    {
        button->Clicks().Subscribe(*this, [this](platform::Button*) { Leave(_state); });
    }
}

void IGItemGuideUI::Refresh(IGItemUI::ItemState state, int itemId)
{
    _state = state;
    // Id 4002 matches slot 2, so only _btnExits[1] is shown. An id outside the three slots hides
    // them all.
    for (int slot = 1; slot <= IGItemUI::IG_ITEM_COUNT; ++slot)
        _btnExits[slot - 1]->GetObject().SetActive(IGItemUI::IG_ITEM_PREFIX + slot == itemId);
}

void IGItemGuideUI::Clear()
{
    for (const auto& button : _btnExits)
        button->GetObject().SetActive(false);
}

void IGItemGuideUI::Leave(IGItemUI::ItemState state)
{
    if (state != IGItemUI::ItemState::IDLE)
        return;
    IGData::State::RemoveState(IGData::State::SELECT_IG_ITEM);
    EngineExtension::CreateEntityData(HideItemGuideUI{});
}
}
