/*
 * Runs the battle of one game on top of `_room`, which keeps the clocks and the rules. Play is
 * called once a tick and returns what all players are to hear; Act takes in what one person's game
 * reports in between. Actions on time and blocks change the room silently and show in the clocks
 * of later ticks, while an attack is told at once. `_league` holds each player's grade and score
 * by id, for the rows and the ranking. When IsOver turns true, Result gives the final order.
 */
#include "standin/rooms/Match.h"

#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/versus/WSBattleData.h"
#include "realtime/records/versus/WSBlitzGameFinish.h"
#include "realtime/records/versus/WSShoutUpdateUserStatus.h"
#include "standin/server/books/Moment.h"
#include "standin/server/books/Refusal.h"

using namespace platform;
using namespace game;

namespace standin
{
namespace
{
constexpr int TICKS_A_SECOND = 2;
constexpr int64_t MOST_TIME_AT_ONCE = 2 * Moment::MINUTE;
constexpr int MOST_BOMBS = 81;          // A board has no more cells.
constexpr int MOST_ATTACKS_A_TICK = 60; // A game sends at most one a frame.
constexpr int HIGHEST_BLOCK = 99;

MsgMap Row(const WSBlitzGameData::UserData& user, const Match::InLeague& league)
{
    return Payload({{"id", user.id},
                    {"grade", league.grade},
                    {"score", league.score},
                    {"until_tm", user.until_tm},
                    {"state", EnumName(user.state)},
                    {"state_tm", user.state_tm}});
}

Match::Message Told(const BlitzRoom::Attack& attack)
{
    return {ENetEvent::battle, Payload({{"type", WSBattleData::BATTLE_TYPE_ATTACK},
                                        {"user_id", attack.from},
                                        {"target", attack.target},
                                        {"value", attack.blockType},
                                        {"count", attack.count}})};
}

// Who was knocked out, and who had a share in it.
MsgMap KnockOuts(const std::vector<const BlitzBot*>& players)
{
    // For one player A, who lost 3000 to B, this gives the targets ["A"] and the damages [["A",
    // {"B": 3000}]]. Both lists have the same order.
    MsgList ids;
    MsgList damages;
    for (const BlitzBot* player : players)
    {
        MsgMap dealt;
        for (const auto& [attacker, damage] : player->DealingData)
            dealt.Set(attacker, damage);
        ids.emplace_back(player->UserId);
        damages.emplace_back(MsgList{player->UserId, std::move(dealt)});
    }
    return Payload({{"finish_target", std::move(ids)}, {"damages", std::move(damages)}});
}
}

// The league score picks the rule by which bots choose their targets, the same one for the whole
// match.
Match::Match(const MatchValues& values, Generator& random, std::vector<Player> players, int64_t leagueScore,
             int64_t now)
    : _room(
          values, random,
          values.RoyalBotTargetingRule(values.RoyalBotTargetingLevelCondition(static_cast<int>(leagueScore))))
{
    for (Player& player : players)
    {
        // The league is stored first, because the next line moves the clock away and its id with
        // it.
        _league[player.clock.UserId] = player.league;
        _room.Add(std::move(player.clock));
    }
    // The room starts only when all players are in it.
    _room.Start(now);
}

// The game reads name and body of no shout, but drops one that lacks them.
Match::Message Match::Shout(std::string_view type, int64_t now, MsgMap more)
{
    MsgMap payload = Payload({{"m_type", type}, {"name", "room"}, {"body", type}, {"tm", now}});
    for (auto& [key, value] : more)
        payload.Set(key, std::move(value));
    return {ENetEvent::shout, std::move(payload)};
}

// The rules go by seconds; in between the players only hear how the clocks stand.
Match::Messages Match::Play(int64_t now)
{
    // The limit on attacks counts from one tick to the next.
    _attacks.clear();
    Messages messages;
    BlitzRoom::Tick tick;
    // With two ticks a second, the rules run at `_tick` 0, 2, 4, and at 1, 3, 5 the clocks are
    // only told. The counter is raised here already, so the first message carries tick 1.
    if (_tick++ % TICKS_A_SECOND == 0)
    {
        // Asked before the room plays, so the end is noticed one round of rules after it came
        // about. If the last knock-out falls at `_tick` 4, it is told then, and the match is over
        // at 6.
        _isOver = _room.IsOver();
        tick = _room.Play(now);
    }
    else
    {
        tick.users = _room.Tell(now);
    }

    // Attacks go out before the knock-outs, and the clocks come last.
    for (const BlitzRoom::Attack& attack : tick.attacks)
        messages.push_back(Told(attack));
    if (!tick.knockedOut.empty())
        messages.push_back(Shout(WSShoutUpdateUserStatus::TYPE_NAME, now, KnockOuts(tick.knockedOut)));
    MsgList users;
    // Each player of the room got his league entry in the constructor, so `at` finds it.
    for (const auto& user : tick.users)
        users.emplace_back(Row(*user, _league.at(user->id)));
    messages.push_back(Shout(WSBlitzGameData::TYPE_MESSAGE_RUNNING, now,
                             Payload({{"tick", _tick}, {"users", std::move(users)}})));
    return messages;
}

Match::Messages Match::Act(const std::string& id, const MsgMap& payload, int64_t now)
{
    using namespace PacketMessageExtension;
    const std::string type = GetString(payload, "type");
    // Attacks branch off before the check of `value`, which for them is a block type and may be
    // negative.
    if (type == WSBattleData::BATTLE_TYPE_ATTACK)
        return Attack({.from = id,
                       .target = GetString(payload, "target"),
                       .blockType = GetInt(payload, "value"),
                       .count = GetInt(payload, "count")},
                      now);

    const int64_t value = GetLong(payload, "value");
    // Gains and losses both come as positive amounts; the type of the action says which it is. The
    // upper bound also keeps the cast to int below exact.
    Require(value >= 0 && value <= MOST_TIME_AT_ONCE, "so much can't be won or lost at once");
    if (type == WSBattleData::BATTLE_TYPE_ADD_BLOCK)
        _room.CreateSpecialBlock(id, static_cast<int>(value));
    else if (type == WSBattleData::BATTLE_TYPE_ATTACK_POINT)
        _room.AddTime(id, value);
    else if (type == WSBattleData::BATTLE_TYPE_BOMB_EXPLOSION)
        _room.ExplodeBomb(id, GetString(payload, "from_user"), value);
    else
        throw Refusal(Refusal::BAD_REQUEST, "a game has no action " + type);
    return {};
}

// The game of a person lets the bombs fall on his board, and reports what they cost him.
Match::Messages Match::Attack(const BlitzRoom::Attack& attack, int64_t now)
{
    const BlitzBot* target = _room.Find(attack.target);
    // An unknown target and an attack on oneself are both refused.
    Require(target && attack.target != attack.from, "he attacks nobody");
    // The type may run from -99 to 99, and the count from 1 to 81.
    Require(attack.blockType >= -HIGHEST_BLOCK && attack.blockType <= HIGHEST_BLOCK && attack.count >= 1 &&
                attack.count <= MOST_BOMBS,
            "there is no such attack");
    // The 60th attack since the last tick still passes and the 61st is refused. Attacks refused
    // further up aren't counted.
    Require(++_attacks[attack.from] <= MOST_ATTACKS_A_TICK, "nobody attacks so often");
    // Such an attack is dropped without a refusal, since the sender couldn't have known yet.
    if (target->IsOut || _room.Find(attack.from)->IsOut) // The attack has crossed with the news.
        return {};
    // Only a bot's clock is changed here. A person's stays as it is until his own game reports the
    // explosion through Act.
    if (!target->IsPerson)
        _room.AttackBot(attack.from, attack.target, attack.blockType, attack.count, now);
    // Sent for bots and people alike, so that everybody sees the attack.
    return {Told(attack)};
}

Match::Message Match::Result(int64_t now) const
{
    MsgList ranked;
    int place = 0;
    // The room gives the order and the places are counted from 1, so two players never share a
    // rank.
    for (const BlitzBot* player : _room.Ranking())
        ranked.emplace_back(Payload({{"uid", player->UserId},
                                     {"grade", _league.at(player->UserId).grade},
                                     {"until_tm", player->EndTm},
                                     {"rank", ++place}}));
    return Shout(WSBlitzGameFinish::MESSAGE_TYPE_FINISH_GAME, now, Payload({{"ranked", std::move(ranked)}}));
}
}
