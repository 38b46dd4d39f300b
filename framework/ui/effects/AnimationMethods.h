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

// Plays on the first track, from the start.
void Play(Skeleton& skeleton, std::string_view animation, bool loop);
void Stop(Skeleton& skeleton);

// ---- Given by the interface, not used by the game
// Sets the animation with which it begins. A skeleton that lives already stops, and plays it at its next
// Initialize.
void Init(Skeleton& skeleton, std::string_view animation);

float GetDuration(const Skeleton& skeleton, int track);
std::string_view GetAnimationName(const Skeleton& skeleton, int track);
// 0 if it has no such animation
float GetAnimationDuration(const Skeleton& skeleton, std::string_view animation);
inline float GetGraphicAnimationDuration(const Skeleton& skeleton, std::string_view animation)
{
    return GetAnimationDuration(skeleton, animation);
}

// Plays one after another. The routine is over when the last one has run once; that one keeps looping.
platform::Routine Co_PlaySpinAnimation(platform::Ref<Skeleton> skeleton, std::vector<std::string> animations);
}

// Given by the interface, not used by the game.
namespace QELAnimationMethods
{
void CostumePlay(platform::Skeleton& skeleton, std::string_view animation, int track, bool loop);
}
}
