#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/draw/Color.h"
#include "platform/draw/SortingLayers.h"
#include "platform/scene/Behaviour.h"

#include <functional>
#include <optional>

namespace platform
{
class Painter;
class TextBlock;
class Texture;

NAMED_ENUM(Blend, int, NORMAL, ADDITIVE, MULTIPLY);

using PictureCall = std::function<void(const Texture& picture)>;

// A behaviour that can be seen. All renderers share one order: camera depth, then sorting layer,
// order, z (the smaller the nearer), tree order.
class Renderer : public Behaviour
{
public:
    // Draws in the object's own coordinates. Colour, blend mode and clipping are set already.
    virtual void Draw(Painter& painter) = 0;
    // The text that Draw will draw, in its box.
    virtual const TextBlock* Lettering() const { return nullptr; }
    // The pictures that Draw shows now or later, for PreloadPictures.
    virtual void ForEachPicture(const PictureCall& call) const {}
    // Whether a finger at that place in the world is on it, and is not meant for what lies behind.
    virtual bool IsTouchedAt(Vec2 world) const { return false; }

    // Multiplied with the tints of the groups above.
    const Color& GetColor() const { return _color; }
    void SetColor(const Color& color) { _color = color; }
    void SetAlpha(float alpha) { _color.a = alpha; }
    Blend GetBlend() const { return _blend; }
    void SetBlend(Blend blend) { _blend = blend; }

    // Without a sorting of its own it stands where the canvas above it stands, one after the
    // other in tree order, whatever its z.
    const std::optional<Sorting>& GetSorting() const { return _sorting; }
    void SetSorting(std::optional<Sorting> sorting) { _sorting = sorting; }
    int Order() const { return _sorting ? _sorting->order : 0; }
    void SetOrder(int order) { _sorting = Sorting{_sorting ? _sorting->layer : 0, order}; }
    void SetSortingLayer(int layer) { _sorting = Sorting{layer, Order()}; }

    void OnDraw(DrawList& list) override;
    void CopyState(const Renderer& source);

private:
    Color _color;
    Blend _blend = Blend::NORMAL;
    std::optional<Sorting> _sorting;
};
}
