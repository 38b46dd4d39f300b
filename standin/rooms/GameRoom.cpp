/*
 * Runs one game from the waiting room to the ranking as a chain of phases. Advance does the work
 * of the present phase, and Enter changes it and resets the clock that IsNextStep reads. A quick
 * game seats bots as their times come and then counts down, while a friendly one waits for its
 * owner. Members' messages come in through HearMember. From Start on `_match` holds the battle,
 * and its messages go out to all through Tell; before that it is empty, so its users depend on the
 * phase or test it first.
 */
#include "standin/rooms/GameRoom.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/guild/WSShoutFriendlyStatusUpdate.h"
#include "realtime/records/versus/WSBattleData.h"
#include "realtime/records/versus/WSBlitzGameFinish.h"
#include "realtime/records/versus/WSBlitzLoadingData.h"
#include "realtime/records/versus/WSBlitzReadyData.h"
#include "standin/rooms/Rooms.h"
#include "versus/league/RoyalTalent.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/match/rules/BlitzConfig.h"

#include <algorithm>

using namespace platform;
using namespace game;
using namespace game::PacketMessageExtension;

namespace standin
{
namespace
{
constexpr int FIRST_BOT_COMES_AFTER = 3 * Moment::SECOND; // Until then, people can take the seats.
constexpr int LAST_BOT_COMES_AFTER = 9 * Moment::SECOND;
constexpr int COUNTDOWN_SECONDS = 5;
constexpr int LAST_SECOND_TO_JOIN = 2;
constexpr int64_t LONGEST_LOADING = 15 * Moment::SECOND;
// After three seconds a game takes its connection for lost.
constexpr int64_t LONGEST_PAUSE = 2 * Moment::SECOND;
constexpr size_t LONGEST_EMOJI = 64;
constexpr int ROWS_BETWEEN_PROFILES = 7;

// The milliseconds that a player's talent adds to each of his bombs, and in a quick match his boost.
int64_t BombBonus(const Player& player, bool isQuick)
{
    constexpr auto TALENT = RoyalTalent::ETalentType::IncreaseBombDamage;
    float seconds = 0;
    if (const auto mine = player.talents.find(std::to_string(static_cast<int>(TALENT)));
        mine != player.talents.end())
        seconds = RoyalTalent::ValueAt(TALENT, mine->second);
    // The boost counts in quick games alone; in a friendly one only the talent is left.
    const auto held = player.flags.find(std::string(RoyalBoostController::KEY_CURRENT_ROYAL_BOOST));
    const auto boost = isQuick && held != player.flags.end()
                           ? RoyalBoostController::GetBoostData(QelExtensionMethod::ToInt(held->second))
                           : std::nullopt;
    if (boost && boost->type == RoyalBoost::EBoostType::IncreaseBombDamage)
        seconds += boost->value;
    // Talent and boost are summed in seconds and rounded once, at the end: 0.5 and 0.25 give 750.
    return std::lround(seconds * Moment::SECOND);
}
}

GameRoom::GameRoom(Rooms& allRooms, std::string topicName, std::optional<Friendly> friendly)
    : Topic(allRooms, std::move(topicName)), _friendly(friendly), _phaseBegan(openedAt)
{
    // The count starts at 1, so one seat is left for the person for whom the room was opened. A
    // friendly game gets no arrivals at all.
    for (int bot = 1; !_friendly && bot < BlitzConfig::MAX_PLAYER; ++bot)
        _arrivals.push_back(openedAt + rooms.random.Range(FIRST_BOT_COMES_AFTER, LAST_BOT_COMES_AFTER));
    // Latest first, so the next bot to come is at the back and can be popped cheaply.
    std::ranges::sort(_arrivals, std::greater());
}

void GameRoom::Advance()
{
    switch (_phase)
    {
    case Phase::WAITING:
        SeatBots();
        break;
    case Phase::COUNTDOWN:
        CountDown();
        break;
    case Phase::LOADING:
        // Whoever is still loading after the longest wait no longer holds up the others.
        if (_loading.empty() || Now() >= _phaseBegan + LONGEST_LOADING)
            Start();
        break;
    case Phase::RUNNING:
        Play();
        break;
    case Phase::OVER:
        return;
    }
    // An empty change of presence is sent when nothing else was told for a while, only to keep the
    // connections alive.
    if (Now() >= toldAt + LONGEST_PAUSE)
        TellAll(ENetEvent::presence_diff, Payload({{"joins", MsgMap()}, {"leaves", MsgMap()}}));
}

void GameRoom::Enter(Phase phase)
{
    // The next step is due at once, so a phase does its first step on the next Advance and not an
    // interval later.
    _phase = phase;
    _phaseBegan = _nextStep = Now();
}

bool GameRoom::IsNextStep(int64_t interval)
{
    if (Now() < _nextStep)
        return false;
    // Steps keep their beat when called a little late, but missed ones aren't made up for in a
    // burst. With an interval of 1000 and a step due at 5000, a call at 5040 sets the next to
    // 6000, and a call at 7200 sets it to 7200.
    _nextStep = std::max(_nextStep + interval, Now());
    return true;
}

// ---- Who is there

bool GameRoom::TakesPlayers() const
{
    // `_secondsLeft` is already lowered when a number has been told. After "3" it is 2 and people
    // may still come in; after "2" it is 1 and the door is shut.
    const bool isBeforeStart =
        _phase == Phase::WAITING || (_phase == Phase::COUNTDOWN && _secondsLeft >= LAST_SECOND_TO_JOIN);
    // A full room still has a place as long as one of its seats is a bot's.
    return !_friendly && isBeforeStart && (!IsFull() || !_bots.empty());
}

bool GameRoom::IsFull() const
{
    return Members().size() >= BlitzConfig::MAX_PLAYER;
}

void GameRoom::Admit(const Player& player)
{
    if (_friendly)
        Require(player.guild == _friendly->guild && _phase == Phase::WAITING && !IsFull(),
                "he can't join this friendly game");
    else
        Require(TakesPlayers(), "the game has begun");
    // Only a quick game gets here when full, and TakesPlayers has then made sure that there is a
    // bot to remove.
    if (IsFull()) // A person goes before a bot.
    {
        // The member is found by the bot's id, so the bot may leave `_bots` only afterwards.
        Remove(std::ranges::find(Members(), _bots.back().UserId, &Member::id));
        _bots.pop_back();
    }
    _leagueScore = std::max(_leagueScore, player.leagueScore);
    // Taken on entry, so a boost or talent that changes later has no effect on this game.
    _bombBonuses[std::to_string(player.id)] = BombBonus(player, !_friendly);
}

void GameRoom::Greet(Visitor& visitor)
{
    TellGuild();
}

void GameRoom::PartFrom(const Member& member)
{
    // The count finds other connections of the same player, which relies on this one being out of
    // the list already.
    if (!member.visitor || std::ranges::count(Members(), member.id, &Member::id) > 0)
        return; // He is a bot, or has another connection.
    if (_match)
        _match->Leave(member.id);
    // Otherwise the others would wait for him until the longest loading time is over.
    std::erase(_loading, member.id);
    // Without its owner nobody could start a friendly game, so it is called off. When another
    // member leaves, the guild only hears the new count.
    if (_friendly && _phase == Phase::WAITING && member.id == std::to_string(_friendly->owner))
        Cancel();
    else if (_phase == Phase::WAITING)
        TellGuild();
}

void GameRoom::SeatBots()
{
    // The slot follows from the arrivals still left, this one included: the first bot gets 0, the
    // next 1. An arrival that finds the room full is used up all the same, so slots don't repeat.
    for (; !_arrivals.empty() && _arrivals.back() <= Now(); _arrivals.pop_back())
        if (!IsFull())
            SeatBot(BlitzConfig::MAX_PLAYER - 1 - static_cast<int>(_arrivals.size()));
    // The countdown waits until the last arrival time has passed, even if people have filled the
    // room before.
    if (_arrivals.empty() && !_friendly)
        BeginCountdown();
}

// Bots are as strong as his points deserve, not as a grade that he still holds. The game takes a bot's name
// and portrait from the table `ai_profile` by the time of its coming. These times are some rows apart, so
// that no two bots of a room are alike.
void GameRoom::SeatBot(int slot)
{
    const int level = BlitzBot::DrawLevel(rooms.books.GradeAt(_leagueScore), rooms.random);
    const BlitzBot& bot = _bots.emplace_back(BlitzBot::Make(slot, level, Now(), rooms.random));
    // With seven rows between them, slots 0, 1 and 2 come at `openedAt` plus 0, 7 and 14.
    Add({.id = bot.UserId,
         .name = bot.UserId,
         .grade = MatchValues::RoyalAILevelToGrade(bot.Level),
         .since = openedAt + slot * ROWS_BETWEEN_PROFILES});
}

// ---- What players say

void GameRoom::HearMember(const Member& member, ENetEvent event, const MsgMap& payload)
{
    switch (event)
    {
    case ENetEvent::chat:
        return ShowEmoji(member, GetString(payload, "chat_value"));
    case ENetEvent::set_game_status:
        return StartFor(member);
    case ENetEvent::user_status:
        return FinishLoading(member.id);
    case ENetEvent::battle:
        Require(_phase == Phase::RUNNING, "no game is running");
        // A message without a user id counts as the sender's own.
        Require(GetString(payload, "user_id", member.id) == member.id, "he acts in another one's name");
        return Tell(_match->Act(member.id, payload, Now()));
    default:
        throw Refusal(Refusal::BAD_REQUEST, "a game has no such thing");
    }
}

void GameRoom::ShowEmoji(const Member& member, const std::string& emoji)
{
    // The limit is in bytes, and one emoji can take many.
    Require(!emoji.empty() && emoji.size() <= LONGEST_EMOJI, "there is no such emoji");
    TellAll(ENetEvent::chat, Payload({{"type", WSBattleData::BATTLE_TYPE_EMOJI},
                                      {"user_id", member.id},
                                      {"name", member.name},
                                      {"chat_value", emoji}}));
}

void GameRoom::StartFor(const Member& member)
{
    Require(_friendly && member.id == std::to_string(_friendly->owner), "the game isn't his to start");
    // The owner alone is no game: somebody else must have come.
    Require(_phase == Phase::WAITING && Members().size() > 1, "the game can't start now");
    BeginCountdown();
}

// ---- Towards the game

void GameRoom::BeginCountdown()
{
    // The phase has to change first, because TellGuild reads the status from it.
    Enter(Phase::COUNTDOWN);
    _secondsLeft = COUNTDOWN_SECONDS;
    TellGuild();
}

void GameRoom::CountDown()
{
    if (!IsNextStep(Moment::SECOND))
        return;
    // The numbers 5 to 1 are told a second apart, the 5 at once. Loading begins a second after the
    // 1, so the whole takes five seconds.
    if (_secondsLeft == 0)
        return Load();
    Tell({Match::Shout(WSBlitzReadyData::MESSAGE_TYPE_READY_GAME, Now(),
                       Payload({{"left_tm", _secondsLeft}}))});
    --_secondsLeft;
}

void GameRoom::Load()
{
    // Bots have no visitor and load nothing. A player with two connections is listed once, as he
    // reports by his id.
    for (const Member& member : Members())
        if (member.visitor && std::ranges::count(_loading, member.id) == 0)
            _loading.push_back(member.id);
    // People may have left during the countdown. A quick game goes on with its bots, but a
    // friendly one needs two people.
    if (_friendly && _loading.size() <= 1)
        return Cancel();
    Enter(Phase::LOADING);
    TellLoading(WSBlitzLoadingData::LOADING_TYPE_START);
}

void GameRoom::FinishLoading(const std::string& id)
{
    // Only the first report changes the list, so repeated ones aren't told to the room.
    if (std::erase(_loading, id) > 0)
        TellLoading(WSBlitzLoadingData::LOADING_TYPE_USER_LOADING);
}

void GameRoom::TellLoading(std::string_view type)
{
    Tell(
        {Match::Shout(type, Now(), Payload({{"loading_users", MsgList(_loading.begin(), _loading.end())}}))});
}

// On a ranking before the start, the game says that the match was called off.
void GameRoom::Cancel()
{
    Enter(Phase::OVER);
    Tell({Match::Shout(WSBlitzGameFinish::MESSAGE_TYPE_FINISH_GAME, Now())});
    TellGuild();
}

void GameRoom::InviteGuild(int64_t guild)
{
    // A game that has left the waiting phase can't be joined by the guild any more, so it isn't
    // offered again.
    if (_friendly && _friendly->guild == guild && _phase == Phase::WAITING)
        TellGuild();
}

// The line in the guild's chat by which its members come in. It goes when the game starts.
void GameRoom::TellGuild()
{
    if (!_friendly)
        return;
    // Any phase but WAITING is told as STARTING, so a game that was called off closes its line in
    // the same way as one that begins.
    rooms.TellGuild(_friendly->guild, ENetEvent::new_game_status,
                    Payload({{"m_type", WSShoutFriendlyStatusUpdate::TYPE_NAME},
                             {"status", _phase == Phase::WAITING ? "WAITING" : "STARTING"},
                             {"user_count", Members().size()},
                             {"game_id", name},
                             {"owner", std::to_string(_friendly->owner)},
                             {"tm", openedAt}}));
}

// ---- The game

void GameRoom::Start()
{
    std::vector<Match::Player> players;
    for (const Member& member : Members())
    {
        // A member who isn't among the bots is a person and gets a fresh clock. A bot keeps the
        // one made when it was seated.
        const auto bot = std::ranges::find(_bots, member.id, &BlitzBot::UserId);
        Match::Player& player = players.emplace_back(bot == _bots.end() ? BlitzBot() : *bot,
                                                     Match::InLeague{member.grade, member.score});
        player.clock.UserId = member.id;
        player.clock.IsPerson = bot == _bots.end();
        // Bots have no entry, so the lookup adds one of 0 for them.
        player.clock.BombBonus = _bombBonuses[member.id];
        player.clock.SetLevel(player.clock.Level, Now(), rooms.random); // Its first attack counts from here.
    }
    // The match must be there before the phase is RUNNING, since HearMember and Play use it
    // without a further test.
    _match.emplace(rooms.values, rooms.random, std::move(players), _leagueScore, Now());
    Enter(Phase::RUNNING);
    Tell({Match::Shout(WSBlitzGameData::TYPE_MESSAGE_START, Now())});
}

void GameRoom::Play()
{
    if (!IsNextStep(Match::TICK))
        return;
    // The messages of the last tick go out before the ranking does.
    Tell(_match->Play(Now()));
    if (!_match->IsOver())
        return;
    Enter(Phase::OVER);
    Tell({_match->Result(Now())});
}

void GameRoom::Tell(Match::Messages messages)
{
    for (Match::Message& message : messages)
        TellAll(message.event, std::move(message.payload));
}
}
