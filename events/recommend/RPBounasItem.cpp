/*
 * One reward tile of the recommend point popup, from its look to its claim. SetUI stores the row
 * and the one before it, then sets the state from the player's points and the claimed level. A tap
 * sends the claim, and a successful answer leads to OnClaimed, which shows what was granted.
 * Closing that message refreshes the popup, which replaces all its tiles, so a tile never updates
 * its own state after a claim.
 */
#include "events/recommend/RPBounasItem.h"

#include "events/recommend/PopupRecommendPoint.h"
#include "events/recommend/RPEventHelper.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "server/model/ServerModel.h"
#include "server/records/events/OStageClear.h"
#include "server/statics/shop/EItemType.h"
#include "shell/calls/CoverCall.h"
#include "shell/rewards/GrantedRewards.h"
#include "shell/rewards/PopupCommonReward.h"

namespace game
{
using platform::UiRect;
using platform::Vec2;
using ProjectExtensions::Locale;

FIELDS(RPBounasItem, IMG_BG, IMG_Item, OBJ_Item, OBJ_Target, OBJ_Clear, TXT_Count, TXT_LimitTime,
       TXT_PointDec, TXT_TargetPoint, BTN_Get)

namespace
{
constexpr int MAX_REWARD_COUNT = 1;

int ClaimedPoints()
{
    const auto clears = ServerModel::Instance().o_stage_clear();
    return clears ? QelExtensionMethod::ToInt(clears->last_reward_level()) : 0;
}
}

void RPBounasItem::SetUI(PopupRecommendPoint& popup, const Row& reward, const Row& previous, bool isLarge)
{
    // A row without items leaves the tile as the prefab has it, with no handler on its button.
    if (!reward || reward->reward_items1.empty())
        return;
    _popup = &popup;
    _eventReward = reward;
    _preEventReward = previous;
    BTN_Get->TextButton = Locale("TEXT_GET");
    BTN_Get->OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { OnReward(); });
    SetPointUI();
    ShowReward(RewardData::ParseItemIDs(reward->reward_items1, false).front(), isLarge);
}

// With 350 points and 100 as the last claimed level, the tile for 100 is claimed and 200 can be
// claimed. The tile for 300 shows its button disabled until 200 is claimed, and 400 still shows
// its target.
void RPBounasItem::SetPointUI()
{
    const int points = _eventReward->grade;
    const bool isReached = _popup->MyPoints() >= points;
    const bool isClaimed = isReached && ClaimedPoints() >= points;
    OBJ_Target->SetActive(!isReached);
    TXT_TargetPoint->text = Locale("RECOMMEND_POINT_DESC", points);
    BTN_Get->GetObject().SetActive(isReached && !isClaimed);
    BTN_Get->IsButtonEnable = !_preEventReward || ClaimedPoints() >= _preEventReward->grade;
    OBJ_Clear->SetActive(isClaimed);
}

void RPBounasItem::ShowReward(const RewardData& reward, bool isLarge)
{
    constexpr Vec2 LARGE_TILE{279, 161};
    constexpr Vec2 USUAL_TILE{129, 161};
    constexpr float BESIDE_NAME = -71;
    constexpr Vec2 ITEM_ICON{75, 75};
    constexpr Vec2 COIN_ICON{95, 95};
    constexpr float ABOVE_COUNT = 37;
    constexpr float POINTS_ABOVE_COUNT = 32;

    UiRect::On(*IMG_BG).SetSize(isLarge ? LARGE_TILE : USUAL_TILE);
    UiRect::On(*OBJ_Item).SetAnchoredPosition({isLarge ? BESIDE_NAME : 0, 0});
    TXT_PointDec->GetObject().SetActive(isLarge);
    TXT_PointDec->text = reward.name();

    UiRect& icon = UiRect::On(IMG_Item->GetObject());
    IMG_Item->sprite = reward.GetSpriteImage();
    const bool isTime = reward.IsInfiniteItem();
    TXT_LimitTime->GetObject().SetActive(isTime);
    TXT_LimitTime->text = reward.limitTime();
    TXT_Count->GetObject().SetActive(!isTime);
    TXT_Count->text = platform::Format("X{0}", reward.reward_count);
    icon.SetSize(reward.IsItemReward() ? ITEM_ICON : COIN_ICON);
    // Only counted items are moved. Timed ones and other rewards keep the icon where the prefab
    // puts it.
    if (reward.IsItemReward() && !isTime)
        icon.SetAnchoredPosition(
            {0, reward.reward_sub == EItemType::EVENT_RECOMMEND_POINT ? POINTS_ABOVE_COUNT : ABOVE_COUNT});
}

void RPBounasItem::OnReward()
{
    const auto ended = [this](bool success)
    {
        if (success)
            OnClaimed();
    };
    // GetReward doesn't call back when no event runs, so this is checked before the call is made.
    if (RPEventHelper::IsEventEnable())
        RPEventHelper::GetReward(CoverCall(*this, ended), _eventReward->grade);
}

void RPBounasItem::OnClaimed()
{
    const std::vector<RewardData> rewards = TakeGranted(MAX_REWARD_COUNT);
    // Holds the popup and not this tile, because Refresh destroys the tile. If the popup itself
    // has gone by then, nothing happens.
    const auto closed = [popup = _popup](const HashtablePtr&)
    {
        if (popup)
            popup->Refresh();
    };
    // With nothing to show, the popup is refreshed at once, so that the claimed state still
    // appears.
    if (rewards.empty())
        return closed({});
    PopupCommonReward::Show({.reward = rewards.front().GetRewardString(),
                             .desc = Locale("POPUP_OPEN_LOTTERY_REWARD", rewards.front().name())},
                            closed);
}
}
