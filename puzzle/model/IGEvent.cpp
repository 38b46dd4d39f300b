/*
 * Keeps two separate chains of listeners for the whole program and passes each static call on to
 * one of them. Both chains count their tickets from 1, so a ticket means something only to the
 * chain that gave it.
 */
#include "puzzle/model/IGEvent.h"

#include "platform/scene/Global.h"

#include <utility>

namespace game
{
namespace
{
platform::Global<EventChain> monoEvents;
platform::Global<EventChain> engineEvents;
}

int EventChain::Add(EventListener listener)
{
    // Counting up before use makes 1 the first ticket, and a number is not given again after its
    // listener leaves.
    _listeners.push_back({++_lastTicket, std::move(listener)});
    return _lastTicket;
}

void EventChain::Remove(int ticket)
{
    std::erase_if(_listeners, [ticket](const Entry& entry) { return entry.ticket == ticket; });
}

void EventChain::Dispatch(uint8_t event, std::span<const std::any> data) const
{
    // The loop runs over a copy, since a listener that joins or leaves during its call would
    // otherwise change the vector being walked. One that is removed meanwhile still hears this
    // event.
    const std::vector<Entry> listeners = _listeners;
    for (const Entry& entry : listeners)
        entry.listener(event, data);
}

int IGEvent::AddMonoEventListeners(EventListener listener)
{
    return monoEvents->Add(std::move(listener));
}

void IGEvent::RemoveMonoEventListeners(int ticket)
{
    monoEvents->Remove(ticket);
}

void IGEvent::DispatchedMonoEvent(uint8_t event, std::span<const std::any> data)
{
    monoEvents->Dispatch(event, data);
}

int IGEvent::AddEngineEventListeners(EventListener listener)
{
    return engineEvents->Add(std::move(listener));
}

void IGEvent::RemoveEngineEventListeners(int ticket)
{
    engineEvents->Remove(ticket);
}

void IGEvent::DispatchedEngineEvent(uint8_t event, std::span<const std::any> data)
{
    engineEvents->Dispatch(event, data);
}
}
