// An item from its button to the board: the guide, the purchase, the server's word.
#include "puzzle/hud/IGUIController.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/ui/UiRect.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/effects/items/IGGuideDestroyableBlockObjectEffect.h"
#include "puzzle/effects/items/IGItemEffect.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/hud/items/IGItemGuideTopUI.h"
#include "puzzle/hud/items/IGItemGuideUI.h"
#include "puzzle/hud/overlays/IGBlindUI.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/Sounds.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/Item.h"

namespace game
{
using platform::Routine;

namespace
{
constexpr std::string_view AIMING_SOUND = "sfx_active_aitem_1";

void TellPurchase(int itemId)
{
    using ProjectExtensions::Locale;
    constexpr int PACK_SIZE = 3;
    const auto item = Statics::Instance().item.Find(itemId);
    if (!item)
        return;
    PopupNoticeText::Toast(Locale("POPUP_BUY_ITEM_SUCCESS", Locale(item->name), PACK_SIZE));
}

void SendItemUse(int itemId, const request::Callback& answered)
{
    platform::JsonNode items = platform::JsonNode::Object();
    items.Set(std::to_string(itemId), "1");
    Server::Instance().aitem_use(request::Surely(answered), IGData::Stage::GetShownNumber(),
                                 Server::SEASON_OF_STAGE_ITEMS, items, {});
}
}

void IGUIController::HandleItemRecords()
{
    if (const auto click = ConsumeFirst<ClickItemUI>())
        StartRoutine(ProcessShowItemGuideUI(click->ItemId));
    if (const auto use = ConsumeFirst<RequestUseItem>())
        StartRoutine(ProcessUseItem(use->Index, _itemUI->SelectedItemId()));
    if (ConsumeRecords<HideItemGuideUI>() > 0)
        ProcessHideItemGuideUI();
}

// Hints keep a board from resting, so they give way. While anything else moves, the press is dropped.
Routine IGUIController::ProcessShowItemGuideUI(int itemId)
{
    if (!Mono().IsStabled())
    {
        IGTouchController::StopMissionNotify();
        co_await platform::NextFrame();
        if (!Mono().IsStabled())
            co_return;
    }
    if (_itemUI->ItemCount(itemId) < 1)
        OfferItem(itemId);
    else if (IGData::State::IsTouchableToUI())
        ShowItemGuide(itemId);
}

void IGUIController::OfferItem(int itemId)
{
    LobbyPort::Current().OfferItem(itemId, "InGameItemPopup",
                                   [bar = platform::Ref<IGItemUI>(_itemUI), itemId](bool isBought)
                                   {
                                       if (bar)
                                           bar->Refresh();
                                       if (isBought)
                                           TellPurchase(itemId);
                                   });
}

// The next tap on the board uses the item.
void IGUIController::ShowItemGuide(int itemId)
{
    PlaySfx(AIMING_SOUND);
    IGData::State::AddState(IGData::State::SELECT_IG_ITEM);
    _itemGuideUI->Show();
    _itemGuideUI->Refresh(_itemUI->State, itemId);
    _itemGuideTopUI->GetObject().SetParent(&_itemGuideUI->GetObject()); // It lies above the guide's dimmer.
    _itemGuideTopUI->Show();
    _itemGuideTopUI->Refresh(_itemUI->State, itemId);
    Effects().RemoveEffect<IGGuideDestroyableBlockObjectEffect>();
    Effects().ShowEffect<IGGuideDestroyableBlockObjectEffect>(nullptr, {});
}

// The item that is paid for is the one that plays, whatever the player presses meanwhile. An answer that
// comes after the game finds this routine stopped.
Routine IGUIController::ProcessUseItem(int index, int itemId)
{
    if (!Statics::Instance().item.Contains(itemId))
        co_return;
    EngineExtension::CreateEntityData(ActivateInfo{.Turn = IGData::Result::RemainTurn});

    const bool isFree = _itemUI->State == IGItemUI::ItemState::TUTORIAL || EScene::IsTestIGScene();
    if (!isFree)
    {
        const ScreenCover cover(ScreenCover::UNSEEN); // Each further tap would spend another.
        cover.ShowSignLater();
        AwaitedCallbacks payment;
        SendItemUse(itemId, payment.Expect());
        co_await payment.WaitForGame();
        if (!payment.HaveSucceeded())
        {
            ProcessHideItemGuideUI();
            co_return;
        }
    }
    Effects().ShowEffect<IGItemEffect>(nullptr, {}, index, itemId);
}

// The effect of one item may close the guide of the next, which then must not be spent by a tap.
void IGUIController::ProcessHideItemGuideUI()
{
    SoundManager::Instance().StopClip(AIMING_SOUND, ESOUND_TYPE::SFX);
    IGData::State::RemoveState(IGData::State::SELECT_IG_ITEM);
    _itemGuideTopUI->GetObject().SetParent(&_rtCanvasTop->GetObject());
    _itemGuideTopUI->Dismiss();
    _itemGuideUI->Clear();
    _itemGuideUI->Hide();
    _itemUI->Refresh();
    _itemUI->GetObject().SetActive(!IsVersusGame());
    Effects().RemoveEffect<IGGuideDestroyableBlockObjectEffect>();
}

void IGUIController::HideItemPopUI()
{
    ProcessHideItemGuideUI();
    _blindUI->Hide();
}
}
