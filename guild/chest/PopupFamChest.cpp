/*
 * Shows the guild's chest as an animated skeleton with a gauge of the stars toward the next grade.
 * PrevOpen gathers the event row, the stars that the grades need and the guild's total, and SetUI
 * compares this total with the count kept in UserConfig. If stars have come since, Co_AddStars
 * plays them in and then calls Rest; otherwise SetUI calls Rest directly. Rest starts the idle
 * animation and runs OnNewSecond, which rules the timer, the exit text and the reward button.
 * While _isMotion is set, OnNewSecond does nothing, so the arriving stars have the popup to
 * themselves.
 */
#include "guild/chest/PopupFamChest.h"

#include "account/profile/FamilyHelper.h"
#include "account/profile/PlayersOwn.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "framework/ui/controls/Gauge.h"
#include "framework/ui/popups/PopupManager.h"
#include "guild/chest/FamChestHelper.h"
#include "guild/chest/FamChestScrollView.h"
#include "guild/chest/PopupFamChestDetail.h"
#include "platform/data/Format.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Random.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/FamilyTreasure.h"
#include "server/records/guild/FamilyTreasureSum.h"
#include "server/statics/events/EventReward.h"
#include "shell/calls/CoverCall.h"
#include "shell/features/LobbyFeature.h"
#include "shell/rewards/PopupStarArriveReward.h"

namespace game
{
using platform::Routine;
using QelExtensionMethod::ToInt;

FIELDS(PopupFamChest, BTN_Close, BTN_Reward, BTN_Info, TXT_FamName, TXT_Gauge, TXT_Timer, TXT_Exit,
       IMG_TimerBG, IMG_Badge, OBJ_Gauge, ANI_Chest, _scrollView)
TEMPLATE(PopupFamChest, "Prefab/Popup/PopupFamChest/PopupFamChest")

namespace
{
// Indexed by grade: 0 gives N, for a chest that has not risen yet, and 1 to 3 give A to C. A
// higher grade makes at() throw, so it would need a letter here as well as its clips.
constexpr std::string_view GRADE_LETTERS = "NABC";

std::string ChestClip(int grade, int number)
{
    return platform::Format("{0}_idle{1}", std::string(1, GRADE_LETTERS.at(grade)), number);
}

ChestProgress::Needs StarsForGrades()
{
    // Zeroed at the start, so a grade without a reward row keeps 0.
    ChestProgress::Needs needs{};
    for (const auto& [grade, row] : ServerStatics::EventReward::GetRewardDicById(FamChestHelper::EVENT_ID))
    {
        // Grades count from 1 in the table but from 0 in the array, so grade 1 fills needs[0].
        // Rows outside the range are skipped because they would be written beyond the array.
        if (grade >= 1 && grade <= ChestProgress::GRADES)
            needs[grade - 1] = row->item_num;
    }
    return needs;
}

// The stars that the player has last seen in the chest of that start. In a new chest he has seen none.
int StarsSeenOf(const std::string& start)
{
    UserConfig& config = UserConfig::Instance();
    // An empty start matches nothing, so without a start time all stars count as unseen.
    const bool isSame = !start.empty() && config.GetKey(PopupFamChest::SEEN_CHEST) == start;
    return isSame ? config.GetKey(PopupFamChest::SEEN_STARS) : 0;
}
}

void PopupFamChest::OnCreated()
{
    QelPopup::OnCreated();
    QelAppController::Instance().Register(*this);
}

void PopupFamChest::PrevOpen()
{
    QelPopup::PrevOpen();
    // The row, the needs and the total are set before SetUI, which measures progress with them and
    // may reach OnNewSecond within the same call.
    _staticData = FamChestHelper::GetEnableEventData();
    _stepCountArray = StarsForGrades();
    _totalCnt = ToInt(ServerModel::Instance().family_treasure_sum()->star_sum());
    SetUI();
}

void PopupFamChest::SetUI()
{
    const auto guild = ServerModel::Instance().family_info();
    TXT_FamName->text = guild->name();
    IMG_Badge->sprite = FamilyHelper::GetBadgeSprite(ToInt(guild->badge()));
    _scrollView->Reset();
    const std::string start = FamChestHelper::GetStartTime();
    // Has to be read before the two writes below. They replace the old count with the present one,
    // and then no difference would be left to play in.
    const int seen = StarsSeenOf(start);
    // Stored before the stars are shown, so a player who closes the popup halfway doesn't see the
    // same stars arrive again.
    UserConfig::Instance().SetKey(SEEN_STARS, _totalCnt);
    UserConfig::Instance().SetKey(SEEN_CHEST, start);

    const ChestProgress before = ChestProgress::At(seen, _stepCountArray);
    // With 12 seen and 15 in all, three stars are played in. A chest that was already at its last
    // grade has nothing more to fill and goes straight to rest.
    if (seen < _totalCnt && before.grade < ChestProgress::GRADES)
        StartRoutine(Co_AddStars(seen, _totalCnt));
    else
        Rest(ChestProgress::At(_totalCnt, _stepCountArray));
}

// ---- Stars

Routine PopupFamChest::Co_AddStars(int shown, int all)
{
    constexpr float BETWEEN_STARS = 0.01f;
    // Set before the first wait, so that a tick in between can't bring back the timer and the
    // reward button hidden below.
    _isMotion = true;
    IMG_TimerBG->SetActive(false);
    BTN_Reward->GetObject().SetActive(false);
    ChestProgress progress = ChestProgress::At(shown, _stepCountArray);
    // Each round fills the gauge of one grade. If it stands at 3 of 5 with ten stars to come, the
    // inner loop shows 4 and 5, the chest changes, and the next round starts with eight stars
    // left.
    while (shown < all && progress.grade < ChestProgress::GRADES)
    {
        ANI_Chest->Play(ChestClip(progress.grade, 1), false);
        PlaySound("sfx_icon_effect");
        // Both counts rise together: progress.stars drives the gauge, and shown stays the overall
        // count from which the next progress is worked out.
        for (; shown < all && progress.stars < progress.needed; ++shown)
        {
            ++progress.stars;
            ShowGauge(progress);
            co_await platform::Seconds(BETWEEN_STARS);
        }
        // Skipped when the stars run out before the gauge is full. From grade 0 the clip is
        // "change1", named after the grade that is reached, and the wait lets it finish before the
        // next clip starts.
        if (progress.stars == progress.needed)
        {
            ANI_Chest->Play(platform::Format("change{0}", progress.grade + 1), false);
            co_await platform::Seconds(ANI_Chest->Length());
        }
        // Asked afresh, because the loop has only counted up the stars of the old grade and left
        // the grade itself as it was.
        progress = ChestProgress::At(shown, _stepCountArray);
    }
    // Cleared before Rest. Otherwise its call of OnNewSecond would return at once and leave the
    // timer hidden.
    _isMotion = false;
    Rest(progress);
}

void PopupFamChest::Rest(const ChestProgress& progress)
{
    ShowGauge(progress);
    StartRoutine(Co_Idle(progress.grade));
    // Sets the timer and the reward button now instead of at the next tick.
    OnNewSecond();
}

// A chest that has risen looks forward to the next grade now and then.
Routine PopupFamChest::Co_Idle(int grade)
{
    constexpr int EAGER = 20; // percent
    // The first clip is idle1. After it a draw below 20 picks idle2 for a risen chest, while grade
    // 0 stays with idle1 and draws nothing.
    for (int number = 1;; number = grade > 0 && platform::Random::Range(0, 100) < EAGER ? 2 : 1)
    {
        ANI_Chest->Play(ChestClip(grade, number), false);
        // The loop has no end and this is its one pause, so without it the routine would never
        // give control back.
        co_await platform::Seconds(ANI_Chest->Length());
    }
}

void PopupFamChest::ShowGauge(const ChestProgress& progress)
{
    TXT_Gauge->text = platform::Format("{0}/{1}", progress.stars, progress.needed);
    OBJ_Gauge->Init();
    OBJ_Gauge->SetGauge(progress.Ratio());
}

// ---- Time

void PopupFamChest::OnNewSecond()
{
    if (_isMotion)
        return;
    // Without an event row this is 0, which is not negative, so the condition below stops before
    // it reads the null row and the timer stands at zero.
    const int64_t left = _staticData ? TimeManager::WholeSeconds(_staticData->GetLeftTimeByEndTime()) : 0;
    // There are two deadlines. Once the first has passed, the exit text takes the timer's place;
    // the popup leaves when the second is reached as well. With -5 and 3600 seconds left it stays,
    // with -5 and 0 it goes.
    if (left < 0 && TimeManager::WholeSeconds(_staticData->GetLeftTime()) <= 0)
        return Leave();
    IMG_TimerBG->SetActive(true);
    TXT_Timer->GetObject().SetActive(left >= 0);
    TXT_Timer->text = TimeManager::GetTimeString(std::max<int64_t>(left, 0));
    TXT_Exit->SetActive(left < 0);
    // Asked again at each tick, so the button follows the last reward grade in the model.
    BTN_Reward->GetObject().SetActive(NextReward() > 0);
}

void PopupFamChest::Leave()
{
    LobbyFeature::RefreshIcon(ESideUIType::FAM_CHEST);
    Close();
}

// ---- Buttons

void PopupFamChest::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get())
        Leave();
    else if (&button == BTN_Info.Get())
        PopupManager::Instance().ShowUnlessOpen<PopupFamChestDetail>();
    else if (&button == BTN_Reward.Get())
        OnRewarded();
}

int PopupFamChest::NextReward() const
{
    const ServerModel& model = ServerModel::Instance();
    const auto part = model.family_treasure_set().Find(PlayersOwnId());
    // A player who has brought no star gets no reward, however far the guild has come.
    if (!part || ToInt(part->star()) <= 0)
        return 0;
    // Rewards are taken one grade at a time. If the last was 1 and the chest is at 3, this gives
    // 2; once 3 has been taken, next is 4 and the result is 0.
    const int next = ToInt(part->last_reward_grade()) + 1;
    return next <= ChestProgress::At(_totalCnt, _stepCountArray).grade ? next : 0;
}

void PopupFamChest::OnRewarded()
{
    const ServerModel& model = ServerModel::Instance();
    // Runs later, when this popup may be gone, and it captures this; hence WhileAlive.
    const auto closed = platform::WhileAlive(this, [this](const HashtablePtr&) { Close(); });
    // Holds its own copy of closed, since OnRewarded has returned by the time the server answers.
    // Without success nothing happens here and the popup stays open.
    const auto answered = [closed](bool success)
    {
        if (success)
            PopupManager::Instance().Show<PopupStarArriveReward>(
                {}, closed,
                QELCommon::Hash(PopupStarArriveReward::KEY_REWARD_TYPE, ERewardBoxType::FAM_CHEST), false);
    };
    Server::Instance().familytreasurebox_reward(
        CoverCall(*this, answered), model.family_info()->FamilyInfoId(),
        QelExtensionMethod::ToLong(model.family_treasure_sum()->season()), NextReward());
}
}
