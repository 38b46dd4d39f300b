#include "server/records/rankings/UserRankingInfo.h"

#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"

namespace game::ServerDatas
{
std::optional<FamilyValue> UserRankingInfo::FamilyInfoData()
{
    const auto guild = ServerModel::Instance().family_info();
    if (!guild->hasFamily())
        return std::nullopt;
    if (!_familyInfoData)
        _familyInfoData.emplace(*guild);
    return _familyInfoData;
}
}
