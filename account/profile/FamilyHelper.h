#pragma once

#include "platform/draw/pictures/Sprite.h"

#include <string_view>

namespace platform
{
class Atlas;
}

// What every screen shows of a guild.
namespace game::FamilyHelper
{
// The empty shield for 0, and the first one for an unknown number.
platform::Sprite GetBadgeSprite(int badge);
const platform::Atlas* GetBadgeAtlas();
// An emoji or an icon of the chat. None for an unknown name.
platform::Sprite GetMessageSprite(std::string_view name);
}
