/*
 * Keeps the game clock in one static state: BeginFrame advances it and the getters only read, so
 * the deltas and totals hold still between two calls. Reset also puts the scale back to 1 and the
 * frame number to 0.
 */
#include "platform/time/Time.h"

#include <algorithm>
#include <cmath>

namespace platform
{
namespace
{
constexpr double LONGEST_FRAME = 1.0 / 3;
constexpr float SMOOTHING = 0.2f;

struct State
{
    float delta = 0;
    float smoothDelta = 0;
    float unscaledDelta = 0;
    float scale = 1;
    double now = 0;
    double unscaledNow = 0;
    int32_t frame = 0;
};

State state;
}

float Time::Delta()
{
    return state.delta;
}
float Time::SmoothDelta()
{
    return state.smoothDelta;
}
float Time::UnscaledDelta()
{
    return state.unscaledDelta;
}
double Time::Now()
{
    return state.now;
}
double Time::UnscaledNow()
{
    return state.unscaledNow;
}
int32_t Time::Frame()
{
    return state.frame;
}
float Time::Scale()
{
    return state.scale;
}
void Time::SetScale(float scale)
{
    state.scale = std::max(scale, 0.0f);
}

Time::Frames Time::FramesOf(double seconds)
{
    constexpr double LONGEST_STEP = 1.0 / 30;
    const double length = std::clamp(seconds, 0.0, LONGEST_FRAME);
    // At least 1, so that a length of 0 doesn't divide by zero; 0.05 seconds gives ceil(1.5) = 2
    // frames of 0.025.
    const int count = std::max(static_cast<int>(std::ceil(length / LONGEST_STEP)), 1);
    return {.count = count, .seconds = length / count};
}

void Time::Reset()
{
    state = {};
}

void Time::BeginFrame(double seconds)
{
    const double length = std::clamp(seconds, 0.0, LONGEST_FRAME);
    state.unscaledDelta = static_cast<float>(length);
    state.delta = static_cast<float>(length * state.scale);
    // The first frame has nothing to smooth; later ones move a fifth of the way, from 0.02 towards
    // 0.07 to 0.03.
    state.smoothDelta =
        state.frame == 0 ? state.delta : state.smoothDelta + (state.delta - state.smoothDelta) * SMOOTHING;
    state.now += length * state.scale;
    state.unscaledNow += length;
    ++state.frame;
}
}
