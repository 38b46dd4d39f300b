#pragma once

#include <string>

namespace game
{
namespace ServerDatas
{
struct FamilyInfo;
}

// Why the player can't join that guild, in his language; empty if he can. So many members are listed.
std::string ObstacleToJoining(const ServerDatas::FamilyInfo& guild, int memberCount);
}
