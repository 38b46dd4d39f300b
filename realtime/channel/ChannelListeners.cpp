#include "realtime/channel/ChannelListeners.h"

#include <algorithm>

namespace game
{
void ChannelListeners::Subscribe(IWebsocketEvent& listener)
{
    Unsubscribe(listener);
    _entries.push_back({listener._self});
}

void ChannelListeners::Unsubscribe(const IWebsocketEvent& listener)
{
    std::erase_if(_entries,
                  [&](const Entry& entry)
                  {
                      const auto held = entry.listener.lock();
                      return !held || held.get() == &listener;
                  });
}

bool ChannelListeners::Has(const IWebsocketEvent& listener) const
{
    return std::ranges::any_of(_entries,
                               [&](const Entry& entry) { return entry.listener.lock().get() == &listener; });
}

void ChannelListeners::NoteJoin()
{
    for (Entry& entry : _entries)
        entry.hasJoined = true;
}
}
