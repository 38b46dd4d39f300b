// What the room tells all of its members, from the countdown to the last of its ticks.
#include "analytics/AnalyticsHelper.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/TutorialPort.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "shell/ports/SceneSwitchPort.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/Bonuses.h"
#include "versus/match/PlayersOwn.h"
#include "versus/match/board/BlitzController.h"
#include "versus/match/rules/RemainFive.h"
#include "versus/ports/BarsPort.h"
#include "versus/ports/MatchScreensPort.h"

#include <algorithm>

namespace game
{
using platform::JsonNode;

void BlitzManager::OnShout(const std::string& topic, const WSShout& shout)
{
    // The type of the record held in the shout picks the overload of Hear, so each kind of record
    // needs one. Shouts on a topic that doesn't match are dropped.
    if (CheckTopic(topic))
        std::visit([this](const auto& record) { Hear(record); }, shout);
}

void BlitzManager::TakeTime(int64_t serverTime)
{
    // A message without a time leaves the last known one standing.
    if (serverTime > 0)
        _match.currentServerTm = serverTime;
}

// ---- Before the game

void BlitzManager::Hear(const WSBlitzReadyData& ready)
{
    TakeTime(ready.tm);
    // States only move forward here: a late ready message doesn't pull a match that is loading
    // back to READY.
    if (_match.state <= EGameState::CREATE)
        _match.state = EGameState::READY;
    CountDown(ready.left_tm);
}

void BlitzManager::Hear(const WSBlitzLoadingData& loading)
{
    TakeTime(loading.tm);
    if (loading.m_type != WSBlitzLoadingData::LOADING_TYPE_START)
        return;
    if (_match.state == EGameState::CREATE || _match.state == EGameState::READY)
        _match.state = EGameState::LOADING;
    // Loading starts the game by itself, even if the countdown never got to 0.
    CountDown(0);
}

void BlitzManager::CountDown(int64_t seconds)
{
    // Rooms may repeat a number, and the screen hears of it only when it changes.
    if (_match.secondsToStart == seconds)
        return;
    _match.secondsToStart = seconds;
    MatchScreensPort::Current().ShowSecondsLeft(seconds);
    // The flag lets the game open once only. After 3, 2, 1, 0 a second 0 already ends at the check
    // above, and if a late 2 comes between them, the exchange still finds the flag set.
    if (seconds <= 0 && !std::exchange(_match.isGameStart, true))
        ShowGame();
}

void BlitzManager::ShowGame()
{
    _match.isSearching = false; // The search hasn't seen a waiting room that came and went in one frame.
    // The room closes before the scene changes; from here on the started flag, not the open room,
    // tells where the match stands.
    MatchScreensPort::Current().CloseRoom();
    SceneSwitchPort& lobby = SceneSwitchPort::Current();
    lobby.ChangeScene(EScene::BLITZ_MODE_SCENE, {}, lobby.Co_SetBlitzStageDataToGame(), lobby.Co_StartGame());
    LogStart();
}

void BlitzManager::LogStart()
{
    const bool isQuick = _royalType == EGameType::QuickMatch;
    AnalyticsHelper::RoyalFunnel("quick_start", isQuick ? "QuickMatch" : "FriendlyMatch");
    const WebsocketClient& client = WebsocketClient::Instance();
    const std::string& room = _match.topic.Topic;
    // Without the player's own id among those online, the list can't be counted on for numbers, so
    // none are logged.
    if (isQuick && client.IsOnlineId(room, PlayersOwnId()))
    {
        const auto isBot = [](const std::string& id) { return id.find("bot") != std::string::npos; };
        // Bots are known by "bot" in their ids and the rest count as people: 8 online with 3 bots
        // are logged as 5 and 3.
        const int bots = client.GetOnlineIdCount(room, isBot);
        AnalyticsHelper::RoyalClear(_match.topic.Grade, client.GetOnlineIdCount(room) - bots, bots);
    }
    LogAction("start", room);
}

void BlitzManager::LogAction(std::string_view what, const std::string& room) const
{
    const std::string_view match = _royalType == EGameType::QuickMatch ? "quick" : "friendly";
    JsonNode vars;
    vars.Set("room_id", room);
    // The name is put together from both parts, such as "start_quick_game" or "end_friendly_game".
    Server::Instance().logs_action(request::Unseen(), platform::Format("{0}_{1}_game", what, match), vars);
}

// ---- The running game

void BlitzManager::Hear(const WSBlitzGameData& game)
{
    TakeTime(game.tm);
    if (game.m_type == WSBlitzGameData::TYPE_MESSAGE_START)
    {
        // A start that comes late leaves a match that is already past loading as it is.
        if (_match.state >= EGameState::CREATE && _match.state <= EGameState::LOADING_WAIT)
            _match.state = EGameState::COUNTDOWN;
    }
    else if (game.m_type == WSBlitzGameData::TYPE_MESSAGE_RUNNING)
    {
        Run(game);
    }
    else if (game.m_type == WSBlitzGameData::TYPE_TEMP_REMAIN_FIVE_TIMES)
    {
        if (const int left = QelExtensionMethod::ToInt(game.body); left >= 1)
            ShowRemainFive(left);
    }
}

void BlitzManager::Run(const WSBlitzGameData& game)
{
    // The first running message fixes the start time and the league score he came with. This has
    // to precede the assignment below, after which the data is no longer null.
    if (!_match.runningGameData)
    {
        _match.startTimestamp = game.tm;
        _match.leagueScore = PlayersOwnLeagueScore();
    }
    // His state is read from the old data before the new replaces it. Comparing the two finds the
    // one message in which he turns finished; in later ones both are finished and nothing is
    // repeated.
    const auto before = MyState();
    _match.runningGameData = std::make_unique<WSBlitzGameData>(game);
    if (game.GetMyData()) // He may have missed the news that it loads or starts.
    {
        ChangeGameState(EGameState::COUNTDOWN);
        CountDown(0);
    }
    const bool isMyTimeOver = MyState() != before && MyState() == WSBlitzGameData::UserData::EState::finished;

    // Those whom this message puts out are queued first, and the player is added behind them
    // further down.
    std::ranges::copy(UpdateUserGameData(game), std::back_inserter(_match.timeoutUsers));
    UpdateRankData(game);
    // His targets go back to the default, as he has no more attacks to make.
    if (isMyTimeOver)
    {
        EngineExtension::CreateEntityData(BlitzGameOver{});
        ResetTarget();
        _match.timeoutUsers.push_back(_match.runningGameData->GetMyData());
    }
    // Comes last, because it reads the stored data and counts the players after this message's
    // changes.
    ShowRunningGame();
}

void BlitzManager::ShowRunningGame()
{
    constexpr int64_t FIRST_PLACE_MESSAGE = 5000;
    const WSBlitzGameData& game = *_match.runningGameData;
    const UserDataPtr me = game.GetMyData();
    // Without the player's own data, neither the clock nor the count of players moves on.
    if (!me)
        return;
    if (BlitzController)
        BlitzController->UpdateTime(game.tick, me->until_tm, game.tm);
    const int64_t played = game.tm - _match.startTimestamp;
    // From five seconds on, the place is told in even seconds only: 5400 gives 5 and is passed
    // over, 6200 gives 6 and is told. In practice the first one comes at 6 seconds.
    if (played >= FIRST_PLACE_MESSAGE && played / 1000 % 2 == 0)
        BarsPort::Current().TellPlace(me->id);

    // The exchange stores the new count and hands back the old one, so the rule sees the step from
    // one to the other and not just where it stands now. A room that sends the number itself is
    // left out, or it would be shown, and its bonus given, twice.
    const int before = std::exchange(_match.aliveUserCount, PlayingUserCount());
    if (!_match.room->TellsPlayersLeft() && IsRemainFive(before, _match.aliveUserCount, RankingCount()))
        ShowRemainFive(_match.aliveUserCount);
}

void BlitzManager::ShowRemainFive(int playersLeft)
{
    BarsPort::Current().ShowPlayersLeft(playersLeft);
    // Fractions count here for both parts: 0.5 from the talent and 1.25 from the boost are sent as
    // 1750 milliseconds. With neither, no message goes out.
    const float seconds = TalentBonus(ETalentType::AdditionalRemainFiveBonusTime) +
                          BoostBonus(EBoostType::AdditionalRemainFiveBonusTime);
    if (seconds > 0)
        sendAddTimeMessage(static_cast<int64_t>(seconds * 1000));
}

// ---- Knock-outs

void BlitzManager::Hear(const WSShoutUpdateUserStatus& status)
{
    TakeTime(status.tm);
    const std::string me = PlayersOwnId();
    const auto mine = std::ranges::find(status.damages, me, &WSShoutUpdateUserStatus::Damage::UserId);
    // Stored before the lessons turn back below, so they have it too. An empty record keeps the
    // earlier one.
    if (mine != status.damages.end() && !mine->DealingData.IsEmpty())
        _match.dicArchEnemy = mine->DealingData;
    if (IsInLesson({TutorialPort::VERSUS_LESSON, TutorialPort::ATTACK_LESSON, TutorialPort::BOMB_LESSON,
                    TutorialPort::ADVANCED_LESSON, TutorialPort::PAIR_LESSON}))
        return; // Only the last lesson is about them.
    for (const std::string& loser : status.finish_target)
        NoteContribution(status, me, loser);
}

// The three who have dealt him most share in it.
void BlitzManager::NoteContribution(const WSShoutUpdateUserStatus& status, const std::string& me,
                                    const std::string& loser)
{
    constexpr int SHARES = 3;
    // Without a damage record for the loser nobody's share can be told, so no contribution is
    // noted.
    const auto damage = std::ranges::find(status.damages, loser, &WSShoutUpdateUserStatus::Damage::UserId);
    if (damage == status.damages.end())
        return;
    // Copied into a vector, since the message is constant and the entries have to be put in order.
    std::vector<std::pair<std::string, int64_t>> dealt(damage->DealingData.begin(),
                                                       damage->DealingData.end());
    // Largest damage first; equal amounts keep the order they had in the message, which decides
    // who gets the better place.
    std::ranges::stable_sort(dealt, std::greater{}, &std::pair<std::string, int64_t>::second);
    // Counted from 0, and equal to the size if he dealt nothing. With 50 by another, 30 by the
    // player and 20 by a third, his place is 1 and his rank 2. A fourth has place 3 and gets
    // nothing.
    const auto place = std::ranges::find(dealt, me, &std::pair<std::string, int64_t>::first) - dealt.begin();
    if (place == std::ssize(dealt) || place >= SHARES)
        return;
    // The contribution is kept even if nobody listens to the news.
    AddKillContributeTarget(loser);
    if (_match.news)
        _match.news->Kill.Send({.TargetId = loser, .ContributionRank = static_cast<int>(place) + 1});
}

// ---- The end

void BlitzManager::Hear(const WSBlitzGameFinish& finish)
{
    // The final places are taken in first, so that they are there once the game counts as decided.
    UpdateRankData(finish);
    // A room that is still open means that the game hasn't begun for him, so it is cancelled and
    // has no result.
    if (MatchScreensPort::Current().IsRoomOpen())
        Cancel();
    else
        _match.isDecided = true;
}
}
