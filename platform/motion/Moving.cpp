/*
 * Keeps a list of those awake and moves them once per Run. Each Moving knows its place in the
 * list, so falling asleep only leaves a null there, and the other places stay valid until Run
 * closes the gaps at its end.
 */
#include "platform/motion/Moving.h"

#include "platform/scene/Guard.h"
#include "platform/scene/World.h"
#include "platform/time/Time.h"

namespace platform
{
Moving::~Moving()
{
    Sleep();
}

void Moving::Wake()
{
    if (_place >= 0)
        return;
    auto& awake = World::Current().System<MovingThings>()._awake;
    _place = static_cast<int32_t>(awake.size());
    awake.push_back(this);
}

void Moving::Sleep()
{
    if (_place < 0)
        return;
    auto& things = World::Current().System<MovingThings>();
    things._awake[_place] = nullptr;
    things._hasGaps = true;
    _place = -1;
}

void Moving::StartNow()
{
    _startFrame = Time::Frame();
    Wake();
}

MovingThings::MovingThings()
{
    // Enough for a whole board with its effects, so the list doesn't grow in play.
    constexpr int WHOLE_BOARD = 2048;
    _awake.reserve(WHOLE_BOARD);
}

void MovingThings::Run()
{
    // Those that wake meanwhile move from the next frame on.
    const size_t count = _awake.size();
    for (size_t i = 0; i < count; ++i)
    {
        Moving* thing = _awake[i];
        if (!thing)
            continue;
        const float seconds = thing->_startFrame == Time::Frame() ? 0 : Time::Delta();
        bool goesOn = false;
        Guarded(*thing, "Advance", [&] { goesOn = thing->Advance(seconds); });
        // Advance may have put the thing to sleep or destroyed it. Its entry is null then, and the
        // thing must not be touched.
        if (!goesOn && _awake[i])
            thing->Sleep();
    }
    if (!std::exchange(_hasGaps, false))
        return;
    std::erase(_awake, nullptr);
    // The entries have moved up, and with an old place Sleep would clear the entry of another.
    for (size_t i = 0; i < _awake.size(); ++i)
        _awake[i]->_place = static_cast<int32_t>(i);
}
}
