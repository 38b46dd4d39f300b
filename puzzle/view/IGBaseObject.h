#pragma once

#include "platform/scene/Behaviour.h"

namespace game
{
class IGObjectPool;

// A scene object that lives in a pool: the tile objects themselves, their looks, pieces of effects.
// It is never destroyed while a game is played, so plain pointers to it hold.
class IGBaseObject : public platform::Behaviour
{
public:
    virtual void SetSortingOrder(int order) {}
    // It goes back to its pool.
    virtual void Clear() {}

private:
    friend class IGObjectPool;
    friend class IGObjectPoolManager;

    IGObjectPool* _usedFrom = nullptr; // while it is out of its pool
    int _usedPlace = -1;               // among all that are out
    int _layer = 0;                    // the object layer that it was taken out on
    bool _parked = false;
};
}
