#pragma once

#include "platform/draw/pictures/Sprite.h"

#include <vector>

namespace platform
{
class Picture;
}

namespace game
{
// The sprites of one picture for a normal, a hard and a very hard stage.
using DifficultySkin = std::vector<platform::Sprite>;

// While no difficulty is kept, the picture stays as it is.
void ApplySkin(platform::Picture& picture, const DifficultySkin& skin);
// Does the same for scenery, which for a normal stage is the place of its episode.
void ApplyScenery(platform::Picture& picture, const DifficultySkin& skin, int stage);
}
