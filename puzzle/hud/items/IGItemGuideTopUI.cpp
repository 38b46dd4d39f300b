/*
 * Fills the banner with the aimed item's name, description and picture, and plays its way in and
 * out. Refresh also stores the state that a press on the exit button later hands to the guide's
 * Leave.
 */
#include "puzzle/hud/items/IGItemGuideTopUI.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/hud/items/IGItemGuideUI.h"
#include "server/statics/shop/EItemType.h"

namespace game
{
FIELDS(IGItemGuideTopUI, _imgItems, IMG_item, _txtItemName, _txtScript, _btnExit)

void IGItemGuideTopUI::PrevOpen()
{
    if (_btnExit)
        _btnExit->Clicks().Subscribe(*this, [this](platform::Button*) { IGItemGuideUI::Leave(_state); });
}

void IGItemGuideTopUI::Refresh(IGItemUI::ItemState state, int itemId)
{
    _state = state;
    _txtItemName->text = ProjectExtensions::Locale(platform::Format("INGAME_ITEM_{0}", itemId));
    _txtScript->text = ProjectExtensions::Locale(platform::Format("INGAME_ITEM_{0}_DESC", itemId));
    IMG_item->sprite = _imgItems.at(itemId - EItemType::INGAME_ITEM_4001);
    PlayAnimator("drop");
}

void IGItemGuideTopUI::Dismiss()
{
    // Hide runs as the clip's completion, so the banner stays visible while it leaves.
    PlayAnimator("leave", [this] { Hide(); });
}
}
