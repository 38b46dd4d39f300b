// How streams are derived from one another. Included by Stream.h.
#pragma once

#include "platform/time/Time.h"
#include "platform/time/Timers.h"

namespace platform
{
// Links a handler to a stream through the steps between them. A step only wraps the source;
// Subscribe makes one link and passes it with the handler down to the first source, each step
// wrapping the handler on the way. What a step remembers lives in that wrapped handler, so each
// subscription has its own.
template <class T>
Subscription Stream<T>::Subscribe(const Mortal& owner, Handler handler) const
{
    const auto link = std::make_shared<Subscription::Link>();
    link->owner = &owner;
    link->owned = true;
    link->listener = &handler.target_type();
    _source(link, std::move(handler));
    return Subscription(link);
}

template <class T>
Subscription Stream<T>::Subscribe(Handler handler) const
{
    const auto link = std::make_shared<Subscription::Link>();
    // Read before the handler is moved away, which would leave its type unknown.
    link->listener = &handler.target_type();
    _source(link, std::move(handler));
    return Subscription(link);
}

template <class T>
template <class U, class Step>
Stream<U> Stream<T>::Then(Step step) const
{
    // The last step wraps first: in Where(test).Distinct() the handler goes into Distinct and the
    // result into Where, so that a value meets the test first.
    return Stream<U>([source = _source, step](const LinkPtr& link, typename Stream<U>::Handler handler)
                     { source(link, step(link, std::move(handler))); });
}

template <class T>
Stream<T> Stream<T>::Where(std::function<bool(const T&)> test) const
{
    return Then<T>(
        [test](const LinkPtr&, Handler handler)
        {
            return [test, handler](const T& value)
            {
                if (test(value))
                    handler(value);
            };
        });
}

template <class T>
Stream<T> Stream<T>::Distinct() const
{
    return Then<T>(
        [](const LinkPtr&, Handler handler)
        {
            return [handler, last = std::optional<T>()](const T& value) mutable
            {
                if (last && *last == value)
                    return;
                // Stored before the handler runs, so that a value sent from inside it is compared
                // with this one. Of 1, 1, 2, 1 there remain 1, 2, 1.
                last = value;
                handler(value);
            };
        });
}

template <class T>
Stream<std::pair<T, T>> Stream<T>::Pairs() const
{
    return Then<std::pair<T, T>>(
        [](const LinkPtr&, typename Stream<std::pair<T, T>>::Handler handler)
        {
            return [handler, last = std::optional<T>()](const T& value) mutable
            {
                // The first value has none before it and gives no pair: 1, 2, 3 become (1, 2) and
                // (2, 3).
                const std::optional<T> before = std::exchange(last, value);
                if (before)
                    handler({*before, value});
            };
        });
}

template <class T>
Stream<T> Stream<T>::ThrottleFirst(float seconds) const
{
    return Then<T>(
        [seconds](const LinkPtr&, Handler handler)
        {
            return [handler, seconds, deafUntil = 0.0](const T& value) mutable
            {
                if (Time::Now() < deafUntil)
                    return;
                // Only values let through extend the deafness. With 1 second, of values at 0, 0.5
                // and 1.2 the second is dropped, and the third is followed by silence until 2.2.
                deafUntil = Time::Now() + seconds;
                handler(value);
            };
        });
}

template <class T>
Stream<T> Stream<T>::Delay(float seconds) const
{
    return Then<T>(
        [seconds](const LinkPtr& link, Handler handler)
        {
            // The timer keeps a copy of the value, since the reference is good only during this
            // call.
            return [link, seconds, handler](const T& value)
            { Timers::After(seconds, link, [handler, value] { handler(value); }); };
        });
}

template <class T>
Stream<std::vector<T>> Stream<T>::Batches(float quiet) const
{
    struct Batch
    {
        std::vector<T> values;
        int count = 0; // Counts all values ever: a later one makes an earlier wait void.
    };
    return Then<std::vector<T>>(
        [quiet](const LinkPtr& link, typename Stream<std::vector<T>>::Handler handler)
        {
            return [link, quiet, handler, batch = std::make_shared<Batch>()](const T& value)
            {
                batch->values.push_back(value);
                // Each value starts a wait of its own. With a quiet time of 1, values at 0 and 0.5
                // start two: the first ends at 1, finds the count at 2 instead of 1 and does
                // nothing; the second ends at 1.5 and hands over both.
                Timers::After(quiet, link,
                              [handler, batch, count = ++batch->count]
                              {
                                  // The batch is emptied before the handler runs, so values that
                                  // come from inside it begin the next one.
                                  if (batch->count == count)
                                      handler(std::exchange(batch->values, {}));
                              });
            };
        });
}
}
