// The boxes of the day, and the count of days on which a player has checked in.
#include "server/statics/events/AttendRewardS2.h"
#include "server/statics/service/ESystem.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::RewardData;
using game::ServerStatics::AttendRewardS2;

// Opening the last box of a set moves the day on to the next set. With a maximum of 3, set 3 can
// still be opened, and set 4 means that the day is done.
bool IsOver(const Call& call, const Player::Attendance& today)
{
    return today.set > call.tables.Number(game::ESystem::ATTEND_LEVEL_MAX);
}

// On the day of the boxes that lie before him.
int AdsSeen(Call& call)
{
    // Counted on the day that the boxes belong to and not on the present one, so that BringNewDay
    // can still reckon with the ads of a day that has passed.
    const int64_t day = Moment::DayOf(call.Me().attendance.begun);
    const auto watched = AdsWatched(call, game::AD_PLACEMENT::POPUP_ATTENDANCE);
    return static_cast<int>(std::ranges::count(watched, day, &Moment::DayOf));
}

// At the day's end. What ads have earned stays his, but the first set was free and is lost.
int BoxesOwed(Call& call)
{
    const Player::Attendance& day = call.Me().attendance;
    const auto ofASet = static_cast<int>(call.tables.Number(game::ESystem::ATTEND_REWARD_MAX));
    const int ads = AdsSeen(call);
    // He may open the free set and one more for each ad, and set - 1 of them are done, which
    // leaves ads + 2 - set. With 3 boxes to a set, 2 ads, set 2 and 1 box open, that is 2 * 3 - 1
    // = 5. Had he opened nothing it would be 9, but the upper bound of 2 * 3 keeps the free set
    // out.
    return day.owed + std::clamp((ads + 2 - day.set) * ofASet - day.opened, 0, ads * ofASet);
}

bool IsInABox(const Call& call, const RewardData& reward)
{
    return std::ranges::any_of(call.tables.Rows<AttendRewardS2>("attend_reward_s2"),
                               [&](const AttendRewardS2& card)
                               {
                                   const auto goods = RewardData::ParseItemIDs(card.card_item_ids, true);
                                   return card.attend_type == AttendRewardS2::DAILY &&
                                          std::ranges::count(goods, reward) > 0;
                               });
}

// Chance fills the boxes on the player's side. Here they are only kept to what the cards allow.
void OpenBox(Call& call)
{
    BringNewDay(call);
    Player::Attendance& today = call.Me().attendance;
    const RewardData reward(call.RequiredText("item_ids"));
    // Owed boxes go first and pass by both limits of the day.
    const bool isOwed = today.owed > 0;
    Require(isOwed || !IsOver(call, today), "today's boxes are open", Refusal::ALREADY_RECEIVED);
    Require(isOwed || AdsSeen(call) >= today.set - 1, "the next boxes are for those who watch an ad",
            Refusal::ALREADY_RECEIVED);
    Require(IsInABox(call, reward), "no box holds " + reward.GetRewardString());
    // An owed box leaves the day's own count alone. Otherwise the last box of a set starts the
    // next: begun stays, so that the day's ads still count, and the other fields fall back to
    // their defaults. That loses no owed box, as there is none in this branch.
    if (isOwed)
        --today.owed;
    else if (++today.opened >= call.tables.Number(game::ESystem::ATTEND_REWARD_MAX))
        today = {.begun = today.begun, .set = today.set + 1};
    call.Reward(reward.GetRewardString());
    ShowAttendance(call);
}

// Testers begin the day anew.
void CloseBoxes(Call& call)
{
    call.Me().attendance = {.begun = call.now.time};
    ShowAttendance(call);
}

// ---- Checking in

constexpr const char* DAILY_CHECK_IN = "1";

JsonNode RecordOf(const Player::CheckIn& days)
{
    return Record({{"start", days.first}, {"times", days.count}, {"last", days.latest}});
}

void ShowCheckIns(Call& call)
{
    call.AnswerInSet("attend_set", DAILY_CHECK_IN, RecordOf(call.Me().checkIn));
}

void CheckIn(Call& call)
{
    Require(call.Text("attend_type") == DAILY_CHECK_IN, "there is no such attendance");
    Player::CheckIn& days = call.Me().checkIn;
    const int64_t today = call.now.time / Moment::DAY; // The game reckons these days by UTC.
    // A second check-in on the same day changes nothing, but is answered all the same. Missed days
    // don't break the count: 5 days, a week's pause and another day make 6.
    if (days.latest < today)
    {
        days.first = days.count == 0 ? today : days.first;
        days.latest = today;
        ++days.count;
    }
    call.Answer("attend", RecordOf(days));
    ShowCheckIns(call);
}

const Handlers ATTENDANCE{
    {ATTENDANCE_REWARD, OpenBox},
    {ATTENDANCE_DEL_REWARD, CloseBoxes},
    {ATTEND, ShowCheckIns},
    {ATTEND_CHECKIN, CheckIn},
};
}

void ShowAttendance(Call& call)
{
    const Player::Attendance& today = call.Me().attendance;
    const std::string date = call.now.Local(today.begun).ToText("yyyy-MM-dd");
    call.Answer("attend_info", Record({{"attend_date", date},
                                       {"level", today.set},
                                       {"reward", today.opened},
                                       {"completed", IsOver(call, today) ? date : ""}}));
}

void BringNewDay(Call& call)
{
    if (call.now.IsToday(call.Me().attendance.begun))
        return;
    // BoxesOwed reads the old day, and runs before the assignment replaces it.
    call.Me().attendance = {.begun = call.now.time, .owed = BoxesOwed(call)};
    ShowAttendance(call);
}
}
