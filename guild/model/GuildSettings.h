#pragma once

#include "server/records/guild/FamilyInfo.h"

#include <string>

namespace game
{
// What a guild's leaders decide of it, also later. Only its name stays.
struct GuildSettings
{
    using EJoinType = ServerDatas::FamilyInfo::EFamilyJoinType;

    std::string desc{};
    EJoinType type = EJoinType::PUBLIC;
    int reqStage = 0; // A multiple of 10.
    int badge = 1;
};
}
