#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace game
{
// Turns its object about its upright axis, like a coin on its edge.
// Given by the interface, not used by the game.
class Rotate final : public QELBehaviour
{
public:
    platform::Vec3 angle; // degrees

    void OnFirstFrame() override { _width = GetObject().Scale().x; }
    void OnFrame() override;

private:
    float _width = 1; // The width when it faces the player.
};
}
