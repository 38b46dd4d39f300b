#pragma once

#include "platform/time/Subscription.h"

#include <functional>
#include <optional>
#include <utility>
#include <vector>

namespace platform
{
// Values that arrive over time, to be listened to on the main thread:
//
//   button.Clicks().ThrottleFirst(1).Subscribe(*this, [this](const Click&) { Open(); });
template <class T>
class Stream
{
public:
    using Handler = std::function<void(const T&)>;

    // Listens until the owner (an object or a behaviour) is destroyed.
    Subscription Subscribe(const Mortal& owner, Handler handler) const;
    // Listens until it is ended by hand.
    Subscription Subscribe(Handler handler) const;

    Stream Where(std::function<bool(const T&)> test) const;
    Stream Distinct() const;                   // Drops what equals the value before it.
    Stream<std::pair<T, T>> Pairs() const;     // Gives each value with the one before it.
    Stream ThrottleFirst(float seconds) const; // Is deaf for so long after each value.
    Stream Delay(float seconds) const;         // Counts game time. The next frame is the earliest.
    // Gathers all that comes until it was quiet for so long.
    Stream<std::vector<T>> Batches(float quiet) const;

protected:
    template <class>
    friend class Stream;
    using LinkPtr = Subscription::LinkPtr;
    using Source = std::function<void(const LinkPtr&, Handler)>;

    friend Stream<int> Interval(float, bool);
    explicit Stream(Source source) : _source(std::move(source)) {}

    // `step` makes a handler of this stream's values from a handler of U's.
    template <class U, class Step>
    Stream<U> Then(Step step) const;

private:
    Source _source;
};

// Counts up from 0, every so many seconds of game time; 0 ticks each frame. The first tick comes
// inside Subscribe, if asked for.
Stream<int> Interval(float seconds, bool atOnce = false);
}

#include "platform/time/StreamSteps.h"
