/*
 * Answers from the server model's present records on each call and keeps nothing itself, so a
 * missing guild record simply counts as no guild.
 */
#include "account/profile/PlayersOwn.h"

#include "account/profile/ProfileHelper.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"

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

bool PlayerHasGuild()
{
    const auto guild = ServerModel::Instance().family_info();
    return guild && guild->hasFamily();
}
}
