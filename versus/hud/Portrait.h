#pragma once

#include <functional>

namespace platform
{
class Picture;
}

namespace game
{
struct ProfileData;

// Shows the photo of a player of the room, and the default picture until it has come. Bots have theirs in an
// atlas of the game. `settled` is told whether there is one.
void ShowPortrait(platform::Picture& picture, const ProfileData& profile,
                  const std::function<void(bool hasPhoto)>& settled = {});
}
