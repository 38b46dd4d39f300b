// A room of bots in place of the server's.
#include "analytics/AnalyticsHelper.h"
#include "realtime/channel/WebsocketClient.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/PlayersOwn.h"
#include "versus/match/offline/OfflineSocket.h"

namespace game
{
void BlitzManager::StartOfflineMode(std::string_view topic, int bots)
{
    EnterRoom(topic);
    ResetTarget();
    _royalType = EGameType::QuickMatch;
    _offline = std::make_unique<OfflineSocket>();
    _offline->Initialize(PlayersOwnLeagueGrade(), bots);
    _offline->JoinMe();
}

void BlitzManager::StartPractice(int bots)
{
    StartOfflineMode(Offline_Tutorial, bots);
    JoinRoyalTuto();
    SetOfflineBlitzState(EGameState::READY);
}

// The others go on as bots, from where they stood.
void BlitzManager::ContinueToOffline()
{
    if (_blitzEndTimestamp)
        return;
    _currentTopic.Update(Offline_QuickGame);
    if (PlayedGame game = PlayedGame::Current(); game.IsVersus())
    {
        game.room = _currentTopic;
        PlayedGame::Set(game);
    }
    AnalyticsHelper::Royal_SinglePlay();

    _offline = std::make_unique<OfflineSocket>();
    if (_runningGameData)
        return _offline->InitWithPlayer(UserDataList(), OfflineSocket::TOTAL_BOT_NUMBER);
    _offline->Initialize(PlayersOwnLeagueGrade(), OfflineSocket::TOTAL_BOT_NUMBER);
    _offline->JoinMe();
    _offline->JoinRoyalTuto();
    _offline->state = EGameState::LOADING;
    if (_isLoaded)
        _offline->OnLoadingComplete();
}

void BlitzManager::EndOfflineMode()
{
    if (!_offline)
        return;
    WebsocketClient::Instance().ClearOnlineId(_currentTopic.Topic);
    _news.reset();
    _offline.reset();
}

EGameState BlitzManager::OfflineState() const
{
    return _offline ? _offline->state : EGameState::NONE;
}

void BlitzManager::PauseOfflineMode()
{
    if (_offline)
        _offline->Pause();
}

void BlitzManager::ResumeOfflineMode()
{
    if (_offline)
        _offline->Resume();
}

void BlitzManager::SetOfflineBlitzState(EGameState state)
{
    if (_offline)
        _offline->state = state;
}

void BlitzManager::JoinRoyalTuto()
{
    if (_offline)
        _offline->JoinRoyalTuto();
}

void BlitzManager::OffLineTutoBotJoin(int count)
{
    if (_offline)
        _offline->OffLineTutoBotJoin(count);
}

void BlitzManager::OffLineTutoJoinothers(int firstIndex)
{
    if (_offline)
        _offline->TutoJoinothers(firstIndex);
}

void BlitzManager::TutorialAttacked()
{
    if (_offline)
        _offline->TutorialAttacked();
}
}
