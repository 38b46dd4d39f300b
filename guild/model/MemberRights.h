#pragma once

#include "server/records/guild/FamilyMemberInfo.h"

namespace game
{
// What the player may do to a member of his own guild.
struct MemberRights
{
    static MemberRights Over(const ServerDatas::FamilyMemberInfo& member);

    int Count() const { return int{mayExpel} + int{mayPromote} + int{mayDemote}; }

    bool mayExpel = false;
    bool mayPromote = false;
    bool mayDemote = false;
};

// He is its master or a deputy.
bool LeadsGuild();
}
