/*
 * Holds calls in a heap by due time; Run takes out those that are due, makes them in order and
 * puts repeating ones back. The static methods use the timers of the current world, and Interval
 * builds a counting stream on Every.
 */
#include "platform/time/Timers.h"

#include "platform/scene/Guard.h"
#include "platform/scene/World.h"
#include "platform/time/Stream.h"

#include <algorithm>

namespace platform
{
namespace
{
// Lets a timer ring although the summed frame times fall a hair short of its due time.
constexpr double ROUNDING = 1e-6;
}

bool Timers::IsLater(const Timer& a, const Timer& b)
{
    // Reversed, because the standard heap puts the greatest on top; equal times ring in the order
    // of adding.
    return a.due != b.due ? a.due > b.due : a.order > b.order;
}

void Timers::Add(Timer timer)
{
    timer.order = ++_count;
    _waiting.push_back(std::move(timer));
    std::push_heap(_waiting.begin(), _waiting.end(), IsLater);
}

void Timers::After(float seconds, Subscription::LinkPtr link, std::function<void()> call)
{
    World::Current().System<Timers>().Add({Time::Now() + seconds, 0, -1, std::move(link), std::move(call)});
}

void Timers::After(float seconds, const Mortal& owner, std::function<void()> call)
{
    After(seconds, std::make_shared<Subscription::Link>(Subscription::Link{&owner, true}), std::move(call));
}

void Timers::Every(float seconds, Subscription::LinkPtr link, std::function<void()> call)
{
    World::Current().System<Timers>().Add(
        {Time::Now() + seconds, 0, seconds, std::move(link), std::move(call)});
}

void Timers::Run()
{
    // First all that are due, then their calls: what these add waits for the next frame.
    while (!_waiting.empty() && _waiting.front().due <= Time::Now() + ROUNDING)
    {
        std::pop_heap(_waiting.begin(), _waiting.end(), IsLater);
        _due.push_back(std::move(_waiting.back()));
        _waiting.pop_back();
    }
    for (Timer& timer : _due)
    {
        if (timer.link->IsOpen())
            Guarded(timer.link->listener ? *timer.link->listener : timer.call.target_type(), timer.call);
        if (timer.period >= 0 && timer.link->IsOpen())
        {
            // Counts from the due time, so lateness doesn't add up: 10.0 with a period of 0.5
            // becomes 10.5. If it is already 10.7, it becomes 10.7 and rings once in the next
            // round.
            timer.due = std::max(timer.due + timer.period, Time::Now());
            Add(std::move(timer));
        }
    }
    _due.clear();
}

Stream<int> Interval(float seconds, bool atOnce)
{
    return Stream<int>(
        [seconds, atOnce](const Subscription::LinkPtr& link, Stream<int>::Handler handler)
        {
            int count = 0;
            if (atOnce && link->IsOpen())
                Guarded(*link->listener, [&] { handler(count++); });
            // Takes over the count: after a call at once the first timed number is 1, else 0.
            Timers::Every(seconds, link,
                          [handler = std::move(handler), count]() mutable { handler(count++); });
        });
}
}
