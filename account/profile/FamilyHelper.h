#pragma once

#include "platform/draw/pictures/Sprite.h"

// What every screen shows of a guild.
namespace game::FamilyHelper
{
platform::Sprite GetBadgeSprite(int badge); // none for the badge 0
}
