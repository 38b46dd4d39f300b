#pragma once

#include "platform/draw/pictures/Sprite.h"

#include <vector>

namespace platform
{
class Label;
class Picture;
}

namespace game
{
namespace ServerDatas
{
struct FamilyMemberInfo;
}

// A member's rank in his row: the title, behind a crown if he leads the guild.
struct MemberRank
{
    platform::Label& title;
    platform::Picture& crown;
    const std::vector<platform::Sprite>& crowns; // The master's, and his deputies'.
    // Where the title begins.
    float behindCrown;
    float alone;

    void Show(const ServerDatas::FamilyMemberInfo& member) const;
};
}
