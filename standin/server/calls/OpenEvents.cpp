// The events that anybody may join: seven days of gifts, recommend points, and the stages of a celebrity.
// Their rewards are claimed level by level, and each turn of an event begins anew. Only the seven days go on
// where he was, so that who came late for all of them gets the last gift, too.
#include "server/statics/events/AttendRewardS2.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/shop/EItemType.h"
#include "standin/server/books/Calendar.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Prizes.h"
#include "standin/server/calls/Records.h"
#include "standin/server/calls/Rivals.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::EEventID;
using game::ServerStatics::AttendRewardS2;
using game::ServerStatics::EventReward;

int64_t& PointsOf(Player& player)
{
    return player.items[std::to_string(game::EItemType::EVENT_RECOMMEND_POINT)].count;
}

// The goods of each level, in the order in which they are claimed.
std::map<int64_t, std::string> GoodsOf(const Tables& tables, int eventId)
{
    constexpr int FIRST_GOODS_OF_POINTS = 10003;
    std::map<int64_t, std::string> goods;
    for (const AttendRewardS2& day : tables.Rows<AttendRewardS2>("attend_reward_s2"))
        if (day.attend_type == eventId)
            goods[day.attend_group] = day.card_item_ids;
    for (const EventReward& row : tables.Rows<EventReward>("event_reward"))
        if (row.event_id == eventId &&
            (eventId != EEventID::RECOMMEND_POINT_EVENT || row.id >= FIRST_GOODS_OF_POINTS))
            goods[row.grade] = row.reward_items1;
    return goods;
}

void BeginTurn(Call& call, const Calendar::Event& event, Player::EventClaims& claims)
{
    if (event.event_id == EEventID::RECOMMEND_POINT_EVENT)
        PointsOf(call.Me()) = 0;
    const auto goods = GoodsOf(call.tables, event.event_id);
    const bool goesOn =
        event.event_id == EEventID::EVENT_ATTEND && goods.upper_bound(claims.level) != goods.end();
    if (!goesOn)
        claims = {};
    claims.turn = event.start;
}

Player::EventClaims& ClaimsOf(Call& call, const Calendar::Event& event)
{
    Player::EventClaims& claims = call.Me().eventClaims[std::to_string(event.event_id)];
    if (claims.turn != event.start)
        BeginTurn(call, event, claims);
    claims.until = Calendar::PeriodOf(event).until;
    return claims;
}

// What has not been claimed yet reads as no text at all.
JsonNode RecordOf(const Player::EventClaims& claims)
{
    if (claims.level == 0)
        return Record({{"last_reward_level", ""}, {"last_rewarded", ""}});
    return Record({{"last_reward_level", claims.level}, {"last_rewarded", claims.latest / Moment::SECOND}});
}

// ---- Recommend points

int ClearsToday(Call& call)
{
    return call.now.IsToday(call.Me().latestClear) ? call.Me().clearsThatDay : 0;
}

// The first rows of the event say what clears earn: that of grade 1 the day's first, that of 10 all others.
int PointsOfClear(const Tables& tables, bool isFirst)
{
    for (const EventReward& row : tables.Rows<EventReward>("event_reward"))
        if (row.event_id == EEventID::RECOMMEND_POINT_EVENT && row.grade == (isFirst ? 1 : 10))
            return game::RewardData(row.reward_items1).reward_count;
    return 0;
}

// All who take part. The best of the made-up people clear six stages on each evening.
void ShowGroup(Call& call, const Calendar::Event& event)
{
    constexpr int64_t CLEARS_OF_BEST_RIVAL = 36;
    const auto entry = [&](const Player& player) -> std::optional<Rival>
    {
        const auto claims = player.eventClaims.find(std::to_string(event.event_id));
        if (claims == player.eventClaims.end() || claims->second.turn != event.start)
            return std::nullopt;
        Rival rival{player, 0, 0};
        rival.score = PointsOf(rival.player);
        return rival;
    };
    const Race race{.season = event.GetSeasonNumber(),
                    .period = Calendar::PeriodOf(event),
                    .mostScore = CLEARS_OF_BEST_RIVAL};
    const int pointsOfClear = PointsOfClear(call.tables, false);
    for (const Rival& rival : RivalsOf(call, race, entry))
        call.AnswerInSet(
            "o_stage_clear_rank_set", std::to_string(rival.player.id),
            Record({{"point", rival.player.IsMadeUp() ? rival.score * pointsOfClear : rival.score}}));
}

void ShowPoints(Call& call, const Calendar::Event& event)
{
    JsonNode record = RecordOf(ClaimsOf(call, event));
    record.Set("today_cleared", ClearsToday(call));
    record.Set("last_cleared", call.Me().latestClear / Moment::SECOND);
    call.Answer("o_stage_clear", std::move(record));
    ShowGoods(call);
}

// ---- All of them

void Show(Call& call, const Calendar::Event& event)
{
    switch (event.event_id)
    {
    case EEventID::RECOMMEND_POINT_EVENT:
        ShowPoints(call, event);
        break;
    case EEventID::EVENT_ATTEND:
        call.Answer("o_seven_attend", RecordOf(ClaimsOf(call, event)));
        break;
    case EEventID::TOVELA_STAGE:
        call.Answer("o_tovela_stage", RecordOf(ClaimsOf(call, event)));
        break;
    default:
        throw Refusal(Refusal::BAD_REQUEST, "nobody can join event " + std::to_string(event.event_id));
    }
}

Calendar::Event EventAsked(const Call& call)
{
    return Calendar::Get(call.tables, call.now, static_cast<int>(call.Number("event_id")));
}

void ShowEvent(Call& call)
{
    const Calendar::Event event = EventAsked(call);
    Show(call, event);
    if (event.event_id == EEventID::RECOMMEND_POINT_EVENT)
        ShowGroup(call, event);
}

// What he has reached stays his. The gifts of the seven days are for who comes on each.
bool HasEarned(Player& player, int eventId, int64_t level)
{
    return (eventId == EEventID::RECOMMEND_POINT_EVENT && PointsOf(player) >= level) ||
           (eventId == EEventID::TOVELA_STAGE && player.stage >= level);
}

bool HasReached(Call& call, const Calendar::Event& event, int64_t level)
{
    if (event.event_id != EEventID::EVENT_ATTEND)
        return HasEarned(call.Me(), event.event_id, level);
    const int64_t latest = ClaimsOf(call, event).latest; // The game tells these days apart by UTC.
    return Calendar::IsPlayed(event, call.now) && latest / Moment::DAY != call.now.time / Moment::DAY;
}

// What he reaches after its end is for the next turn. Until then one that is switched off may come back.
std::string MissedGifts(Call& call)
{
    constexpr int64_t ALL = INT32_MAX;
    Player& me = call.Me();
    std::vector<std::string> missed;
    for (auto& [id, claims] : me.eventClaims)
    {
        const int eventId = ParseNumber<int>(id).value_or(0);
        if (eventId == EEventID::EVENT_ATTEND || claims.level == ALL)
            continue;
        const auto event = Calendar::Find(call.tables, call.now, eventId);
        if (event ? event->start == claims.turn : call.now.time < claims.until)
            continue;
        for (const auto& [level, goods] : GoodsOf(call.tables, eventId))
            if (level > claims.level && HasEarned(me, eventId, level))
                missed.push_back(goods);
        claims.level = ALL;
    }
    return ListOf(missed);
}

const Prizes EARNED_GIFTS{MissedGifts};

void Claim(Call& call)
{
    const auto running = Calendar::Find(call.tables, call.now, static_cast<int>(call.Number("event_id")));
    Require(running.has_value(), "it is over, and the rest comes by mail", Refusal::ALREADY_RECEIVED);
    const Calendar::Event& event = *running;
    Player::EventClaims& claims = ClaimsOf(call, event);
    const int64_t level = call.Number("reward_level", 1);
    const auto goods = GoodsOf(call.tables, event.event_id);
    Require(level > claims.level, "he has had that", Refusal::ALREADY_RECEIVED);
    const auto next = goods.upper_bound(claims.level);
    Require(next != goods.end() && next->first == level, "that isn't the next reward");
    Require(HasReached(call, event, level), "he isn't there yet");
    claims.level = level;
    claims.latest = call.now.time;
    call.Reward(next->second);
    Show(call, event);
}

// ---- For testers

void Change(Call& call)
{
    const Calendar::Event event = EventAsked(call);
    const JsonNode change = call.Json("update_info");
    if (change.Has("last_rewarded"))
        ClaimsOf(call, event).latest = change["last_rewarded"].Long() * Moment::SECOND;
    Show(call, event);
}

void BeginAnew(Call& call)
{
    call.Me().eventClaims.erase(call.RequiredText("event_id"));
    ShowEvent(call);
}

const Handlers OPEN_EVENTS{
    {AOPEN, ShowEvent},
    {AOPEN_REWARD, Claim},
    {AOPEN_UPDATE, Change},
    {AOPEN_TEST_DELETE, BeginAnew},
};
}

void EarnPoints(Call& call)
{
    Player& me = call.Me();
    const bool isFirst = ClearsToday(call) == 0;
    me.clearsThatDay = ClearsToday(call) + 1;
    me.latestClear = call.now.time;
    const auto event = Calendar::Find(call.tables, call.now, EEventID::RECOMMEND_POINT_EVENT);
    if (!event || !Calendar::IsPlayed(*event, call.now) || me.stage < event->min_stage)
        return;
    ClaimsOf(call, *event);
    call.Reward(game::RewardData(game::ERewardType::ITEM, PointsOfClear(call.tables, isFirst),
                                 game::EItemType::EVENT_RECOMMEND_POINT)
                    .GetRewardString());
    ShowPoints(call, *event);
}
}
