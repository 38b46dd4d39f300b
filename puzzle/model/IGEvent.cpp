#include "puzzle/model/IGEvent.h"

#include <utility>

namespace game
{
int EventChain::Add(EventListener listener)
{
    _listeners.push_back({++_lastTicket, std::move(listener)});
    return _lastTicket;
}

void EventChain::Remove(int ticket)
{
    std::erase_if(_listeners, [ticket](const Entry& entry) { return entry.ticket == ticket; });
}

void EventChain::Dispatch(uint8_t event, std::span<const std::any> data) const
{
    const std::vector<Entry> listeners = _listeners;
    for (const Entry& entry : listeners)
        entry.listener(event, data);
}
}
