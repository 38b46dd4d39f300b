#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace platform
{
class Renderer;
}

namespace game
{
class IGObjectPool;
class TileObject;

// A scene object that lives in a pool: the tile objects themselves, their looks, pieces of effects.
// It is never destroyed while a game is played, so plain pointers to it hold.
class IGBaseObject : public QELBehaviour
{
public:
    // Finds the renderers. Overrides call it first.
    void OnCreated() override;
    // It has left its pool to be the look of that piece.
    virtual void OnCreatedObject(TileObject& tileObject) {}
    // It goes back to its pool.
    virtual void Clear() {}

    // Sets all renderers. Particles lie one above, unless their name holds "UNDER_" or "SAME_".
    virtual void SetSortingOrder(int order);
    void SetSortingOrder(std::string_view rendererName, int order);
    void SetLayer(std::string_view layerName); // Takes one of ESortingLayer, for all below it too.

    // Changes whenever it goes back to its pool: who remembers it can tell whether it is still his.
    uint32_t Lending() const { return _lending; }

private:
    friend class IGObjectPoolManager;

    struct Drawn
    {
        platform::Renderer* renderer;
        int orderOffset;
    };
    std::vector<Drawn> _renderers; // Hidden ones too.

    IGObjectPool* _usedFrom = nullptr; // Set while it is out of its pool.
    int _usedPlace = -1;               // Its place among all that are out.
    int _layer = 0;                    // The layer on which it was taken out.
    uint32_t _lending = 0;
};
}
