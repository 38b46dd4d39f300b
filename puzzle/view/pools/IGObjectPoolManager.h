#pragma once

#include "platform/time/Routine.h"
#include "platform/time/Task.h"
#include "puzzle/view/IGBaseObject.h"
#include "puzzle/view/pools/IGEffectObjectPool.h"
#include "puzzle/view/pools/IGObjectPool.h"
#include "puzzle/view/pools/ListPool.h"

#include <typeindex>
#include <unordered_map>
#include <vector>

namespace game
{
// Keeps everything that a game brings onto the board and takes off it again, so that nothing is made
// or destroyed while it is played. A pool that runs dry makes some more. The manager's object stands at
// the origin, so for effects, which play below it, a local place is a place in the world.
class IGObjectPoolManager : public platform::Behaviour
{
public:
    static IGObjectPoolManager& it();
    // Fills all pools, a few in a frame. Without it each is filled at its first use.
    platform::Task<> Initialize();
    // Takes back everything that is out.
    void Clear();
    // Called after a game, when nobody remembers a pooled object: destroys them all. So no stage has to carry
    // what those before it have needed, and the lobby none of it. The next use begins with empty pools.
    static void FinalizeController();
    // Called before the next game: fills them again, a few in a frame.
    platform::Routine Co_Refill();

    // ---- Templates
    // Active, below the parent, at scale 1, not turned, with the entry's sorting order, and wherever it
    // stood last. None when the entry has no pool or its objects are of another class.
    template <class T>
    T* Dequeue(const IGResources& resources, platform::Object* parent)
    {
        IGBaseObject* taken = Take(resources, parent);
        T* wanted = dynamic_cast<T*>(taken);
        if (!wanted)
            Enqueue(taken);
        return wanted;
    }
    // Clears the object, ends its tweens and parks it in the pool that it came from. Harmless when it is
    // parked already.
    void Enqueue(IGBaseObject* object);

    // ---- Effects
    template <class T>
    T& DequeueEffect()
    {
        return static_cast<T&>(TakeEffect(IGEffectObjectPool::ClassOf<T>()));
    }
    void EnqueueEffect(IGBaseEffect* effect);

    // ---- Lists that are handed on and reused
    std::vector<TileObject*> DequeueTileList() { return _tileObjectsPool.Dequeue(); }
    void EnqueueTileList(std::vector<TileObject*> list) { _tileObjectsPool.Enqueue(std::move(list)); }

    // What is out now.
    const std::vector<IGBaseObject*>& ActiveObjects() const { return _activeObjectsData; }

    // ---- Given by the interface, not used by the game
    std::vector<int> DequeueIntList() { return _intListPool.Dequeue(); }
    void EnqueueIntList(std::vector<int> list) { _intListPool.Enqueue(std::move(list)); }
    std::vector<uint8_t> DequeueByteList() { return _byteListPool.Dequeue(); }
    void EnqueueByteList(std::vector<uint8_t> list) { _byteListPool.Enqueue(std::move(list)); }

private:
    IGObjectPool* PoolOf(const IGResources& resources);
    IGEffectObjectPool& PoolOf(const IGEffectObjectPool::EffectClass& effectClass);
    IGBaseObject* Take(const IGResources& resources, platform::Object* parent);
    IGBaseEffect& TakeEffect(const IGEffectObjectPool::EffectClass& effectClass);

    std::unordered_map<std::string_view, IGObjectPool> _objectsPool; // Keyed by path.
    std::unordered_map<std::type_index, IGEffectObjectPool> _effectObjectsPool;
    std::vector<IGBaseObject*> _activeObjectsData;
    std::vector<IGBaseEffect*> _activeEffectObjectsData; // In the order in which they were taken.
    ListPool<TileObject*> _tileObjectsPool;
    ListPool<int> _intListPool;
    ListPool<uint8_t> _byteListPool;
    bool _isInitialize = false;
};
}
