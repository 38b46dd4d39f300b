/*
 * Runs one item slot: its picture, count, state and taps. SetItemData has to come first, since
 * ItemID reads the row that it stores. SetFree then looks up the endless form of the item, and
 * SetButton derives ItemState from the locks, that record and the count, and shows it. A tap
 * changes the choice in OnSelect, and OnFrame repeats both steps when the endless time is over.
 */
#include "lobby/stage/start/GameItemElement.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/time/TimeManager.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/stage/buying/PopupGameItem.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/statics/shop/EItemType.h"
#include "server/statics/stages/Stage.h"
#include "tutorial/TutorialManager.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;
using QELCommon::Hash;
using ServerDatas::AdventureItem;
using ServerStatics::Item;

FIELDS(GameItemElement, BTN_Select, TXT_ItemCount, ImgButtonIcons, Spine_Item, itemIconSpineAsset,
       OBJ_FreeItem, TXT_FreeTime, OnSelect)

namespace
{
constexpr float BUBBLE_ABOVE_SLOT = 125;
constexpr int ITEMS_IN_PACKAGE = 3;

int CurrentStage()
{
    return ServerModel::Instance().currentStage();
}
}

void GameItemElement::SetItemData(const ServerStatics::RowPtr<Item>& item)
{
    _itemData = item;
    // The id is turned into an index: PASSIVE_ITEM_3001 gives 0, the id after it 1. An id outside
    // the list leaves the skeleton as it was.
    const int figure = item->id - EItemType::PASSIVE_ITEM_3001;
    if (figure >= 0 && figure < std::ssize(itemIconSpineAsset))
        Spine_Item->SetData(SkeletonData::Load(itemIconSpineAsset[figure]));
    // SetFree goes first, for SetButton reads _infinityItem to choose and show the state.
    SetFree();
    SetButton();
}

void GameItemElement::OnFrame()
{
    if (!_infinityItem)
        return;
    const double left = _infinityItem->GetRemainTime().TotalSeconds();
    if (left > 0)
    {
        // The cast drops fractions, so 59.9 seconds are shown as 59.
        TXT_FreeTime->text = TimeManager::GetTimeString(static_cast<int64_t>(left));
        return;
    }
    // The time is up. The lookup is repeated, and if it finds no record, _infinityItem becomes
    // null and the slot falls back to its count.
    SetFree();
    SetButton();
}

// ---- Its state

void GameItemElement::SetFree()
{
    _infinityItem = AdventureItem::TryGetItemById(AdventureItem::GetInfinityId(ItemID()));
    const bool isEndless = _infinityItem != nullptr;
    // An endless item is taken along anyway, so there is nothing to tap. It idles in the same pose
    // as a chosen one.
    BTN_Select->takesInput = !isEndless;
    Spine_Item->Play(isEndless ? "idle2" : "idle1", true);
}

void GameItemElement::SetButton()
{
    // A tutorial lends the item that it explains.
    const int64_t count = TutorialManager::Instance().IsStart() ? 1 : AdventureItem::CountOf(ItemID());
    TXT_ItemCount->text = std::to_string(count);
    ItemState = StateWith(count);
    ShowState();
}

// The order of the checks decides: a lock beats all else, and endless beats the count. A choice
// survives just while the count is at least 1, so EQUIPPED with a count of 0 becomes EMPTY, and a
// slot that was EMPTY becomes ENABLE with a count of 3, not EQUIPPED.
GameItemElement::EItemState GameItemElement::StateWith(int64_t count) const
{
    const int stage = CurrentStage();
    if (!Item::IsEnableItem(ItemID(), stage) || !ServerStatics::Stage::IsEnableItem(ItemID(), stage))
        return EItemState::LOCK;
    if (_infinityItem && !TutorialManager::Instance().IsStart())
        return EItemState::INFINITE;
    if (count < 1)
        return EItemState::EMPTY;
    return ItemState == EItemState::EQUIPPED ? EItemState::EQUIPPED : EItemState::ENABLE;
}

void GameItemElement::ShowState()
{
    // The pictures are indexed by the enum's value, LOCK being 0 and INFINITE 4, so reordering
    // EItemState means reordering them in the prefab, too.
    for (size_t state = 0; state < ImgButtonIcons.size(); ++state)
        ImgButtonIcons[state]->SetActive(state == static_cast<size_t>(ItemState));
    OBJ_FreeItem->SetActive(_infinityItem != nullptr);
}

// ---- Taps

void GameItemElement::OnSelect()
{
    // EMPTY and INFINITE return early, since the tap itself doesn't change their state. The others
    // end in SetButton, which checks the state anew.
    switch (ItemState)
    {
    case EItemState::LOCK:
        TellLocked();
        break;
    case EItemState::EMPTY:
        return OfferToBuy();
    case EItemState::INFINITE:
        return PlayChosen();
    case EItemState::ENABLE:
        // Written before SetButton runs, because StateWith keeps a choice by looking at the
        // present ItemState.
        ItemState = EItemState::EQUIPPED;
        PlayChosen();
        break;
    case EItemState::EQUIPPED:
        ItemState = EItemState::ENABLE;
        Spine_Item->Play("idle1", true);
        SoundManager::Instance().Play("sfx_cancel_pitem");
        break;
    }
    SetButton();
}

void GameItemElement::PlayChosen()
{
    Spine_Item->Play("start", false);
    Spine_Item->Queue("idle2", true);
    SoundManager::Instance().Play("sfx_select_pitem");
}

// Shows the state directly instead of calling SetButton, which would turn the choice back into
// EMPTY when the count is 0.
Routine GameItemElement::EquipItemAsyncExternal()
{
    // The cover lives as long as the coroutine, and so through the wait for the animation below.
    const ScreenCover cover(ScreenCover::UNSEEN);
    ItemState = EItemState::EQUIPPED;
    ShowState();
    PlayChosen();
    co_await Seconds(Spine_Item->Length("start"));
}

void GameItemElement::TellLocked() const
{
    // If the item itself is enabled at this stage, the lock comes from the stage's own rule, and
    // naming an unlock stage would mislead.
    const std::string text = Item::IsEnableItem(ItemID(), CurrentStage())
                                 ? Locale("ITEM_UNUSABLE_COMMENT")
                                 : Locale("TOAST_TEXT_LOCK_PITEM", _itemData->unlock_stage);
    const Vec3 place = BTN_Select->GetObject().WorldPosition();
    using Notice = PopupNoticeText;
    PopupManager::Instance().Show<Notice>({}, {},
                                          Hash(Notice::KEY_TEXT, text, Notice::KEY_POSX, place.x,
                                               Notice::KEY_POSY, place.y + BUBBLE_ABOVE_SLOT,
                                               Notice::KEY_TYPE, Notice::eToastType::POPUP_GAMESTART));
}

void GameItemElement::OfferToBuy()
{
    const LobbyScene* lobby = LobbyScene::Instance();
    const bool inLobby = lobby && lobby->CurrSceneType() == EScene::LOBBY;
    const auto closed = [this](const HashtablePtr& result)
    {
        if (!result->IsTrue(PopupGameItem::KEY_RESULT))
            return;
        // Setting the same item again reads the new count, which takes the slot out of EMPTY. It
        // isn't chosen by that and needs another tap.
        SetItemData(_itemData);
        PopupNoticeText::Toast(Locale("POPUP_BUY_ITEM_SUCCESS", Locale(_itemData->name), ITEMS_IN_PACKAGE));
    };
    PopupManager::Instance().ShowUnlessOpen<PopupGameItem>(
        platform::WhileAlive(this, closed),
        Hash(PopupGameItem::KEY_ITEM_ID, ItemID(), PopupGameItem::KEY_SHOP_TYPE,
             inLobby ? PopupGameItem::BEFORE_STAGE : PopupGameItem::IN_STAGE));
}
}
