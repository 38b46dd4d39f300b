/*
 * Works out what one item button shows and how it answers a tap. Setting the item picks a state
 * from the stage's rules, the player's stock and a running tutorial, and that state chooses the
 * button's picture. A tap equips an enabled button or explains a locked one. The old state feeds
 * into the next refresh during a tutorial, so the order of taps and refreshes matters.
 */
#include "puzzle/hud/items/IGItemElement.h"

#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/ports/TutorialPort.h"
#include "server/model/ServerModel.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/shop/EItemType.h"
#include "server/statics/shop/Item.h"
#include "server/statics/stages/Stage.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(IGItemElement, IMG_Item, IMG_BtnImage, TXT_ItemCount, OBJ_Count, btnIconSprites, itemIconSprites)

void IGItemElement::SetItemData(std::shared_ptr<const ServerStatics::Item> item)
{
    _itemData = std::move(item);
    SetComponent();
}

int IGItemElement::ItemId() const
{
    return _itemData ? _itemData->id : 0;
}

int IGItemElement::GetItemCount() const
{
    constexpr int ENDLESS = std::numeric_limits<int>::max();
    if (EScene::IsTestIGScene())
        return ENDLESS;
    // The clamp comes before the cast, so a negative stock reads as 0 and one too large for an int
    // as its highest value instead of wrapping.
    return static_cast<int>(std::clamp<int64_t>(ServerDatas::AdventureItem::CountOf(ItemId()), 0, ENDLESS));
}

// ---- Its state

void IGItemElement::SetComponent()
{
    // The count starts hidden, because a locked button and an owned item with none left add no
    // text afterwards.
    ShowCount("");
    if (EScene::IsTestIGScene())
    {
        _itemState = EItemState::ENABLE;
        ShowCount("FREE");
    }
    else if (!IsUsable())
        _itemState = EItemState::LOCK;
    else if (!TutorialPort::Current().IsStart() || _itemState == EItemState::EQUIPPED)
        ShowOwned();
    else
        ShowInTutorial();

    IMG_BtnImage->sprite = btnIconSprites[static_cast<size_t>(_itemState)];
    // The icons are indexed by distance from the first item: 4003 takes index 2. An id outside the
    // three makes at() throw.
    if (_itemData)
        IMG_Item->sprite = itemIconSprites.at(ItemId() - EItemType::INGAME_ITEM_4001);
}

bool IGItemElement::IsUsable() const
{
    const int stage = ServerModel::Instance().currentStage();
    return _itemData && ServerStatics::Item::IsEnableItem(ItemId(), stage) &&
           ServerStatics::Stage::IsEnableItem(ItemId(), stage);
}

void IGItemElement::ShowOwned()
{
    // A button that was EQUIPPED comes here even during a tutorial, so its item isn't given a
    // second time: a stock of 0 now turns it EMPTY.
    const int count = GetItemCount();
    _itemState = count > 0 ? EItemState::ENABLE : EItemState::EMPTY;
    if (count > 0)
        ShowCount(std::to_string(count));
}

// A tutorial gives the player one to try. What it has had him use up stays empty.
void IGItemElement::ShowInTutorial()
{
    const TutorialPort& tutorial = TutorialPort::Current();
    // Returning here keeps the count hidden. Up to step 1 an EMPTY button is worked out anew and
    // may still get its gift.
    if (_itemState == EItemState::EMPTY && tutorial.CurrentStep() > 1)
        return;
    const auto owned = ServerModel::Instance().adventure_item_set().Find(std::to_string(ItemId()));
    // Outside SECOND_ITEM each usable item is a gift. In SECOND_ITEM it must have a record and
    // must not be the first item.
    const bool isGift = tutorial.CurrentTutorialID() != TutorialPort::SECOND_ITEM ||
                        (owned && ItemId() != EItemType::INGAME_ITEM_4001);
    const int count = std::max(GetItemCount(), isGift ? 1 : 0);
    // The gift only fills up a stock below 1: 0 becomes 1, while 5 stays 5. Without a record the
    // button shows 1, but nothing is stored.
    if (isGift && owned && owned->count() < count)
        owned->set_count(count);
    _itemState = count > 0 ? EItemState::ENABLE : EItemState::EMPTY;
    ShowCount(std::to_string(count));
}

void IGItemElement::ShowCount(std::string text)
{
    TXT_ItemCount->GetObject().SetActive(!text.empty());
    if (OBJ_Count)
        OBJ_Count->SetActive(!text.empty());
    // The text is moved last, since the checks above still read it.
    TXT_ItemCount->text = std::move(text);
}

// ---- A tap

void IGItemElement::OnClickItem()
{
    if (_itemState == EItemState::ENABLE)
        _itemState = EItemState::EQUIPPED;
    else if (_itemState == EItemState::LOCK)
        ExplainLock();
}

void IGItemElement::ExplainLock() const
{
    using Toast = PopupNoticeText;
    // The bubble stands above the middle one of the three. Its tail points at this one.
    constexpr float BETWEEN_ITEMS = 124;
    constexpr float ABOVE_ITEM = 68;
    const platform::Vec3 place = GetObject().WorldPosition();
    // Item 4001 lies left of the middle, so its x grows by 124; for 4003 it shrinks by 124, and
    // for 4002 it stays.
    const float middle = place.x + BETWEEN_ITEMS * (EItemType::INGAME_ITEM_4002 - ItemId());
    const bool isTooEarly = _itemData && _itemData->unlock_stage > ServerModel::Instance().currentStage();
    const std::string text = isTooEarly ? Locale("TOAST_TEXT_LOCK_PITEM", _itemData->unlock_stage)
                                        : Locale("ITEM_UNUSABLE_COMMENT");
    PopupManager::Instance().Show<Toast>(
        {}, {},
        QELCommon::Hash(Toast::KEY_TEXT, text, Toast::KEY_POSX, middle, Toast::KEY_POSY, place.y + ABOVE_ITEM,
                        Toast::KEY_TYPE, static_cast<Toast::eToastType>(ItemId())));
}
}
