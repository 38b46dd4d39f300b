// The room's life, and what the player and his lessons do in it.
#include "versus/match/offline/OfflineSocket.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/time/Timers.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/Bonuses.h"
#include "versus/match/PlayersOwn.h"

#include <ranges>

namespace game
{
using platform::Random;
using platform::Routine;

namespace
{
constexpr int64_t A_SECOND = 1000;

// There is a name more than bots, for the one whose name the player bears.
std::string BotName(const std::string& key)
{
    // Make numbers portraits from slot + 1, so the 19 bots of TOTAL_BOT_NUMBER use the keys 01 to
    // 19 and key 20 is left for this case.
    const std::string name = ProjectExtensions::Locale(key);
    return name == PlayersOwnName() ? ProjectExtensions::Locale("profile_bot_20") : name;
}
}

// ---- Its life

OfflineSocket::~OfflineSocket()
{
    Leave();
}

// Also run by the destructor, so it may come twice, or before StartClock has made a timer. Report
// keeps its own copy of the link and looks at ended after each message, which is how it learns
// that the room has gone meanwhile.
void OfflineSocket::Leave()
{
    if (_timer)
        _timer->ended = true;
    _joiner.Stop();
    WebsocketClient::Instance().ClearOnlineId(_topic);
}

// End times of 0 mean that no clock runs yet. TickPlay sets them all through BlitzRoom::Start once
// loading is over.
void OfflineSocket::Initialize(int leagueGrade, int botCount)
{
    Open(PlayersOwnLeagueScore(), 0);
    AddBots(0, botCount, leagueGrade, 0);
    state = EGameState::CREATE;
    StartClock();
}

void OfflineSocket::InitWithPlayer(const std::vector<WSBlitzGameData::UserDataPtr>& users, int botCount)
{
    const BlitzManager& match = BlitzManager::Instance();
    // Moves the room's clock onto the server's before anything reads it, since the users' end
    // times are in server time. With the server at 10000 and Now() at 9400, _madeAt grows by 600
    // and Now() gives 10000.
    if (match.CurrentServerTm() > 0)
        _madeAt += match.CurrentServerTm() - Now();
    const int64_t now = Now();
    const auto mine = std::ranges::find_if(users, [](const auto& user) { return user->IsMe(); });
    const bool isKnown = mine != users.end();
    const int grade = isKnown ? (*mine)->grade : 0;
    // Without a record of his own, he gets the score of his profile and a full 60 seconds.
    Open(isKnown ? (*mine)->score : PlayersOwnLeagueScore(),
         isKnown ? (*mine)->until_tm : now + BlitzConfig::ROYAL_MAX_TIME * A_SECOND);

    for (const WSBlitzGameData::UserDataPtr& user : users)
    {
        if (!user->IsMe() && std::ssize(_bots) < botCount)
            AddInPlaceOf(*user, grade);
    }
    // The number of bots made from real users is also the first slot for strangers. With 12 known
    // and a botCount of 19, strangers take slots 12 to 18, and only those seven are announced
    // below.
    const auto known = std::ssize(_bots);
    // Strangers would take his place from who is out already.
    if (_me->CalculateUserState(now) == BlitzBot::EState::playing)
        AddBots(static_cast<int>(known), botCount, grade, now + BlitzConfig::ROYAL_MAX_TIME * A_SECOND);
    for (const BlitzBot* stranger : _bots | std::views::drop(known))
        Join(*stranger);
    // Continue keeps the clocks that were just set, where Start would give everyone a new one. It
    // also notes who is out already, so that they are not reported again.
    _room->Continue(match.BlitzStartTimestamp(), now);
    // The state has to be set before StartClock, which ticks at once and acts by it.
    state = EGameState::COUNTDOWN;
    StartClock();
}

// Has to come before any bot is added, because it makes the room. The room holds each player by
// pointer, so _me and the entries of _bots stay valid while more players join.
void OfflineSocket::Open(int leagueScore, int64_t endTm)
{
    const BlitzStatic& values = BlitzStatic::Instance();
    const int level = values.RoyalBotTargetingLevelCondition(leagueScore);
    _room = std::make_unique<BlitzRoom>(values, Random::Current(), values.RoyalBotTargetingRule(level));
    const auto profile = ServerModel::Instance().adventure_user_profile();
    BlitzBot me;
    me.UserId = PlayersOwnId();
    me.Name = PlayersOwnName();
    me.ImageUrl = profile ? profile->img_url() : "";
    me.EndTm = endTm;
    me.IsPerson = true;
    // The bonuses are in seconds, the room counts milliseconds: 0.5 from talent and 0.25 from
    // boost give 750.
    me.BombBonus = std::lround(
        (TalentBonus(ETalentType::IncreaseBombDamage) + BoostBonus(EBoostType::IncreaseBombDamage)) *
        A_SECOND);
    _me = &_room->Add(std::move(me));
}

BlitzBot& OfflineSocket::AddBot(BlitzBot bot)
{
    // Names from Make begin with the prefix and are looked up; the name of a real user is left as
    // it is.
    if (bot.Name.starts_with(BlitzConfig::BOT_PROFILE_PREFIX)) // It is a key of the texts.
        bot.Name = BotName(bot.Name);
    return *_bots.emplace_back(&_room->Add(std::move(bot)));
}

void OfflineSocket::AddBots(int firstSlot, int endSlot, int leagueGrade, int64_t endTm)
{
    for (int slot = firstSlot; slot < endSlot; ++slot)
    {
        BlitzBot bot = BlitzBot::Make(slot, BlitzBot::DrawLevel(leagueGrade, Random::Current()), Now(),
                                      Random::Current());
        bot.EndTm = endTm;
        AddBot(std::move(bot));
    }
}

// The player's grade serves directly as the bot's level, without a draw. If no profile is found,
// the bot keeps the default name and an empty image.
void OfflineSocket::AddInPlaceOf(const WSBlitzGameData::UserData& user, int leagueGrade)
{
    BlitzBot bot;
    bot.UserId = user.id;
    bot.EndTm = user.until_tm;
    if (const ProfileData* profile = BlitzManager::Instance().TryGetProfileData(user.id))
    {
        bot.Name = profile->Name;
        bot.ImageUrl = profile->ImageUrl;
    }
    bot.SetLevel(leagueGrade, Now(), Random::Current());
    AddBot(std::move(bot));
}

void OfflineSocket::StartClock()
{
    // The callback holds a bare this, so Leave must end the link before the room is destroyed. The
    // extra Tick sets _serverTm at once instead of a second later.
    _timer = std::make_shared<platform::Subscription::Link>();
    platform::Timers::Every(1, _timer, [this] { Tick(); });
    Tick();
}

// ---- Bots join

void OfflineSocket::Join(const BlitzBot& player)
{
    WSPresenceUserData member;
    member.user_id = player.UserId;
    member.user_name = player.Name;
    member.user_img = player.ImageUrl;
    member.user_grade = MatchValues::RoyalAILevelToGrade(player.Level);
    member.presence_type = WSPresenceUserData::EType::Join;
    WebsocketClient::Instance().AddOnlineId(_topic, player.UserId);
    BlitzManager::Instance().OnJoin(_topic, member);
}

void OfflineSocket::JoinMe()
{
    Join(*_me);
}

void OfflineSocket::OffLineTutoBotJoin(int count)
{
    // A count above the number of bots announces just those there are.
    for (int i = 0; i < std::min<int>(count, std::ssize(_bots)); ++i)
        Join(*_bots[i]);
}

void OfflineSocket::JoinRoyalTuto()
{
    OffLineTutoBotJoin(static_cast<int>(_bots.size()));
}

void OfflineSocket::TutoJoinothers(int firstIndex)
{
    // An earlier routine is stopped first, or both would announce the same bots.
    _joiner.Stop();
    _joiner = BlitzManager::Instance().StartRoutine(Co_JoinBot(firstIndex));
}

// Each bot is followed by a random wait. With 19 bots it is at most about 0.74 seconds, so all
// waits together stay within 14. READY at the end lets Tick begin its count towards loading.
Routine OfflineSocket::Co_JoinBot(int firstIndex)
{
    constexpr float SHORTEST_WAIT = 0.1f;
    constexpr float SECONDS_FOR_ALL = 14;
    co_await platform::Seconds(1);
    for (int i = firstIndex; i < std::ssize(_bots); ++i)
    {
        // Looked at before each bot, so nobody joins while the room is paused.
        while (state == EGameState::PAUSE)
            co_await platform::NextFrame();
        Join(*_bots[i]);
        co_await platform::Seconds(
            Random::Range(SHORTEST_WAIT, SECONDS_FOR_ALL / static_cast<float>(_bots.size())));
    }
    state = EGameState::READY;
}

void OfflineSocket::StartOfflineRoyalTest()
{
    constexpr int LEAST_THERE = 5;
    constexpr int MOST_THERE = 14;
    // A second call does nothing, so the room is filled only once.
    if (std::exchange(_hasWaitingRoom, true))
        return;
    // The upper bound of Range is excluded, hence the + 1: 5 to 14 bots are there at once. The
    // same number is the index from which the others follow, so none is skipped or announced
    // twice.
    const int there = Random::Range(LEAST_THERE, MOST_THERE + 1);
    OffLineTutoBotJoin(there);
    TutoJoinothers(there);
}

// ---- How far it is

void OfflineSocket::Pause()
{
    // A repeated Pause must not save PAUSE itself, or Resume could never leave it.
    if (state != EGameState::PAUSE)
        _stateBeforePause = std::exchange(state, EGameState::PAUSE);
}

void OfflineSocket::Resume()
{
    if (state == EGameState::PAUSE)
        state = _stateBeforePause;
}

// Now() runs on while the game is away, so all clocks are moved by the time lost. Focus lost at
// 100000 and regained at 130000 puts each running end 30000 later. Clearing _focusLostAt keeps a
// second gain of focus from adding it again.
void OfflineSocket::PauseGameState(bool hasFocus)
{
    const int64_t now = Now();
    if (!hasFocus)
        _focusLostAt = now;
    else if (_focusLostAt > 0)
        _room->ShiftClocks(now - std::exchange(_focusLostAt, 0));
}

void OfflineSocket::OnLoadingComplete()
{
    state = EGameState::COUNTDOWN;
    BlitzManager::Instance().ChangeGameState(EGameState::COUNTDOWN);
}

// Each call sets both limits, so holding one side frees the other, and None frees both. HoldClocks
// fills up the clocks at each tick.
void OfflineSocket::SetTimeStop(ETimeStopType whose, int seconds)
{
    const bool holdsMe = whose == ETimeStopType::Me || whose == ETimeStopType::Both;
    const bool holdsBots = whose == ETimeStopType::Enemy || whose == ETimeStopType::Both;
    _leastSecondsOfMe = holdsMe ? seconds : 0;
    _leastSecondsOfBots = holdsBots ? seconds : 0;
}

// ---- What the player does

void OfflineSocket::OnEmoji(const std::string& emojiName)
{
    WSBattleData emoji(WSBattleData::BATTLE_TYPE_EMOJI, _me->UserId);
    BlitzManager::Instance().OnBattle(_topic, emoji.SetChatValue(emojiName));
}

void OfflineSocket::OnAttack(const std::string& targetId, int blockType, int)
{
    // The count of the caller is ignored: each call queues one bomb, stamped with the time of the
    // last tick.
    _room->AttackBot(_me->UserId, targetId, blockType, 1, _serverTm);
}

void OfflineSocket::OnCreateSpecialBlock(int blockType)
{
    _room->CreateSpecialBlock(_me->UserId, blockType);
}

void OfflineSocket::OnAddTime(int64_t milliseconds)
{
    _room->AddTime(_me->UserId, milliseconds);
}

void OfflineSocket::OnExplodeBomb(const std::string&, int64_t milliseconds)
{
    _room->ExplodeBomb(_me->UserId, {}, milliseconds);
}

// ---- What lessons bring about

void OfflineSocket::TutorialAttacked()
{
    constexpr int BLOCK_TYPE = 3;
    if (!_bots.empty())
        TakeAttack({.from = _bots.front()->UserId, .target = _me->UserId, .blockType = BLOCK_TYPE});
}

// Only the clock is set back here. A tick then finds him finished and marks him as out, and the
// next one reports the knock-out. Unknown ids and the player himself are ignored.
void OfflineSocket::ForceKo(const std::string& userId)
{
    BlitzBot* bot = _room->Find(userId);
    if (!bot || bot == _me)
        return;
    if (RoomNews* news = BlitzManager::Instance().News())
        news->Kill.Send({.TargetId = userId, .ContributionRank = 1});
    BlitzManager::Instance().AddKillContributeTarget(userId);
    bot->ForceKo(Now());
}

void OfflineSocket::EndGame()
{
    for (BlitzBot* bot : _bots)
        bot->ForceKo(Now());
}
}
