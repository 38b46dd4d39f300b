// How a game ends: for one player after the other, and then for all.
#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "guild/chat/FamilyChatManager.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/ports/TutorialPort.h"
#include "versus/hud/news/PopupIGBlitzPause.h"
#include "versus/match/BlitzManager.h"
#include "versus/screens/PopupBlitzReady.h"
#include "versus/screens/rank/PopupBlitzRank.h"

namespace game
{
using ProjectExtensions::Locale;

namespace
{
bool IsUnfinished(EGameState state)
{
    return state >= EGameState::CREATE && state <= EGameState::PAUSE;
}
}

// Who leaves in the middle keeps the place that his time until then gives him.
void BlitzManager::DropOut(const UserDataPtr& user)
{
    const int64_t now = ServerTM();
    user->SetLeaveTime(now);
    if (const RankingDataPtr row = GetRankingData(user->id))
        row->SetLeaveTime(now);
    _timeoutUsers.push_back(user);
}

void BlitzManager::OnUserTimeout(const UserDataPtr& user)
{
    if (user->IsMe() && IsUnfinished(_gameState) && !IsResultShown())
    {
        _gameState = EGameState::Finish;
        ShowTimeOver();
    }
    if (popupBlitzRanking)
    {
        popupBlitzRanking->ResetScrollView(false);
        popupBlitzRanking->UpdateRanking();
    }
    if (PlayingUserCount() <= 1)
        _isDecided = true;
}

void BlitzManager::OnBlitzCompleted()
{
    if (_blitzEndTimestamp)
        return;
    _blitzEndTimestamp = _currentServerTm;
    if (IsInLesson({TutorialPort::VERSUS_LESSON}))
    {
        if (IsUnfinished(_gameState))
            ReturnToLobby(false);
        return;
    }
    IGData::State::AddState(IGData::State::FAIL_GAME);
    if (IsUnfinished(_gameState))
        _gameState = EGameState::Finish;
    if (!IsResultShown())
        ShowTimeOver();
    if (popupBlitzRanking)
    {
        popupBlitzRanking->ResetScrollView(true);
        popupBlitzRanking->CompleteRanking();
    }
}

// The room was given up before the game began.
void BlitzManager::Cancel()
{
    PopupManager::Instance().Reserve<PopupNoticeText>(
        {}, {}, QELCommon::Hash(PopupNoticeText::KEY_TEXT, Locale("ROYAL_CANCELED")));
    SoundManager::Instance().Play("bgm_lobby", "bgm");
    WillExitBlitzScene(true);
}

// ---- The result

void BlitzManager::ShowTimeOver()
{
    const auto created = [this](PopupIGBlitzPause& popup)
    {
        _timeOver = &popup;
        SoundManager::Instance().Play("sfx_royal_time_zero");
    };
    const auto closed = [this](const HashtablePtr&)
    {
        _timeOver = nullptr;
        if (IsPlaying())
            ShowRanking();
    };
    PopupManager::Instance().Show<PopupIGBlitzPause>(created, closed);
}

void BlitzManager::ShowRanking()
{
    TellGuildOfPlace();
    const auto created = [this](PopupBlitzRank& popup)
    {
        popupBlitzRanking = &popup;
        const bool isCompleted = _blitzEndTimestamp.has_value();
        popup.ResetScrollView(isCompleted);
        if (isCompleted)
            popup.CompleteRanking();
        else
            popup.UpdateRanking();
    };
    const auto closed = [this](const HashtablePtr& result)
    {
        popupBlitzRanking = nullptr;
        ReturnToLobby(result->IsTrue(PopupBlitzRank::KEY_QUICK_START));
    };
    PopupManager::Instance().Show<PopupBlitzRank>(created, closed);
}

// A match that has lost its network is won against bots.
void BlitzManager::TellGuildOfPlace() const
{
    constexpr int LAST_PLACE_TO_TELL = 3;
    const int place = GetMyRanking();
    if (_royalType == EGameType::FriendlyMatch && !_currentTopic.IsContinueOffline() && place >= 1 &&
        place <= LAST_PLACE_TO_TELL)
        FamilyChatManager::Instance().AddChatMessageToQueue(Locale("ROYAL_FRIENDLY_PLACE", place));
}
}
