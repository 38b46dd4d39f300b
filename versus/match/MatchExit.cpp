// Back to the lobby, and what becomes of a game whose connection is lost.
#include "framework/core/log/SDebug.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "native/NetworkHelper.h"
#include "shell/ports/SceneSwitchPort.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/match/Aftermath.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/SearchCover.h"

namespace game
{
using platform::Routine;
using ProjectExtensions::Locale;

// ---- Who leaves by himself

void BlitzManager::LeaveBlitz(const std::string& topic)
{
    if (CheckTopic(topic))
        _match.room->Leave();
}

// A game that is still on the screen keeps its players until Co_WillExitBlitzGame.
void BlitzManager::Disconnect(bool isIntended)
{
    _match.isSearching = false;
    SearchCover::Hide();
    // An unintended end goes to LoseConnection first. Where that one has to close the room, it
    // comes back with true, which skips this branch and keeps the two from calling each other
    // without end.
    if (!isIntended && _match.topic.NeedsNetwork())
        return LoseConnection();
    _match.room->Disconnect();
    CloseRoom();
    if (_match.state <= EGameState::READY && !_match.isGameStart)
        Clear();
}

void BlitzManager::WillExitBlitzScene(bool isIntended)
{
    // The room is left first, since Disconnect may clear the match, and its topic is needed here.
    LeaveBlitz(_match.topic.Topic);
    Disconnect(isIntended);
}

void BlitzManager::ReturnToLobby(bool quickStart)
{
    WillExitBlitzScene(true);
    SceneSwitchPort::Current().ChangeScene(EScene::LOBBY, Co_WillExitBlitzGame(quickStart), {},
                                           CO_OnExitBlitzGame(false, quickStart));
}

Routine BlitzManager::Co_WillExitBlitzGame(bool quickStart)
{
    RoyalBoostController::GetController().ClearBoost();
    // A copy, because the match is cleared before the log gets the room's name.
    const std::string room = _match.topic.Topic;
    Clear();
    LogAction("end", room);
    if (quickStart)
        SearchCover::Show("", 0);
    co_await platform::NextFrame();
}

Routine BlitzManager::CO_OnExitBlitzGame(bool wasOffline, bool quickStart)
{
    co_await platform::EndOfFrame();
    UpdateTargetingUI();
    Aftermath::Instance().IsQucikStart = quickStart;
    SearchCover::Hide();
}

// ---- A lost connection

void BlitzManager::OnError(const std::string& message)
{
    if (QelBuildSettings::IsDev())
        platform::Log::Error("[BlitzManager.Error] " + message);
}

void BlitzManager::OnDisconnected()
{
    LoseConnection();
}

// By the name of a room that has ended there would be a new one, with strangers. That is only for who waits.
void BlitzManager::OnJoinAgain(const std::string& topic)
{
    if (!CheckTopic(topic) || !IsPlaying())
        return;
    // Leaving comes first, so that nothing more from the old room reaches a game that goes on
    // offline.
    LeaveBlitz(topic);
    LoseConnection();
}

void BlitzManager::LoseConnection()
{
    // A loss has no effect on a match without news, or on one whose room doesn't need the network.
    if (!_match.news || !_match.topic.NeedsNetwork())
        return;
    // The rest depends on how far he has come. A game that has started, even if its scene is still
    // on the way, goes on offline; a search ends with an alert; an open waiting room is closed and
    // he is told why. The start is tested first because the waiting room is gone by then.
    if (IsPlaying() || _match.isGameStart)
        return ContinueToOffline();
    if (!IsWaiting())
        return EndSearch(Locale("E_NETWORK_ERROR"));
    Disconnect(true);
    SimpleLoading::Tell("E_BLITZ_NETWORK_ERROR");
}

Routine BlitzManager::CO_ReConnectToBlitz()
{
    constexpr float BEFORE_FIRST_LOOK = 3; // seconds
    constexpr int LAST_SECONDS = 5;
    co_await platform::Seconds(BEFORE_FIRST_LOOK);
    // Looks for the network six times, with left going from 5 to 0, and waits a second after each
    // failure. With the three seconds before, that is at most 9 seconds. A network that is back
    // only shortens the wait, as the lobby follows in both cases.
    for (int left = LAST_SECONDS; left >= 0 && !NetworkHelper::IsOnline(); --left)
    {
        SDebug::LogWarning(platform::Format("[BlitzManager.Reconnect] RemainSec: {0}", left));
        co_await platform::Seconds(1);
    }
    SimpleLoading::Hide(true);
    SDebug::LogWarning("[BlitzManager.Reconnect] NetworkHelper.IsOnline ------- FALSE");
    SceneSwitchPort::Current().ChangeScene(EScene::LOBBY, Co_WillExitBlitzGame(false), {},
                                           CO_OnExitBlitzGame(false, false));
}

void BlitzManager::ShowExceptionPopup(const std::exception* error)
{
    // Called without an error, it shows nothing.
    if (error)
        PopupSimple::Alert({error->what(), EAlertPicture::Trouble});
}
}
