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
platform::Sprite GetBadgeSprite(int badge); // the empty shield for 0, and the first for an unknown number
const platform::Atlas* GetBadgeAtlas();
platform::Sprite GetMessageSprite(std::string_view name); // an emoji or an icon of the chat; may be none
}
