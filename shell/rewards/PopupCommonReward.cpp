/*
 * Shows what a gift holds and, if it brings a claim, lets the player ask for it. Show packs the
 * gift into parameters, which PrevOpen reads to choose between one large picture and tiles, and
 * between the two buttons. A claim ends in OnClaimed, which notes the success and closes, or in
 * OnRefused, which closes after an alert.
 */
#include "shell/rewards/PopupCommonReward.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "server/statics/shop/EItemType.h"
#include "shell/calls/CoverCall.h"
#include "shell/rewards/GrantedRewards.h"
#include "shell/rewards/StarArriveRewardItem.h"

namespace game
{
using namespace platform;

FIELDS(PopupCommonReward, BTN_OK, BTN_Claim, TXT_Coin, TXT_HeartTime, TXT_Desc, IMG_Item, IMG_AttendReward,
       _root1, _items, OnClaim)
TEMPLATE(PopupCommonReward, "Prefab/Popup/PopupCommonReward")

namespace
{
constexpr Vec2 LARGE_ICON{250, 250};
constexpr Vec2 USUAL_ICON{200, 200};
}

void PopupCommonReward::Show(const Gift& gift, Closed closed)
{
    PopupManager::Instance().Show<PopupCommonReward>(
        {}, std::move(closed),
        QELCommon::Hash(KEY_REWARD, gift.reward, KEY_DESC, gift.desc, KEY_CLAIM, gift.claim));
}

void PopupCommonReward::PrevOpen()
{
    QelPopup::PrevOpen();
    const std::vector<RewardData> rewards =
        RewardData::ParseItemIDs(GetParam<std::string>(KEY_REWARD), false);
    _root1->SetActive(rewards.size() == 1);
    if (rewards.size() == 1)
        ShowOne(rewards.front());
    else
        ShowTiles(rewards);

    // This has to follow ShowOne, which would otherwise switch the count on again over the
    // calendar.
    if (HasParam(KEY_ATTEND_REWARD))
    {
        IMG_AttendReward->SetActive(true);
        IMG_Item->GetObject().SetActive(false);
        TXT_Coin->GetObject().SetActive(false);
    }
    TXT_Desc->text = GetParam<std::string>(KEY_DESC);

    _claim = GetParam<Claim>(KEY_CLAIM);
    // Just one of the two buttons shows, depending on whether there is something to claim.
    BTN_Claim->SetActive(_claim != nullptr);
    BTN_OK->SetActive(!_claim);
}

void PopupCommonReward::ShowOne(const RewardData& reward)
{
    const bool isLarge = reward.reward_type == static_cast<int>(ERewardType::COIN) ||
                         reward.reward_sub == EItemType::EVENT_ATTEND_COUPON;
    IMG_Item->sprite = reward.GetSpriteImage();
    UiRect::On(IMG_Item->GetObject()).SetSize(isLarge ? LARGE_ICON : USUAL_ICON);

    // Endless hearts are given for a time, so the time takes the place of the count. Both texts
    // are filled, but one is visible.
    const bool isTime = reward.reward_sub == EItemType::INFINITE_HEART;
    TXT_Coin->GetObject().SetActive(!isTime);
    TXT_HeartTime->GetObject().SetActive(isTime);
    TXT_Coin->text = Format("x{0}", reward.reward_count);
    TXT_HeartTime->text = reward.limitTime();
}

void PopupCommonReward::ShowTiles(const std::vector<RewardData>& rewards)
{
    // The smaller size bounds the loop: two rewards light up two tiles, and rewards beyond the
    // last tile are not drawn. An empty list lights up none.
    for (size_t i = 0; i < std::min(rewards.size(), _items.size()); ++i)
    {
        _items[i]->GetObject().SetActive(true);
        _items[i]->SetUI(rewards[i]);
    }
}

// ---- Claiming

void PopupCommonReward::PressDimmedExit()
{
    // A tap beside the popup does the same as the visible button, so a reward that is still to be
    // claimed isn't passed over by it.
    if (_claim)
        OnClaim();
    else
        Close();
}

void PopupCommonReward::OnClaim()
{
    const auto ended = [this](bool success)
    {
        if (success)
            OnClaimed();
        else
            OnRefused();
    };
    _claim(CoverCall(*this, ended));
}

void PopupCommonReward::OnClaimed()
{
    // The mark must be set before Close, so that it is among the parameters when the popup's
    // closing is reported.
    SetParam(KEY_IS_CLAIMED, true);
    // The result is dropped on purpose, as the player has just seen this reward here.
    TakeGranted();
    Close();
}

void PopupCommonReward::OnRefused()
{
    // The popup stays open under the alert and closes with it, without KEY_IS_CLAIMED. The
    // callback is tied to the popup because it uses `this` at a later time.
    const auto dismissed = platform::WhileAlive(this, [this](const HashtablePtr&) { Close(); });
    PopupSimple::Alert({ProjectExtensions::Locale("REWARD_CLAIM_FAILED"), EAlertPicture::Trouble}, {},
                       dismissed);
}
}
