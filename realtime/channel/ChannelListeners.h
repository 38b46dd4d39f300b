#pragma once

#include "platform/scene/Guard.h"
#include "realtime/channel/IWebsocketEvent.h"

#include <functional>
#include <memory>
#include <vector>

namespace game
{
// Those who listen to the channel, in the order in which they came.
class ChannelListeners
{
public:
    void Subscribe(IWebsocketEvent& listener);
    void Unsubscribe(const IWebsocketEvent& listener);
    bool Has(const IWebsocketEvent& listener) const;
    void NoteJoin(); // From now on, all of them have a topic on the present connection.

    // Raise(&IWebsocketEvent::OnJoinSuccess, topic). What one of them throws is logged, and the others
    // hear the event all the same.
    template <class... Parameters, class... Arguments>
    void Raise(void (IWebsocketEvent::*event)(Parameters...), const Arguments&... arguments) const
    {
        for (const Entry& entry : std::vector(_entries)) // Listeners may come and go meanwhile.
            Call(entry, event, arguments...);
    }
    // For the beginning and the end of the connection. What is thrown is logged behind `words`.
    void TellTurn(void (IWebsocketEvent::*event)(), std::string_view words) const;
    // Tells only those who have a topic.
    template <class... Parameters>
    void RaiseToJoined(void (IWebsocketEvent::*event)(Parameters...)) const
    {
        for (const Entry& entry : std::vector(_entries))
        {
            if (entry.hasJoined)
                Call(entry, event);
        }
    }

private:
    struct Entry
    {
        std::weak_ptr<IWebsocketEvent> listener;
        bool hasJoined = false;
    };

    template <class Event, class... Arguments>
    void Call(const Entry& entry, Event event, const Arguments&... arguments) const
    {
        const std::shared_ptr<IWebsocketEvent> listener = entry.listener.lock();
        if (listener && Has(*listener))
            platform::Guarded(*listener, "IWebsocketEvent",
                              [&] { std::invoke(event, *listener, arguments...); });
    }

    std::vector<Entry> _entries;
};
}
