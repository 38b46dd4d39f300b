#pragma once

#include "platform/draw/text/TextBlock.h"
#include "platform/ui/Widget.h"

#include <string>

namespace platform
{
// A text in its rectangle.
class Label final : public Widget
{
public:
    Label() { takesTouch = false; }

    Watched<std::string> text{*this};
    Watched<TextStyle> style{*this};

    // What the text needs on one line, and within a width.
    float PreferredWidth() const { return Written().PreferredWidth(); }
    float PreferredHeight() const { return PreferredHeight(GetRect().Width()); }
    float PreferredHeight(float width) const { return Written().PreferredHeight(width); }
    // The text as it is set in the rectangle.
    const TextBlock& Block() const;

    float PreferredSize(int axis) const override;
    void Draw(Painter& painter) override;
    const TextBlock* Lettering() const override { return &Block(); }

private:
    TextBlock& Written() const;

    mutable TextBlock _block;
};
}
