#include "versus/match/PlayersOwn.h"

#include "account/profile/ProfileHelper.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "server/model/ServerModel.h"
#include "server/records/rankings/RoyalRankingInfo.h"

namespace game
{
std::string PlayersOwnId()
{
    return ServerModel::Instance().user_id().value_or("");
}

std::string PlayersOwnName()
{
    constexpr int LONGEST = 10;
    return ProfileHelper::Name(ServerModel::Instance().adventure_user_profile(), LONGEST);
}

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
