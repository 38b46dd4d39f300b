#pragma once

#include "puzzle/view/IGBaseObject.h"
#include "puzzle/view/IGResources.h"

#include <functional>
#include <memory>
#include <vector>

namespace game
{
class TileObject;

// The ready objects of one template.
class IGObjectPool
{
public:
    // Puts the template's behaviours on a new scene object and returns the pooled one.
    using Template = std::function<IGBaseObject&(platform::Object& object)>;

    IGObjectPool(IGResources resources, Template make) : _resources(resources), _make(std::move(make)) {}

    const IGResources& Resources() const { return _resources; }
    void SetTemplate(Template make) { _make = std::move(make); }

private:
    friend class IGObjectPoolManager;
    static constexpr int CREATE_COUNT = 5;

    void Create(platform::Object& parking);

    IGResources _resources;
    Template _make;
    std::vector<IGBaseObject*> _parked;
};

// Keeps every object that a game brings onto the board and takes off it again, so that none is made
// or destroyed while it is played. A pool that runs dry makes some more.
class IGObjectPoolManager : public platform::Behaviour
{
public:
    static IGObjectPoolManager& it();

    // Says how the objects of an entry are made; whoever defines them calls it at program start.
    // Entries without a template have no pool.
    static bool DefineTemplate(const IGResources& resources, IGObjectPool::Template make);

    // Active, below the parent, on the parent's layer, at scale 1 and not turned. None when the
    // entry has no pool or its objects are of another class.
    template <class T>
    T* Dequeue(const IGResources& resources, platform::Object* parent)
    {
        return dynamic_cast<T*>(Take(resources, parent));
    }
    // Clears the object and parks it. Harmless when it is parked already.
    void Enqueue(const IGResources& resources, IGBaseObject* object);

    // Lists that are handed on and reused.
    std::vector<TileObject*> DequeueTileList();
    void EnqueueTileList(std::vector<TileObject*> list);

    // Takes back everything that is out.
    void Clear();
    // Destroys all objects; the next use begins with empty pools.
    static void FinalizeController();

private:
    static std::vector<std::unique_ptr<IGObjectPool>>& Pools();
    static IGObjectPool* FindPool(const IGResources& resources);

    IGBaseObject* Take(const IGResources& resources, platform::Object* parent);
    void Park(IGObjectPool& pool, IGBaseObject& object);
    void Forget(IGBaseObject& object);

    std::vector<IGBaseObject*> _used;
    std::vector<std::vector<TileObject*>> _tileLists;
};
}
