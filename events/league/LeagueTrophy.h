#pragma once

namespace platform
{
class Picture;
class Skeleton;
}

namespace game
{
// The league's trophy in its popups: it moves, else a still picture takes its place.
void ShowLeagueTrophy(platform::Skeleton& moving, platform::Picture& still);
}
