/*
 * Sends the player's result to the league and tells the analytics about quick matches. Send reads
 * the room, place and score change first. Training then passes through an update of its test
 * counter, a quick match doesn't, and both end in SendScore. There the league is refreshed before
 * the score goes out, each step running in the answer to the one before.
 */
#include "versus/screens/rank/ScoreReport.h"

#include "analytics/AnalyticsHelper.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/player/EUserFlag.h"
#include "shell/due/Due.h"
#include "versus/match/Aftermath.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/PlayersOwn.h"

namespace game
{
namespace
{
bool IsInServersRoom()
{
    const BlitzManager& match = BlitzManager::Instance();
    return !match.IsOfflineMode() && match.RoyalType() == BlitzManager::EGameType::QuickMatch;
}

void TellFunnel(bool isCompleted)
{
    const BlitzManager& match = BlitzManager::Instance();
    AnalyticsHelper::RoyalFunnelQuickMatch(isCompleted, PlayersOwnLeagueGrade(), match.GetMyRanking(),
                                           match.CurrentTopic().Grade);
}

// The league may have changed since the player last heard of it. What he had there has to be known, or
// nothing is news.
void SendScore(const std::string& gameId, int place, std::optional<int> change)
{
    // The answer works on copies, since the arguments may be gone by the time it comes.
    const auto refreshed = [gameId, place, change](bool isRefreshed)
    {
        if (isRefreshed)
            BlitzManager::Instance().NoteLeagueScore(PlayersOwnLeagueScore());
        // Without a change there is no score to send, but the refreshed league score has been
        // noted above.
        if (!change)
            return;
        // After a failed refresh, a grade above 0 from earlier still serves for the comparison.
        const bool isKnown = isRefreshed || PlayersOwnLeagueGrade() > 0;
        if (isKnown)
            Aftermath::Instance().NoteScore();
        // The grade is read before the score is sent, so that the answer can compare. A rise from
        // 3 to 4 sets IsBlitzGradeChanged, while 3 and 3 leaves it as it was.
        const auto counted = [isKnown, gradeBefore = PlayersOwnLeagueGrade()](bool success)
        {
            if (!success)
                return;
            Aftermath& aftermath = Aftermath::Instance();
            aftermath.isMatchForChest = true;
            aftermath.IsBlitzGradeChanged |= isKnown && PlayersOwnLeagueGrade() > gradeBefore;
            Due::AskAgain(); // He may be on the page by now.
        };
        Server::Instance().royalranking_score(counted, gameId, *change, place);
    };
    Server::Instance().royalranking(request::Unseen(refreshed));
}
}

bool ScoreReport::IsCounted()
{
    const BlitzManager& match = BlitzManager::Instance();
    // A score already sent keeps the match counted, even if the game has gone offline since.
    return match.IsScoreSent() || IsInServersRoom() || match.CurrentTopic().IsTraining();
}

void ScoreReport::Send()
{
    BlitzManager& match = BlitzManager::Instance();
    const std::string room = match.CurrentTopic().Topic;
    const int place = match.GetMyRanking();
    const RankingDataPtr mine = match.GetMyRankingData();
    // If he has no row of his own there is no change, and SendScore only refreshes the league.
    const std::optional<int> change = mine ? mine->WillChangeRoyalGradeScore() : std::nullopt;
    if (match.CurrentTopic().IsTraining())
    {
        const int tests =
            QelExtensionMethod::ToInt(ServerModel::Instance().GetUserFlag(EUserFlag::ROYAL_TEST_CNT));
        const auto noted = [=](bool) // He has earned his points also if the match can't be counted.
        {
            // The id joins room, earlier tests and time: room "A", 4 tests and time 1000 give
            // "A4_1000". The time keeps apart two trainings whose count is the same.
            SendScore(platform::Format("{0}{1}_{2}", room, tests,
                                       static_cast<int64_t>(ServerTime::Now().UnixMilliseconds())),
                      place, change);
        };
        Server::Instance().userflag_update(request::Unseen(noted), std::string(EUserFlag::ROYAL_TEST_CNT),
                                           std::to_string(tests + 1));
        return;
    }
    if (!IsInServersRoom())
        return;
    match.NoteScoreSent();
    TellFunnel(false);
    SendScore(room, place, change);
}

void ScoreReport::TellEnd()
{
    if (IsInServersRoom())
        TellFunnel(true);
}
}
