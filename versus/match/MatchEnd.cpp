// How a game ends: for one player after the other, and then for all.
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "guild/chat/FamilyChatManager.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/ports/TutorialPort.h"
#include "versus/match/BlitzManager.h"
#include "versus/ports/MatchScreensPort.h"

namespace game
{
using ProjectExtensions::Locale;

namespace
{
MatchScreensPort& Screens()
{
    return MatchScreensPort::Current();
}

bool IsUnfinished(EGameState state)
{
    return state >= EGameState::CREATE && state <= EGameState::PAUSE;
}

// Who has less than a second left is out already, so the last loser's time may end after the present moment.
// The winner's is longer, also in the hundredths that the ranking shows.
int64_t EndOfGame(const BlitzManager& match)
{
    constexpr int64_t A_HUNDREDTH = 10;
    const std::vector<RankingDataPtr> rows = match.RankList();
    const int64_t lastLoss = rows.size() > 1 ? rows[1]->GetCompleteTime() : 0;
    return std::max(match.CurrentServerTm(), lastLoss + A_HUNDREDTH);
}
}

// Who leaves in the middle keeps the place that his time until then gives him.
void BlitzManager::DropOut(const UserDataPtr& user)
{
    const int64_t now = ServerTM();
    user->SetLeaveTime(now);
    if (const RankingDataPtr row = GetRankingData(user->id))
        row->SetLeaveTime(now);
    _match.timeoutUsers.push_back(user);
}

void BlitzManager::OnUserTimeout(const UserDataPtr& user)
{
    if (user->IsMe() && IsUnfinished(_match.state) && !Screens().IsResultOpen())
    {
        _match.state = EGameState::Finish;
        ShowTimeOver();
    }
    Screens().ShowPlaces();
    if (PlayingUserCount() <= 1)
        _match.isDecided = true;
}

void BlitzManager::OnBlitzCompleted()
{
    if (_match.endTimestamp)
        return;
    _match.endTimestamp = EndOfGame(*this);
    if (IsInLesson({TutorialPort::VERSUS_LESSON}))
    {
        if (IsUnfinished(_match.state))
            ReturnToLobby(false);
        return;
    }
    IGData::State::AddState(IGData::State::FAIL_GAME);
    if (IsUnfinished(_match.state))
        _match.state = EGameState::Finish;
    if (!Screens().IsResultOpen())
        ShowTimeOver();
    Screens().ShowPlaces();
}

// The room was given up before the game began.
void BlitzManager::Cancel()
{
    PopupManager::Instance().Reserve<PopupNoticeText>(
        {}, {}, QELCommon::Hash(PopupNoticeText::KEY_TEXT, Locale("ROYAL_CANCELED")));
    WillExitBlitzScene(true);
}

// ---- The result

void BlitzManager::ShowTimeOver()
{
    const auto closed = [this]
    {
        if (IsPlaying())
            ShowRanking();
    };
    Screens().ShowTimeOver(platform::WhileAlive(this, closed));
}

void BlitzManager::ShowRanking()
{
    TellGuildOfPlace();
    const auto closed = [this](bool playsAgain) { ReturnToLobby(playsAgain); };
    Screens().OpenRanking(platform::WhileAlive(this, closed));
}

// A match that has lost its network is won against bots, and one that all others have left against nobody.
void BlitzManager::TellGuildOfPlace() const
{
    constexpr int LAST_PLACE_TO_TELL = 3;
    const int place = GetMyRanking();
    const bool isAgainstGuild =
        _royalType == EGameType::FriendlyMatch && !_match.topic.IsContinueOffline() && RankingCount() > 1;
    if (isAgainstGuild && place >= 1 && place <= LAST_PLACE_TO_TELL)
        FamilyChatManager::Instance().AddChatMessageToQueue(Locale("ROYAL_FRIENDLY_PLACE", place));
}
}
