/*
 * Passes short calls on to a Skeleton. Play and Stop work through its start settings: these are
 * set first, and Initialize then begins with them, so that order has to stay. The spin routine
 * builds on Play and on the lengths of the animations.
 */
#include "framework/ui/effects/AnimationMethods.h"

namespace game
{
namespace AnimationMethods
{
void Play(Skeleton& skeleton, std::string_view animation, bool loop)
{
    skeleton.SetStart(animation, loop);
    skeleton.Initialize();
}

void Stop(Skeleton& skeleton)
{
    // An empty name leaves nothing to play, while the loop setting is handed back unchanged and so
    // outlasts the stop.
    Play(skeleton, {}, skeleton.StartLoops());
}

void Init(Skeleton& skeleton, std::string_view animation)
{
    skeleton.SetStart(animation, skeleton.StartLoops());
    if (skeleton.WasCreated())
        skeleton.Clear();
    else
        skeleton.Initialize();
}

float GetDuration(const Skeleton& skeleton, int track)
{
    return skeleton.Length(track);
}

std::string_view GetAnimationName(const Skeleton& skeleton, int track)
{
    return skeleton.Playing(track);
}

float GetAnimationDuration(const Skeleton& skeleton, std::string_view animation)
{
    return skeleton.Length(animation);
}

platform::Routine Co_PlaySpinAnimation(platform::Ref<Skeleton> skeleton, std::vector<std::string> animations)
{
    // The skeleton is tested again after each wait, since it may be gone by then. Of three
    // animations only the one at index 2 loops.
    for (size_t i = 0; i < animations.size() && skeleton; ++i)
    {
        Play(*skeleton, animations[i], i + 1 == animations.size());
        co_await platform::Seconds(GetAnimationDuration(*skeleton, animations[i]));
    }
}
}

void QELAnimationMethods::CostumePlay(platform::Skeleton& skeleton, std::string_view animation, int track,
                                      bool loop)
{
    skeleton.Play(animation, loop, track);
}
}
