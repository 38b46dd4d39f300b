/*
 * Delivers channel events to listeners that it holds weakly. Each round runs over a copy of the
 * list, and Call looks every listener up in the present list first, so one that has unsubscribed
 * meanwhile is passed over and a new one waits for the next event.
 */
#include "realtime/channel/ChannelListeners.h"

#include "platform/data/Format.h"
#include "platform/device/Log.h"

#include <algorithm>

namespace game
{
void ChannelListeners::Subscribe(IWebsocketEvent& listener)
{
    // Keeps a listener from being entered twice. Who subscribes again goes to the end and loses
    // his hasJoined mark.
    Unsubscribe(listener);
    _entries.push_back({listener._self});
}

void ChannelListeners::Unsubscribe(const IWebsocketEvent& listener)
{
    std::erase_if(_entries,
                  [&](const Entry& entry)
                  {
                      const auto held = entry.listener.lock();
                      // Entries whose listener has gone are swept out along the way.
                      return !held || held.get() == &listener;
                  });
}

void ChannelListeners::TellTurn(void (IWebsocketEvent::*event)(), std::string_view words) const
{
    const auto tell = [event, words](IWebsocketEvent& listener)
    {
        try
        {
            (listener.*event)();
        }
        catch (const std::exception& error)
        {
            platform::Log::Error(platform::Format("{0}\n\t{1} ({2})", words, error.what(),
                                                  platform::ClassName(typeid(listener))));
        }
    };
    for (const Entry& entry : std::vector(_entries))
        Call(entry, tell);
}

bool ChannelListeners::Has(const IWebsocketEvent& listener) const
{
    return std::ranges::any_of(_entries,
                               [&](const Entry& entry) { return entry.listener.lock().get() == &listener; });
}

void ChannelListeners::NoteJoin()
{
    // Marks those present; a later subscriber starts unmarked.
    for (Entry& entry : _entries)
        entry.hasJoined = true;
}
}
