#pragma once

#include "puzzle/view/IGResources.h"

#include <vector>

namespace platform
{
class Object;
}

namespace game
{
class IGBaseObject;

// The ready objects of one template, hidden below the parking object.
class IGObjectPool
{
public:
    // Makes the first ones at once.
    IGObjectPool(const IGResources& resources, platform::Object& parking);

    // Gives one that is still hidden. Makes more when it has run dry; null when the template is of no use.
    IGBaseObject* Dequeue();
    void Enqueue(IGBaseObject& object);
    void Create(); // Makes a batch of new ones.
    void SetCreateCount(int count) { _createCount = count; }

    // ---- Given by the interface, not used by the game
    void Clear(); // Destroys those that are ready.
    int Count() const { return static_cast<int>(_pool.size()); }
    bool Contains(const IGBaseObject& object) const;

private:
    IGBaseObject* Make();

    IGResources _resources;
    int _createCount;
    platform::Object& _parking;
    platform::Object& _shelf; // Hidden, so that drawing passes all of them in one step.
    std::vector<IGBaseObject*> _pool;
};
}
