#pragma once

#include "server/api/calls/Arguments.h"

#include <cstdint>

namespace game::ServerDatas
{
struct FamilyInfo;
}

// Fetches guilds and their members into the model. There are none to fetch.
namespace game::FamilyInfoUtil
{
inline void GetAllFamilyMember(const ServerDatas::FamilyInfo& family, const request::Callback& callback)
{
    callback(false);
}
inline void GetOtherFamily(int64_t familyId, const request::Callback& callback)
{
    callback(false);
}
}
