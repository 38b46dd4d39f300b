/*
 * Turns a share of time into a share of change. Eased first settles the values that have no IN
 * form, then finds the IN form of the others by their place in the enum and mirrors or halves it
 * as needed.
 */
#include "platform/motion/Ease.h"

#include <cmath>
#include <iterator>
#include <numbers>

namespace platform
{
namespace
{
constexpr float PI = std::numbers::pi_v<float>;
constexpr float OVERSHOOT = 1.70158f; // Leads a tenth beyond the end.
constexpr float SWING = 0.3f;         // The length of one elastic swing.

// Seen backwards, a ball that falls and bounces three times.
float InBounce(float t)
{
    struct Bounce
    {
        float until, middle, height;
    };
    constexpr Bounce BOUNCES[] = {
        {1, 0, 1}, {2, 1.5f, 0.25f}, {2.5f, 2.25f, 0.0625f}, {3, 2.625f, 0.015625f}};
    const float time = (1 - t) * 2.75f;
    const Bounce* bounce = BOUNCES;
    // The last arc also takes what lies beyond it, so the pointer stays in the table. For t = 0.5
    // the time is 1.375, the second arc holds, and the result is 0.25 - 0.015625 = 0.234375.
    while (time >= bounce->until && bounce != std::end(BOUNCES) - 1)
        ++bounce;
    const float away = time - bounce->middle;
    return bounce->height - away * away;
}

// Each curve is given as it speeds up; the other two forms are made from it.
float In(Ease curve, float t)
{
    switch (curve)
    {
    case Ease::IN_SINE:
        return 1 - std::cos(t * PI / 2);
    case Ease::IN_QUAD:
        return t * t;
    case Ease::IN_CUBIC:
        return t * t * t;
    case Ease::IN_QUART:
        return t * t * t * t;
    case Ease::IN_QUINT:
        return t * t * t * t * t;
    case Ease::IN_EXPO:
        // The power alone would start at 2^-10, about 0.001, instead of 0.
        return t <= 0 ? 0 : std::exp2(10 * (t - 1));
    case Ease::IN_CIRC:
        return 1 - std::sqrt(1 - t * t);
    case Ease::IN_ELASTIC:
        return t <= 0 || t >= 1 ? t
                                : -std::exp2(10 * (t - 1)) * std::sin((t - 1 - SWING / 4) * 2 * PI / SWING);
    case Ease::IN_BACK:
        return t * t * ((OVERSHOOT + 1) * t - OVERSHOOT);
    case Ease::IN_BOUNCE:
        return InBounce(t);
    default:
        return t;
    }
}
}

float Eased(Ease ease, float share)
{
    if (ease == Ease::UNSET)
        ease = Ease::OUT_QUAD;
    if (ease == Ease::LINEAR)
        return share;
    if (ease == Ease::HOLD)
        return share < 1 ? 0.f : 1.f;

    // This needs the order IN, OUT, IN_OUT for each curve in the enum. OUT_QUAD has place 4, so 4
    // % 3 = 1 leads back to IN_QUAD, and a share of 0.5 gives 1 - 0.25 = 0.75.
    const int place = static_cast<int>(ease) - static_cast<int>(Ease::IN_SINE);
    const Ease curve = static_cast<Ease>(static_cast<int>(ease) - place % 3);
    switch (place % 3)
    {
    case 0:
        return In(curve, share);
    case 1:
        return 1 - In(curve, 1 - share);
    default:
        return share < 0.5f ? In(curve, share * 2) / 2 : 1 - In(curve, 2 - share * 2) / 2;
    }
}
}
