#pragma once

#include "platform/scene/Object.h"

#include <array>
#include <functional>

namespace game
{
// Flies objects along curves in the world, any number at once.
//
//     IGBezier::it().PlayBezier3(note, {.Duration = 0.5f, .Start = from, .End = to});
//
// A flight ends with its object at the end, then calls back; without a duration it does so at once. It
// ends early when its object is destroyed, and lets go of one that is hidden on the way, as those are
// that return to their pool; in both cases it calls back all the same, so the callback must not count on
// anything that may have gone with the game. The handle stops it without a call.
class IGBezier final : public platform::Behaviour
{
public:
    struct BezierSettings
    {
        float Duration = 0;
        platform::Vec3 Start = {};
        platform::Vec3 End = {};
        bool Rotate = false; // Turns its top to where it flies.
    };
    using Callback = std::function<void()>;

    static IGBezier& it();

    // A bow: to the lower left, or, with a callback, to a side chosen by chance.
    platform::RoutineHandle PlayBezier3(platform::Object& object, const BezierSettings& settings);
    platform::RoutineHandle PlayBezier3(platform::Object& object, const BezierSettings& settings,
                                        Callback callback);
    // A loop that first leads away from the end.
    platform::RoutineHandle PlayBezier6(platform::Object& object, const BezierSettings& settings,
                                        Callback callback = {});

    static std::array<platform::Vec2, 3> CalcBezier3Points(const BezierSettings& settings, bool useRandom);
    static std::array<platform::Vec2, 6> CalcBezier6Points(const BezierSettings& settings);

private:
    template <size_t N>
    static platform::Routine Co_PlayBezier(platform::Ref<platform::Object> object, BezierSettings settings,
                                           std::array<platform::Vec2, N> points, Callback callback);
};
}
