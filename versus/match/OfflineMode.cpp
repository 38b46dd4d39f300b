// A room of bots in place of the server's.
#include "analytics/AnalyticsHelper.h"
#include "framework/ui/popups/ScreenCover.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/PlayersOwn.h"
#include "versus/match/offline/OfflineSocket.h"

#include <algorithm>

namespace game
{
using platform::Routine;

OfflineSocket* BlitzManager::Offline() const
{
    return dynamic_cast<OfflineSocket*>(_match.room.get());
}

bool BlitzManager::IsInLesson(std::initializer_list<int> ids) const
{
    return _match.topic.IsTutorial() && std::ranges::count(ids, _match.room->Lesson()) > 0;
}

void BlitzManager::StartOfflineMode(std::string_view topic, int bots)
{
    EnterRoom(topic);
    ResetTarget();
    _royalType = EGameType::QuickMatch;
    OfflineSocket& room = OpenRoomOfBots();
    room.Initialize(PlayersOwnLeagueGrade(), bots);
    room.JoinMe();
}

void BlitzManager::StartPractice(int bots)
{
    StartOfflineMode(Offline_Tutorial, bots);
    JoinRoyalTuto();
    SetOfflineBlitzState(EGameState::READY);
    StartRoutine(Co_CoverUntilGame());
}

// The room takes up to a second to begin. With another tap he would start a second one.
Routine BlitzManager::Co_CoverUntilGame() const
{
    const ScreenCover cover(ScreenCover::UNSEEN);
    co_await platform::Until([this] { return _match.isGameStart || !IsOfflineMode(); });
}

// The others go on as bots, from where they stood. A line that only stalls would stay open into the lobby,
// until its key is too old for the next search.
void BlitzManager::ContinueToOffline()
{
    if (_match.endTimestamp)
        return;
    _match.room->Disconnect();
    _match.topic.Update(Offline_QuickGame);
    if (PlayedGame game = PlayedGame::Current(); game.IsVersus())
    {
        game.room = _match.topic;
        PlayedGame::Set(game);
    }
    AnalyticsHelper::Royal_SinglePlay();

    OfflineSocket& room = OpenRoomOfBots();
    if (_match.runningGameData)
        return room.InitWithPlayer(UserDataList(), OfflineSocket::TOTAL_BOT_NUMBER);
    room.Initialize(PlayersOwnLeagueGrade(), OfflineSocket::TOTAL_BOT_NUMBER);
    room.JoinMe();
    room.JoinRoyalTuto();
    room.state = EGameState::LOADING;
    if (_match.isLoaded)
        room.OnLoadingComplete();
}

void BlitzManager::EndOfflineMode()
{
    if (IsOfflineMode())
        CloseRoom();
}

// ---- What lessons bring about. Other rooms hear nothing of it.

EGameState BlitzManager::OfflineState() const
{
    const OfflineSocket* bots = Offline();
    return bots ? bots->state : EGameState::NONE;
}

void BlitzManager::PauseOfflineMode()
{
    if (OfflineSocket* bots = Offline())
        bots->Pause();
}

void BlitzManager::ResumeOfflineMode()
{
    if (OfflineSocket* bots = Offline())
        bots->Resume();
}

void BlitzManager::SetOfflineBlitzState(EGameState state)
{
    if (OfflineSocket* bots = Offline())
        bots->state = state;
}

void BlitzManager::JoinRoyalTuto()
{
    if (OfflineSocket* bots = Offline())
        bots->JoinRoyalTuto();
}

void BlitzManager::OffLineTutoBotJoin(int count)
{
    if (OfflineSocket* bots = Offline())
        bots->OffLineTutoBotJoin(count);
}

void BlitzManager::OffLineTutoJoinothers(int firstIndex)
{
    if (OfflineSocket* bots = Offline())
        bots->TutoJoinothers(firstIndex);
}

void BlitzManager::TutorialAttacked()
{
    if (OfflineSocket* bots = Offline())
        bots->TutorialAttacked();
}
}
