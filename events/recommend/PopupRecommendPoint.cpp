/*
 * Shows the player's points, the rewards they unlock and the best of his group. Opening starts two
 * paths: Refresh fills points, term and reward tiles at once from data already held, while
 * Co_LoadRank waits for the members' data before it adds the rank rows. Reward tiles call Refresh
 * again after a claim, which rebuilds them but leaves the rank rows alone. A check each second
 * closes the popup once the event has ended.
 */
#include "events/recommend/PopupRecommendPoint.h"

#include "events/recommend/RPBounasItem.h"
#include "events/recommend/RPEventHelper.h"
#include "events/recommend/RPRankItem.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/records/events/OStageClear.h"
#include "server/records/events/OStageClearRank.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/shop/EItemType.h"
#include "shell/rank/RankedPlayers.h"

namespace game
{
using platform::Object;
using ProjectExtensions::Locale;
using ServerStatics::EventReward;

FIELDS(PopupRecommendPoint, BTN_MainInfo, BTN_RewardInfo, BTN_BG, TXT_EventTerm, TXT_MePoint, TXT_Desc,
       OBJ_RankItems, OBJ_BounsItems, IMG_desc, IMG_RewardDecs)
TEMPLATE(PopupRecommendPoint, "Prefab/Popup/PopupRecommendPoint/PopupRecommendPoint")

namespace
{
constexpr std::string_view POINT_REWARD = "Prefab/Popup/PopupRecommendPoint/RPBounasItem";
constexpr std::string_view POINT_RANK = "Prefab/Popup/PopupRecommendPoint/RPRankItem";
constexpr int FIRST_REWARD_ROW = 10003; // The rows before it say what a clear earns.
constexpr int REWARDS_IN_LINE = 4;
constexpr int MOST_REWARDS = 7; // The last one is a large one.
constexpr size_t SHOWN_RANKS = 5;
constexpr int CLEARS_OF_A_ROUND = 10;

// Numbers count from 0, four to a line. Number 5 is in column 1 of the second line, at x = -240 +
// 141 = -99 and y = 88 - 164 = -76. Number 6, the large one, gets the extra shift: -240 + 282 + 76
// = 118.
platform::Vec3 PlaceOfReward(int number)
{
    constexpr platform::Vec2 FIRST{-240, 88};
    constexpr platform::Vec2 PITCH{141, -164};
    constexpr float LARGE_SHIFT = 76;
    const bool isLarge = number + 1 == MOST_REWARDS;
    return {FIRST.x + PITCH.x * static_cast<float>(number % REWARDS_IN_LINE) + (isLarge ? LARGE_SHIFT : 0),
            FIRST.y + PITCH.y * static_cast<float>(number / REWARDS_IN_LINE)};
}

std::string PeriodOf(const ServerStatics::Events& event)
{
    const auto start = event.StartDateTime().Calendar();
    const auto end = event.EndDateTime().Calendar();
    return Locale("TEXT_EVENT_ATTEND_3", start.Month(), start.Day(), end.Month(), end.Day());
}

// Clears within the current round of ten: 23 clears today give 3, and 20 give 0 again. A negative
// count is treated as 0, and so is a missing record.
int ClearsOfRound()
{
    const auto clears = ServerModel::Instance().o_stage_clear();
    return clears ? std::max(QelExtensionMethod::ToInt(clears->today_cleared()), 0) % CLEARS_OF_A_ROUND : 0;
}
}

void PopupRecommendPoint::OnCreated()
{
    QelPopup::OnCreated();
    // Needed for OnNewSecond, which the app controller drives.
    QelAppController::Instance().Register(*this);
}

void PopupRecommendPoint::PrevOpen()
{
    QelPopup::PrevOpen();
    StartRoutine(Co_LoadRank());
    Refresh();
}

void PopupRecommendPoint::PostOpen()
{
    QelPopup::PostOpen();
    // Opening it from the icon counts as well: IsFirstShow then returns true, and the lobby no
    // longer greets with this popup.
    UserConfig::Instance().SetKey(RPEventHelper::WAS_ANNOUNCED, true);
}

// What he hasn't claimed by then comes by mail.
void PopupRecommendPoint::OnNewSecond()
{
    // Under another popup it stays open, and closes in the first second in which it is in front
    // again.
    if (!RPEventHelper::IsEventEnable() && IsInFront())
        Close();
    ShowWhatClearsEarn();
}

void PopupRecommendPoint::Refresh()
{
    UpdateData();
    UpdateUI();
}

void PopupRecommendPoint::UpdateData()
{
    _rewardDic = EventReward::GetRewardDicById(RPEventHelper::EVENT_ID);
    mePoint = ServerDatas::AdventureItem::CountOf(EItemType::EVENT_RECOMMEND_POINT);
}

void PopupRecommendPoint::UpdateUI()
{
    TXT_MePoint->text = Locale("RECOMMEND_POINT_DESC", platform::Format("{0:#,##0}", mePoint));
    // Without a running event the label keeps its last text.
    if (const auto event = RPEventHelper::GetEnableEventData())
        TXT_EventTerm->text = PeriodOf(*event);
    ShowWhatClearsEarn();
    UpdateRewards();
    HideInfos();
}

void PopupRecommendPoint::ShowWhatClearsEarn()
{
    // This asks IsPlaying, whereas closing depends on IsEventEnable, so the popup can stay open
    // for claims with the text that earning is over.
    TXT_Desc->text = EventController::IsPlaying(RPEventHelper::EVENT_ID)
                         ? Locale("TEXT_OPEN_STAGE_DESC_1", ClearsOfRound(), CLEARS_OF_A_ROUND)
                         : Locale("RECOMMEND_POINT_OVER");
}

void PopupRecommendPoint::UpdateRewards()
{
    // Walks a copy of the list, since destroying a child may change the original.
    for (Object* old : std::vector(OBJ_BounsItems->Children()))
        old->Destroy();
    // Each tile gets the row shown before it, as the claims go in order. Skipped rows don't count,
    // so the first tile has none.
    ServerStatics::RowPtr<EventReward> previous;
    int number = 0;
    for (const auto& [grade, reward] : _rewardDic)
    {
        if (reward->id < FIRST_REWARD_ROW || number == MOST_REWARDS)
            continue;
        auto& item = platform::Instantiate<RPBounasItem>(POINT_REWARD, OBJ_BounsItems.Get());
        item.GetObject().SetPosition(PlaceOfReward(number));
        ++number;
        // The number is already raised here, so this is true for the seventh tile, the same one
        // that PlaceOfReward shifts.
        item.SetUI(*this, reward, previous, number == MOST_REWARDS);
        previous = reward;
    }
}

// ---- The group

platform::Routine PopupRecommendPoint::Co_LoadRank()
{
    // Lives until the routine ends, so the screen stays covered while it waits.
    const ScreenCover cover = ScreenCover::ForAMoment();
    std::vector<std::string> members;
    for (const auto& member : RPEventHelper::GetSortedGroupList())
        members.push_back(member->user_id);

    AwaitedCallbacks known;
    RankedPlayers::Load(members, {}, known.Expect());
    // The rows look up profiles by user id, so they must not be built before this answer.
    co_await known.WaitForGame();
    UpdateRank();
}

void PopupRecommendPoint::UpdateRank()
{
    // Smaller groups fill fewer rows. The list is read afresh, after the wait.
    const auto members = RPEventHelper::GetSortedGroupList();
    for (size_t i = 0; i < std::min(members.size(), SHOWN_RANKS); ++i)
        platform::Instantiate<RPRankItem>(POINT_RANK, OBJ_RankItems.Get())
            .SetUI(static_cast<int>(i) + 1, *members[i]);
}

// ---- Explanations

void PopupRecommendPoint::OnButtonEvent(platform::Button& button)
{
    QelPopup::OnButtonEvent(button);
    if (&button == BTN_MainInfo.Get())
        IMG_desc->SetActive(!IMG_desc->IsActiveSelf());
    else if (&button == BTN_RewardInfo.Get())
        IMG_RewardDecs->SetActive(!IMG_RewardDecs->IsActiveSelf());
    else if (&button == BTN_BG.Get())
        HideInfos();
}

void PopupRecommendPoint::HideInfos()
{
    IMG_desc->SetActive(false);
    IMG_RewardDecs->SetActive(false);
}
}
