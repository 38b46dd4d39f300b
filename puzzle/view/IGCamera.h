#pragma once

#include "platform/scene/Behaviour.h"

#include <string>

namespace platform
{
class Camera;
}

namespace game
{
// A camera of the game: it shows the one layer that the scene names for it.
class IGCamera : public platform::Behaviour
{
public:
    static void Prepare(platform::Object& object);

    const std::string& SortingLayer() const { return _sortingLayer; } // One of ESortingLayer.
    platform::Camera* Camera() const;
    // Sets depth and layer, and fits the picture to 720 x 1280.
    void Apply();

    // ---- Given by the interface, not used by the game
    int Depth() const { return _depth; }

private:
    int _depth = 0;
    std::string _sortingLayer;
};
}
