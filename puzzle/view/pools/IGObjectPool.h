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

    // Still hidden. Makes more when it has run dry; none when the template is of no use.
    IGBaseObject* Dequeue();
    void Enqueue(IGBaseObject& object);
    int Count() const { return static_cast<int>(_pool.size()); }

private:
    void Create(int count);
    IGBaseObject* Make();

    IGResources _resources;
    platform::Object& _parking;
    platform::Object& _shelf; // hidden, so that drawing passes all of them in one step
    std::vector<IGBaseObject*> _pool;
};
}
