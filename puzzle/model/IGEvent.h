#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <span>
#include <vector>

namespace game
{
// Listeners that hear numbered events in the order in which they joined.
// Given by the interface, not used by the game.
class EventChain
{
public:
    using EventListener = std::function<void(uint8_t event, std::span<const std::any> data)>;

    // The answer is the listener's ticket for leaving.
    int Add(EventListener listener);
    void Remove(int ticket);
    // A listener may join or leave meanwhile; it counts from the next event on.
    void Dispatch(uint8_t event, std::span<const std::any> data = {}) const;

private:
    struct Entry
    {
        int ticket;
        EventListener listener;
    };
    std::vector<Entry> _listeners;
    int _lastTicket = 0;
};

// The two chains that everyone can reach: the view's and the engine's.
// Given by the interface, not used by the game.
struct IGEvent
{
    using EventListener = EventChain::EventListener;

    static int AddMonoEventListeners(EventListener listener);
    static void RemoveMonoEventListeners(int ticket);
    static void DispatchedMonoEvent(uint8_t event, std::span<const std::any> data = {});

    static int AddEngineEventListeners(EventListener listener);
    static void RemoveEngineEventListeners(int ticket);
    static void DispatchedEngineEvent(uint8_t event, std::span<const std::any> data = {});
};
}
