#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/draw/Batches.h"
#include "platform/draw/Color.h"
#include "platform/draw/MaskShape.h"
#include "platform/draw/Mesh.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/pictures/Sprite.h"

#include <span>

namespace platform
{
class TextBlock;
struct Gradient;

// How much of a picture is shown, as in gauges and cool-down discs.
struct Fill
{
    // Radial is around the centre.
    NAMED_MEMBER_ENUM(Method, int, HORIZONTAL, VERTICAL, RADIAL);
    // The start is at the left or below; radial: the middle of the lower edge. The end is opposite.
    NAMED_MEMBER_ENUM(From, int, START, END);

    Method method = Method::HORIZONTAL;
    From from = From::START;
    bool clockwise = true; // For the radial method.
    float amount = 1;      // 0 to 1
    bool operator==(const Fill&) const = default;
};

// What renderers draw with. Coordinates are the object's own, y up; every picture is multiplied
// with the current colour.
class Painter
{
public:
    // ---- Pictures. No sprite, or one whose texture was destroyed, draws nothing.
    void DrawSprite(const Sprite& sprite) { DrawSprite(sprite, sprite.Frame()); }
    void DrawSprite(const Sprite& sprite, const Rect& frame);
    void DrawSliced(const Sprite& sprite, const Rect& frame, bool withCenter = true);
    void DrawFilled(const Sprite& sprite, const Rect& frame, const Fill& fill);
    void DrawBox(const Rect& box); // Fills it with plain colour.
    void DrawMesh(const Texture& texture, std::span<const Vertex> vertices, std::span<const int> indices);
    void DrawText(TextBlock& text, const Rect& box);

    // ---- State. Set for each renderer before its Draw; changes last until the end of that.
    const Color& GetColor() const { return _color; }
    void SetColor(const Color& color) { _color = color; }
    void SetBlend(Blend blend) { _blend = blend; }
    const Affine& Place() const { return _place; } // Leads from the object's coordinates to pixels, y down.
    void SetPlace(const Affine& place) { _place = place; }
    void SetMask(const MaskShape* mask) { _mask = mask; } // Without a mask all is shown.
    // Colours the corners of sprites and boxes by their place in the area, until it is set to none.
    void SetGradient(const Gradient* gradient, const Rect& area = {});

    // ---- For the drawing system
    void Begin(SDL_Renderer* device) { _batches.Begin(device); }
    void SetScreenScale(float pixelsPerUnit) { _screenScale = pixelsPerUnit; }
    // Called once a frame, at the text's place: puts the letters that it lacks on their pages.
    void BakeText(const TextBlock& text);
    void Flush() { _batches.Send(); }                     // Called when the picture is complete.
    int CountBatches() const { return _batches.Count(); } // Counts since Begin.

private:
    using Bytes = std::array<uint8_t, 4>;

    bool Use(const Texture& texture); // False if there is nothing to draw.
    bool UseForSprites(const Texture& texture);
    void Use(SDL_Texture* texture, bool isOpaque);
    Bytes ToBytes(const Color& color) const;
    Vec2 ToPixels(Vec2 local) const { return _place * Vec3(local); }

    // The part of a sprite between two shares of its size, over a part of the frame.
    void AddPart(const SpriteData& sprite, const Rect& frame, Vec2 from, Vec2 to, Vec2 drawnFrom,
                 Vec2 drawnTo);
    void AddTiles(const Rect& box, Vec2 low, Vec2 high); // Both corners are pixels of the picture in use.
    void AddQuad(const Rect& box, Vec2 uvLow, Vec2 uvHigh);
    void AddPolygon(std::span<const Corner> corners);
    void AddLetters(const TextBlock& text, const Rect& box);
    void DrawSpriteText(const TextBlock& text, const Rect& box);
    void FillRadial(const Sprite& sprite, const Rect& frame, const Fill& fill);

    Batches _batches;
    float _screenScale = 1;
    Vec2 _pixel;    // One pixel of the texture, as a share of its size.
    Texture _tiled; // The texture that sprites are drawn from, if it lies on the device in tiles.
    Color _color;
    Blend _blend = Blend::NORMAL;
    Affine _place;
    const MaskShape* _mask = nullptr;
    const Gradient* _gradient = nullptr;
    Rect _gradientArea;
    std::vector<Corner> _mesh; // Room for the corners of one.
};
}
