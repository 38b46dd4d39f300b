/*
 * Shows one royal chest from waiting to claimed. UpdateView fetches the chest from the server
 * model, StatusOf derives its state from times and counts, and ShowLook sets box, labels and
 * buttons to match. While the time runs, UpdateTimer counts down and then asks the server whether
 * the chest is open; the answer leads back to UpdateView. The skip and reward buttons send their
 * own calls and report through OnClickChestItem once these have ended.
 */
#include "versus/league/RoyalChestItem.h"

#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/popups/PopupManager.h"
#include "native/NetworkHelper.h"
#include "platform/data/Format.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/api/calls/Refused.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "services/ads/AdManager.h"
#include "shell/calls/CoverCall.h"
#include "shell/rewards/PopupStarArriveReward.h"
#include "versus/league/PopupRoyalBoxUnlock.h"
#include "versus/league/RoyalChestStateUI.h"

namespace game
{
using platform::Format;
using platform::Routine;
using platform::Seconds;
using platform::TimeSpan;
using QELCommon::Hash;
using ServerDatas::RoyalChest;
using enum RoyalChestItem::EStatus;
using enum RoyalChestItem::EAnimationKey;

FIELDS(RoyalChestItem, ChestType, Effector, TXT_ChestCount, IMG_State, SPR_BoxState, BTN_ChestReward,
       BTN_TimeSkip, SKEL_Box, OBJ_ChestStateUI, _animator, OnClickSkip, OnClickReward)

// ---- Its state

// The first that holds counts.
RoyalChestItem::EStatus RoyalChestItem::StatusOf(const RoyalChest* chest, EType type)
{
    // The epoch stands for a time that was never set, here a chest that hasn't been started.
    if (!chest || chest->Initialized() == ServerTime::UNIX_EPOCH)
        return NotReady;
    // The reward must be later than the start, so one taken before this start doesn't count here.
    // It is tested before the timer and the count, which therefore can't bring a claimed chest
    // back.
    if (!chest->rewarded().empty() && chest->Rewarded() > chest->Initialized())
        return Claimed;
    if (!chest->Ready())
        return Timer;
    if (chest->Count() < RoyalChest::Static::RoyalChestCount(type))
        return RoyalCount;
    return chest->Rewarded() == ServerTime::UNIX_EPOCH ? RewardReady : Claimed;
}

TimeSpan RoyalChestItem::TimeToOpen(const RoyalChest& chest, EType type)
{
    // Goes below zero once the time is over, which UpdateTimer relies on. Started at 10:00 with
    // 180 minutes, it gives 30 minutes at 12:30 and minus one at 13:01.
    return chest.Initialized() + TimeSpan::FromMinutes(RoyalChest::Static::RoyalChestTime(type)) -
           ServerTime::Now();
}

std::string RoyalChestItem::TimerText(TimeSpan left)
{
    // Hours are not split off: 2 hours, 5 minutes and 7 seconds read "125:07".
    return Format("{0:D2}:{1:D2}", static_cast<int>(left.TotalMinutes()), left.Seconds());
}

std::optional<TimeSpan> RoyalChestItem::GetRemainTime() const
{
    if (Status != Timer || !ChestData)
        return std::nullopt;
    return TimeToOpen(*ChestData, ChestType);
}

bool RoyalChestItem::ObjChestDataIsDefault() const
{
    return OBJ_ChestStateUI->IsDefault();
}

// ---- Its look

void RoyalChestItem::UpdateView()
{
    const ChestPtr chest = ServerModel::Instance().royal_chest_set().Find(platform::EnumName(ChestType));
    if (!GetObject().IsActive() || !chest)
        return;
    // No ad from before a chest began to open skips its time.
    if (ChestData && ChestData->Initialized() != chest->Initialized())
        AdManager::Instance().ClearRewardActionData(AD_PLACEMENT::RORAL_BOX_UNLOCK);
    ChestData = chest;
    OBJ_ChestStateUI->SetData("", "");
    // Status holds the new state when ShowLook runs, and the former one is passed in as the
    // argument.
    ShowLook(std::exchange(Status, GetStatus()));
    // The wish is used up by this one refresh, whether or not the chest is ready by then.
    if (std::exchange(_isAskedFor, false) && Status == RewardReady)
        OnClickReward();
}

// The former state matters for a claimed chest alone: the closing animation plays when it has just
// become claimed, while further refreshes show it at rest.
void RoyalChestItem::ShowLook(EStatus before)
{
    const bool isUnderWay = Status == Timer || Status == RoyalCount || Status == RewardReady;
    TXT_ChestCount->GetObject().SetActive(isUnderWay);
    TXT_ChestCount->text = "";
    IMG_State->GetObject().SetActive(!isUnderWay);
    IMG_State->sprite = SPR_BoxState.at(Status == Claimed ? 1 : 0);
    BTN_ChestReward->GetObject().SetActive(Status == RewardReady);
    BTN_TimeSkip->GetObject().SetActive(Status == Timer);
    if (Status == Timer)
        SKEL_Box->Play("close", true);
    else
        SKEL_Box->Play(isUnderWay ? "on" : "off", isUnderWay);

    // Fills the label at once, as it was emptied above and would stay blank until the next tick.
    if (Status == Timer)
        UpdateTimer();
    else if (Status == RoyalCount)
    {
        const std::string most = std::to_string(RoyalChest::CHEST_REWARD_MAX_COUNT);
        TXT_ChestCount->text = ChestData->count() + " / " + most;
        OBJ_ChestStateUI->SetData(ChestData->count(), most);
    }
    else if (Status == Claimed && before != Claimed)
        StartRoutine(CO_PlayCompleteAnim());
    else if (!isUnderWay)
        PlayAnimation(Status == Claimed ? OBJ_QuestElement_idle2 : OBJ_QuestElement_idle1);
}

// Meant to run once a second, because _pause counts calls and not time.
void RoyalChestItem::UpdateTimer()
{
    const auto remaining = GetRemainTime();
    if (!remaining)
        return;
    if (*remaining > TimeSpan{})
    {
        TXT_ChestCount->text = TimerText(*remaining);
        return;
    }
    // The server tells in whole seconds when it has begun to open.
    if (*remaining > TimeSpan::FromSeconds(-1) || _isRequest)
        return;
    if (!NetworkHelper::IsOnline())
        return _pause.End();
    // Asked last, since each call takes one off the pause. It should run down just while a request
    // is due.
    if (!_pause.IsOver())
        return;
    _isRequest = true;
    // The moment of sending is stored with the callback, to measure how long the answer took.
    // Whether the call succeeded is ignored: a quick failure doesn't lengthen the pause, but
    // answers after 9 seconds or more make it 2, 4, 8 and so on up to 64.
    const auto answered = [this, asked = platform::Time::UnscaledNow()](bool)
    {
        constexpr double SILENCE = 9; // seconds
        UpdateView();
        // Cleared after UpdateView, which runs UpdateTimer again if the chest is still not ready.
        // Cleared before, that would send the next request at once, without regard to the pause
        // set below.
        _isRequest = false;
        // He waits for it. But while the server is silent, whatever else he does waits behind this call.
        _pause.OnAnswer(platform::Time::UnscaledNow() - asked < SILENCE);
    };
    Server::Instance().royal_chest(request::Unseen(platform::WhileAlive(this, answered)));
}

void RoyalChestItem::PlayAnimation(EAnimationKey inAnimationKey)
{
    Effector->PlayAnimation(platform::EnumName(inAnimationKey));
}

Routine RoyalChestItem::CO_PlayCompleteAnim()
{
    co_await Seconds(0.3f);
    PlayAnimation(OBJ_QuestElement_Complete);
}

// The match that the player comes back from has filled it further.
Routine RoyalChestItem::CO_PlayUpdateChestCnt(std::function<void()> inCallback)
{
    SKEL_Box->Play("Hit", false);
    _animator->Play("OBJ_RoyalBoxState_change");
    const bool opens = OBJ_ChestStateUI->CheckOpenBox();
    co_await Seconds(SKEL_Box->Length("Hit"));
    SKEL_Box->Play("on", true);
    if (opens)
    {
        // The button may appear here before Status has become RewardReady. OnClickReward then
        // remembers the tap, and the next UpdateView carries it out.
        BTN_ChestReward->GetObject().SetActive(true);
        _animator->Play("OBJ_RoyalBoxState_create");
        co_await Seconds(_animator->LastLength());
        _animator->Play("OBJ_RoyalBoxState_idle");
    }
    if (inCallback)
        inCallback();
}

// ---- Buttons

void RoyalChestItem::OnClickSkip()
{
    const auto remaining = GetRemainTime();
    // In the last second there is nothing worth skipping, and UpdateTimer soon asks the server by
    // itself.
    if (!remaining || remaining->TotalSeconds() < 1)
        return;
    AdManager& ads = AdManager::Instance();
    if (ads.ShouldPerformRewardAction(AD_PLACEMENT::RORAL_BOX_UNLOCK, false))
        return SendSkip(0); // He has watched an ad already, but its skip has failed.
    // Part minutes are dropped, so 12:40 left is priced as 12 minutes. This price is kept for the
    // answer, even if the popup stays open for a while.
    const int price = RoyalChest::Static::RoyalChestTimeCost(static_cast<int>(remaining->TotalMinutes()));
    const auto param =
        Hash(PopupRoyalBoxUnlock::KEY_CHEST, ChestData, PopupRoyalBoxUnlock::KEY_CHEST_TYPE, ChestType);
    // The popup is given either an ad or a price, not both. The price is offered when there is no
    // ad.
    if (const AdManager::Row ad = ads.GetAdByPlacement(AD_PLACEMENT::RORAL_BOX_UNLOCK))
        param->Set(PopupRoyalBoxUnlock::KEY_AD, ad);
    else
        param->Set(PopupRoyalBoxUnlock::KEY_COIN, price);
    const auto answered = [this, price](const HashtablePtr& result)
    {
        if (result->IsTrue(PopupRoyalBoxUnlock::KEY_IS_SHOW_AD))
            SendSkip(0);
        else if (result->IsTrue(PopupRoyalBoxUnlock::KEY_BUY))
            SendSkip(price);
    };
    PopupManager::Instance().Show<PopupRoyalBoxUnlock>({}, platform::WhileAlive(this, answered), param);
}

void RoyalChestItem::SendSkip(int price)
{
    const auto ended = [this](bool success)
    {
        // Any other failure keeps the watched ad, so the next tap sends the skip again for nothing
        // instead of asking for another ad.
        if (success || request::WasRefused()) // That ad may have been for a chest of yesterday.
            AdManager::Instance().ClearRewardActionData(AD_PLACEMENT::RORAL_BOX_UNLOCK);
        OnClickChestItem.Send(ChestType);
    };
    // The price goes last in the text: 250 coins give "1:0:250", a skip by ad "1:0:0".
    Server::Instance().royal_init_chest(CoverCall(*this, ended), std::string(platform::EnumName(ChestType)),
                                        Format("1:0:{0}", price));
}

void RoyalChestItem::OnClickReward()
{
    // A tap that comes too early isn't lost: it waits for the next UpdateView. A tap in time
    // clears the mark, so the reward isn't asked for twice.
    _isAskedFor = Status != RewardReady;
    if (_isAskedFor)
        return;
    const auto ended = [this](bool success)
    {
        if (success)
            ShowRewardPopup();
        // Sent after a failure too, so whoever listens learns that the call has ended, not that it
        // succeeded.
        OnClickChestItem.Send(ChestType);
    };
    Server::Instance().royal_reward_chest(CoverCall(*this, ended),
                                          std::string(platform::EnumName(ChestType)));
}

void RoyalChestItem::ShowRewardPopup() const
{
    using Box = PopupStarArriveReward;
    PopupManager::Instance().Show<Box>(
        {}, {}, Hash(Box::KEY_REWARD_TYPE, ERewardBoxType::ROYAL, Box::KEY_ROYALBOX_TYPE, ChestType));
}
}
