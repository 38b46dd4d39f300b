#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/draw/Gradient.h"
#include "platform/draw/Painter.h"
#include "platform/ui/Widget.h"

namespace platform
{
// A sprite in its rectangle. One with borders is nine-sliced; without a sprite it is a plain box.
class Picture final : public Widget
{
public:
    // FILLED shows the part that `fill` tells. FITTED keeps the sprite's proportions within the
    // rectangle; COVERING does too, and lets it stand out rather than leave a gap.
    NAMED_MEMBER_ENUM(Mode, int, STRETCHED, FILLED, FITTED, COVERING);

    Watched<Sprite> sprite{*this};
    Mode mode = Mode::STRETCHED;
    Fill fill;
    bool showsBox = false; // Shows a box of plain colour while there is no sprite.
    Gradient gradient;     // Colours its corners.

    float FillAmount() const { return fill.amount; }
    void SetFillAmount(float amount); // 0 to 1. Makes the picture a filled one.
    // Gives the rectangle the sprite's own size.
    void SetNativeSize();

    float PreferredSize(int axis) const override;
    void Draw(Painter& painter) override;
    void ForEachPicture(const PictureCall& call) const override { call(sprite->Texture()); }

private:
    Rect Frame() const; // The rectangle in which the sprite is drawn.
};
}
