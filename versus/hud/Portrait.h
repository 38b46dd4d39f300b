#pragma once

namespace platform
{
class Picture;
}

namespace game
{
struct ProfileData;

// Shows the photo of a player of the room. Bots have theirs in an atlas of the game.
void ShowPortrait(platform::Picture& picture, const ProfileData& profile);
}
