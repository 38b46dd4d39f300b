/*
 * Reads the player's league grade and score from the server model's ranking record at each call,
 * and turns them into numbers, 0 without a record.
 */
#include "versus/match/PlayersOwn.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "server/model/ServerModel.h"
#include "server/records/rankings/RoyalRankingInfo.h"

namespace game
{
int PlayersOwnLeagueGrade()
{
    const auto league = ServerModel::Instance().royal_ranking_info();
    return league ? QelExtensionMethod::ToInt(league->grade()) : 0;
}

int PlayersOwnLeagueScore()
{
    const auto league = ServerModel::Instance().royal_ranking_info();
    return league ? QelExtensionMethod::ToInt(league->score()) : 0;
}
}
