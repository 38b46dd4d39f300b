// The way from a start button to the stage: ads, the heart, and the one call that pays.
#include "events/streak/WinningHelper.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/scene/NextStage.h"
#include "lobby/stage/StagePopups.h"
#include "lobby/stage/buying/PopupHeartLack.h"
#include "lobby/stage/start/GameItemElement.h"
#include "lobby/stage/start/GameItemFragment.h"
#include "lobby/stage/start/PopupGameStart.h"
#include "lobby/stage/start/StartBatch.h"
#include "lobby/system/PopupAdConfirm.h"
#include "platform/ui/Button.h"
#include "puzzle/model/stage/StageData.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/model/time/HeartSimulator.h"
#include "server/records/player/AdventureUserAttr.h"
#include "server/statics/shop/EItemType.h"
#include "services/ads/AdManager.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/bars/Hearts.h"
#include "shell/calls/CoverCall.h"

namespace game
{
using namespace platform;
using QELCommon::Hash;
using EAttrType = AttrHelper::EAttrType;

namespace
{
int64_t OwnedHearts()
{
    return ServerModel::Instance().adventure_user_attr()->heart();
}

// Passed on as the callback of the heart popup. Hearts are checked again here, as he may have got
// some meanwhile, and without an ad nothing is shown.
void OfferHeartAd(const HashtablePtr&)
{
    if (StagePopups::Shown(EAttrType::Heart) > 0 || Hearts::AreEndless())
        return;
    if (const auto ad = AdManager::Instance().GetAdByPlacement(AD_PLACEMENT::POPUP_HEART_LACK))
        PopupManager::Instance().Show<PopupAdConfirm>({}, {}, Hash(PopupAdConfirm::KEY_HEART_AD, ad));
}
}

// ---- The three buttons

// Its other buttons report here, too: the close mark, and those of the items.
void PopupGameStart::OnButtonEvent(Button& button)
{
    const bool starts =
        &button == BTN_Start.Get() || &button == BTN_WatchAdStart.Get() || &button == BTN_NoAdStart.Get();
    // The league check comes last, so that it runs just for a start button while nothing is
    // decided yet.
    if (!starts || _isDecided || NextStage::LeaveEndedLeague())
        return;
    const Vec3 place = button.GetObject().WorldPosition();
    // Remembered for PlayHeartMotion, which sends the heart here after the payment.
    _heartTargetPos = {place.x, place.y, 0};
    if (&button == BTN_Start.Get())
        OnStart();
    else if (&button == BTN_WatchAdStart.Get())
        OnWatchAdStart();
    else
        OnNoAdStart();
}

bool PopupGameStart::CanPayHeart()
{
    return OwnedHearts() > 0 || Hearts::AreEndless() || StartBatch::HasFreeHeart();
}

// If no heart can be paid, an ad is offered in its place. Without an ad, or if he has declined it
// today, the heart popup follows at once.
void PopupGameStart::OnStart()
{
    if (CanPayHeart())
        return StartGame();
    const auto ad = AdManager::Instance().GetAdByPlacement(AD_PLACEMENT::POPUP_GAME_START_FREE_HEART);
    if (!ad || PopupAdConfirm::IsGameAdDeclinedToday())
        return ShowHeartLack();

    const auto answered = [this](const HashtablePtr& result)
    {
        // WhileAlive covers a popup that is destroyed, and this check one that has closed but
        // still exists.
        if (isClosed())
            return;
        if (result->IsTrue(PopupAdConfirm::KEY_IS_SHOW_AD))
            StartGame();
        else
            ShowHeartLack();
    };
    PopupManager::Instance().Show<PopupAdConfirm>({}, platform::WhileAlive(this, answered),
                                                  Hash(PopupAdConfirm::KEY_GAME_AD, ad));
}

void PopupGameStart::OnWatchAdStart()
{
    // Without a heart of his own he takes the plain way, so that no ad is watched for a start that
    // can't be paid.
    if (OwnedHearts() < 1)
        return OnNoAdStart();

    const auto watched = [this](bool isEarned)
    {
        // An ad takes a while, and the popup may have closed or begun another start since.
        if (isClosed() || _isDecided)
            return;
        if (isEarned)
            StartRoutine(Co_StartWithAdItem());
        else
            AdManager::TellFailure();
    };
    if (StartBatch::HasFreeItem()) // An ad has earned it, but its start has failed.
        return watched(true);
    AdManager::Instance().WatchAdvertisement(_itemAd, platform::WhileAlive(this, watched));
}

void PopupGameStart::OnNoAdStart()
{
    if (CanPayHeart())
        StartGame();
    else
        ShowHeartLack();
}

Routine PopupGameStart::Co_StartWithAdItem()
{
    // The slot has to be equipped before StartGame, which collects the chosen items. Without such
    // a slot the game starts all the same.
    if (GameItemElement* slot = OBJ_Item->GetItemElementById(EItemType::PASSIVE_ITEM_3001))
        co_await slot->EquipItemAsyncExternal();
    StartGame();
}

void PopupGameStart::ShowHeartLack()
{
    PopupManager::Instance().ShowUnlessOpen<PopupHeartLack>(OfferHeartAd,
                                                            Hash(PopupHeartLack::KEY_RETRY, _isRetry));
}

// ---- Paying

void PopupGameStart::StartGame()
{
    if (_isDecided || NextStage::LeaveEndedLeague()) // He may come from an ad.
        return;
    // Set before anything that waits, so that further taps and Exit are ignored. OnStartRefused
    // takes it back.
    _isDecided = true;
    PlaySound("sfx_use_heart");
    // Read once and handed on, so the choice that is paid for is also the one that KEY_START
    // reports.
    const JsonNode items = OBJ_Item->GetEquippedItemData();
    if (!StartBatch::HasFreeHeart())
    {
        // One heart is marked as leaving before the server has answered. _leavingHeart is dropped
        // on refusal, after a paid start, or at the latest in PostClose.
        ServerModel::Instance().heartSimulator().SetFakeValue(1);
        _leavingHeart.emplace(EAttrType::Heart, 1);
    }

    // If the last game's result couldn't be settled by itself, the flag is turned round and the
    // start batch has to report it.
    const auto reported = [this, items](bool isSettled) { Pay(items, !isSettled); };
    WinningHelper::ReportBeforeStart(CoverCall(*this, reported, 0));
}

void PopupGameStart::Pay(const JsonNode& items, bool reportsLastGame)
{
    // The loaded stage's number goes before the one that was worked out on opening.
    const StartBatch batch(_targetStageData ? _targetStageData->StageNum : _stageNumber, items,
                           reportsLastGame);
    // The batch is copied into the callback, because Pay has returned by the time the server
    // answers, and Settle needs the batch that was sent.
    const auto ended = [this, batch, items](bool success)
    {
        if (!success)
            return OnStartRefused();
        // The answer may have been the first to tell of his streak.
        const int wins = std::max(_winCnt, WinningHelper::GetWinCnt());
        // The higher streak counts: 1 on opening and 2 by now gives the blocks for 2. StartOf
        // reads this entry, so it is written on success alone.
        SetParam(KEY_START, StageStart{items, WinningHelper::GetSpecialBlocks(wins)});
        batch.Settle();
        if (batch.CostsHeart())
            _leavingHeart.reset();
        ServerModel::Instance().heartSimulator().CallSimulateUpdater();
        PlayHeartMotion();
    };
    const request::Callback answered = CoverCall(*this, ended, 0);
    // With nothing to send, the success path runs directly, so both ways end in the same steps.
    if (batch.Calls().Size() == 0)
        answered(true);
    else
        Server::Instance().batch(answered, batch.Calls());
}

// The popup stays open and can be used again, with the heart no longer marked as leaving.
void PopupGameStart::OnStartRefused()
{
    _isDecided = false;
    _leavingHeart.reset();
}

void PopupGameStart::PlayHeartMotion()
{
    // Runs once the heart has landed. From the lobby, the curtain closes before the popup does. On
    // a retry, or when the puzzle scene can't be entered, the popup just closes.
    const auto landed = [this]
    {
        if (!_isRetry && LobbyScene::Instance()->CanChangeTo(EScene::MATCH3_PUZZLE_SCENE))
        {
            StartRoutine(Co_LeaveUnseen());
            return;
        }
        Close();
    };
    _isLeaving = true;
    // Kept in a member, since the motion goes on after this method returns.
    _cover = ScreenCover(ScreenCover::UNSEEN);
    _goodsTopUI->ShowHeartUseMotion(_heartTargetPos, {}, landed);
}

void PopupGameStart::PostClose()
{
    _leavingHeart.reset();
}
}
