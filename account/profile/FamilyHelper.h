#pragma once

#include "platform/draw/pictures/Sprite.h"

#include <string_view>

// What every screen shows of a guild.
namespace game::FamilyHelper
{
platform::Sprite GetBadgeSprite(int badge);              // none for the badge 0
platform::Sprite GetMessageSprite(std::string_view name); // an emoji or an icon of the chat; may be none
}
