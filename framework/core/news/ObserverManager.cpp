/*
 * Holds a list of receivers for each event key and calls them directly from Dispatch. The lists
 * have bare pointers and own nothing; a receiver's destructor takes it off every list, which keeps
 * the pointers from outliving their objects.
 */
#include "framework/core/news/ObserverManager.h"

#include "platform/scene/Global.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Ref.h"

namespace game
{
namespace
{
bool HasEnded(const IHashReceiver& receiver)
{
    // Being Mortal is optional: a receiver that is not counts as alive for as long as it is
    // listed.
    const auto* mortal = dynamic_cast<const platform::Mortal*>(&receiver);
    return mortal && !mortal->IsAlive();
}
}

IHashReceiver::~IHashReceiver()
{
    ObserverManager::it().RemoveEventListener(*this);
}

ObserverManager& ObserverManager::it()
{
    static platform::Global<ObserverManager> hub;
    return *hub;
}

void ObserverManager::AddEventListener(IHashReceiver& receiver, EObserverEventKey key)
{
    auto& receivers = _receiverList[key];
    if (std::ranges::find(receivers, &receiver) == receivers.end())
        receivers.push_back(&receiver);
}

void ObserverManager::RemoveEventListener(const IHashReceiver& receiver)
{
    for (auto& [key, receivers] : _receiverList)
        std::erase(receivers, &receiver);
}

void ObserverManager::RemoveEventListener(const IHashReceiver& receiver, EObserverEventKey key)
{
    std::erase(_receiverList[key], &receiver);
}

void ObserverManager::Dispatch(EObserverEventKey key, const HashtablePtr& parameters)
{
    static const Hashtable NONE;
    const Hashtable& table = parameters ? *parameters : NONE;
    // A copy, because a receiver may join or leave while it handles the event, which would upset a
    // loop over the list itself.
    const std::vector<IHashReceiver*> receivers = _receiverList[key];
    for (IHashReceiver* receiver : receivers)
    {
        const auto& present = _receiverList[key];
        // The order matters: a destroyed receiver has left the list, so only a pointer still found
        // there may be followed by HasEnded.
        if (std::ranges::find(present, receiver) == present.end() || HasEnded(*receiver))
            continue;
        platform::Guarded(*receiver, "ReceiveEvent", [&] { receiver->ReceiveEvent(key, table); });
    }
}
}
