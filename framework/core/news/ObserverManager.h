#pragma once

#include "framework/core/collections/Hashtable.h"
#include "framework/core/news/EObserverEventKey.h"

#include <map>
#include <vector>

namespace game
{
class IHashReceiver
{
public:
    virtual void ReceiveEvent(EObserverEventKey key, const Hashtable& parameters) = 0;

protected:
    ~IHashReceiver(); // A receiver that has gone hears nothing more.
};

// News that parts of the game send each other without holding one another:
//
//   ObserverManager::it().Dispatch(EObserverEventKey::APPLICATION_FOCUS, QELCommon::Hash("status", true));
class ObserverManager
{
public:
    static ObserverManager& it();

    void AddEventListener(IHashReceiver& receiver, EObserverEventKey key); // Joins once for each key.
    void RemoveEventListener(const IHashReceiver& receiver);
    void RemoveEventListener(const IHashReceiver& receiver, EObserverEventKey key);

    // All hear it before this returns, in the order in which they came. Who joins meanwhile hears the
    // next one; who leaves, or was destroyed, hears nothing.
    void Dispatch(EObserverEventKey key, const HashtablePtr& parameters);

    // ---- Given by the interface, not used by the game
    void RemoveAllEventListeners() { _receiverList.clear(); }
    void RemoveAllEventListeners(EObserverEventKey key) { _receiverList.erase(key); }

private:
    std::map<EObserverEventKey, std::vector<IHashReceiver*>> _receiverList;
};
}
