#pragma once

#include "platform/draw/Color.h"
#include "platform/draw/Rect.h"
#include "platform/draw/pictures/Texture.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Layers.h"

#include <optional>

namespace platform
{
// Shows the part of the world around its object, on the screen or in a texture. Cameras draw one
// over the other by depth.
class Camera final : public Behaviour
{
public:
    int depth = 0;
    LayerMask layers;                // The object layers that it draws.
    float size = 640;                // Half of the height it shows, in units.
    bool fitsWidth = true;           // On screens narrower than 9:16 it shows more height, and all the width.
    std::optional<Color> background; // Fills its whole picture first.
    Texture target;                  // If unset, the screen.

    void ShowLayer(int layer) { layers = 1u << layer; }
    bool Shows(int layer) const { return layers.Has(layer); }

    float HalfHeight() const; // The size, fitted to the screen's shape.
    Rect View() const;        // What it shows, in the world.
    Vec2 Pixels() const;      // The size of its picture.

    // Between the world and the picture's pixels, y up from the lower left corner.
    Vec2 ToScreen(Vec2 world) const;
    Vec2 ToWorld(Vec2 screen) const;

    // The enabled one of the least depth that draws to the screen, if any.
    static Camera* Main();

    void OnDraw(DrawList& list) override;
};
}
