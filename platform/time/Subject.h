#pragma once

#include "platform/scene/Guard.h"
#include "platform/time/Stream.h"

namespace platform
{
// Those who listen to one source, in the order of subscribing. One who joins during a delivery
// hears the next one.
template <class T>
class Listeners
{
public:
    void Add(Subscription::LinkPtr link, std::function<void(const T&)> handler)
    {
        DropEnded(); // A source that seldom sends would gather them.
        _entries.push_back(std::make_shared<Entry>(Entry{std::move(link), std::move(handler)}));
    }

    void SendToNewest(const T& value) { Deliver(_entries.back(), value); }

    void Send(const T& value)
    {
        ++_sending;
        const size_t count = _entries.size();
        for (size_t i = 0; i < count; ++i)
            Deliver(_entries[i], value);
        --_sending;
        DropEnded();
    }

private:
    struct Entry
    {
        Subscription::LinkPtr link;
        std::function<void(const T&)> handler;
    };

    void DropEnded()
    {
        if (_sending == 0)
            std::erase_if(_entries, [](const auto& entry) { return !entry->link->IsOpen(); });
    }

    // Holds the entry: its handler may change the list.
    static void Deliver(std::shared_ptr<Entry> entry, const T& value)
    {
        if (entry->link->IsOpen())
            Guarded(*entry->link->listener, [&] { entry->handler(value); });
    }

    std::vector<std::shared_ptr<Entry>> _entries;
    int _sending = 0;
};

// A stream whose owner sends the values. Everybody hears them before Send returns.
template <class T>
class Subject : public Stream<T>
{
public:
    Subject() : Subject(std::make_shared<Listeners<T>>()) {}
    Subject(const Subject&) = delete;
    Subject& operator=(const Subject&) = delete;

    void Send(const T& value)
    {
        const auto listeners = _listeners; // A handler may destroy the subject.
        listeners->Send(value);
    }

private:
    explicit Subject(std::shared_ptr<Listeners<T>> listeners)
        : Stream<T>([listeners](const Subscription::LinkPtr& link, typename Stream<T>::Handler handler)
                    { listeners->Add(link, std::move(handler)); }),
          _listeners(listeners)
    {
    }

    std::shared_ptr<Listeners<T>> _listeners;
};

// A value that tells of its changes. Who subscribes hears the present value at once.
template <class T>
class Value : public Stream<T>
{
public:
    explicit Value(T value = {}) : Value(std::make_shared<State>(std::move(value))) {}
    Value(const Value&) = delete;
    Value& operator=(const Value&) = delete;

    const T& Get() const { return _state->value; }
    // Setting what it is already tells nobody.
    void Set(T value)
    {
        if (_state->value == value)
            return;
        const auto state = _state; // A handler may destroy this.
        state->value = std::move(value);
        // When a handler sets it again, those after it hear the newest value only.
        state->listeners.Send(state->value);
    }

private:
    struct State
    {
        explicit State(T first) : value(std::move(first)) {}
        T value;
        Listeners<T> listeners;
    };

    explicit Value(std::shared_ptr<State> state)
        : Stream<T>(
              [state](const Subscription::LinkPtr& link, typename Stream<T>::Handler handler)
              {
                  const auto kept = state; // The handler may destroy the value.
                  kept->listeners.Add(link, std::move(handler));
                  kept->listeners.SendToNewest(kept->value);
              }),
          _state(state)
    {
    }

    std::shared_ptr<State> _state;
};
}
