/*
 * Gives the player's own guild, taken from the model once and then kept.
 */
#include "server/records/rankings/UserRankingInfo.h"

#include "account/profile/PlayersOwn.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"

namespace game::ServerDatas
{
std::optional<FamilyValue> UserRankingInfo::FamilyInfoData()
{
    // Asked on every call, so that a kept guild isn't given out once he has none.
    if (!PlayerHasGuild())
        return std::nullopt;
    if (!_familyInfoData)
        _familyInfoData.emplace(*ServerModel::Instance().family_info());
    return _familyInfoData;
}
}
