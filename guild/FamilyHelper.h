#pragma once

#include "platform/draw/pictures/Sprite.h"

namespace game::FamilyHelper
{
// None for the badge 0. Guilds have no badges yet.
inline platform::Sprite GetBadgeSprite(int badge)
{
    return {};
}
}
