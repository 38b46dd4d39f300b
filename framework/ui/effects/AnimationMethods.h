#pragma once

#include "platform/motion/Skeleton.h"

#include <string>
#include <string_view>
#include <vector>

// Shortcuts for skeletons, in the world and on canvases alike.
namespace game
{
namespace AnimationMethods
{
using platform::Skeleton;

// On the first track, from its start.
void Play(Skeleton& skeleton, std::string_view animation, bool loop);
void Stop(Skeleton& skeleton);
// What it begins with. One that lives already stops, and plays that at its next Initialize.
void Init(Skeleton& skeleton, std::string_view animation);

float GetDuration(const Skeleton& skeleton, int track);
std::string_view GetAnimationName(const Skeleton& skeleton, int track);
// 0 if it has no such animation.
float GetAnimationDuration(const Skeleton& skeleton, std::string_view animation);
inline float GetGraphicAnimationDuration(const Skeleton& skeleton, std::string_view animation)
{
    return GetAnimationDuration(skeleton, animation);
}

// One after another. The routine is over when the last one has run once; that one keeps looping.
platform::Routine Co_PlaySpinAnimation(platform::Ref<Skeleton> skeleton, std::vector<std::string> animations);
}

namespace QELAnimationMethods
{
void CostumePlay(platform::Skeleton& skeleton, std::string_view animation, int track, bool loop);
}
}
