/*
 * Measures and draws through one mutable text block, which gets the current text and style before
 * each use.
 */
#include "platform/ui/Label.h"

#include "platform/draw/Painter.h"
#include "platform/scene/template/Fields.h"

namespace platform
{
FIELDS(Label, text, style, takesTouch)

TextBlock& Label::Written() const
{
    _block.SetText(*text);
    _block.SetStyle(*style);
    return _block;
}

const TextBlock& Label::Block() const
{
    Written().SetBox(Size());
    return _block;
}

float Label::PreferredSize(int axis) const
{
    // Rounded up, so the side isn't smaller than the text: 80.2 gives 81.
    return std::ceil(axis == 0 ? PreferredWidth() : PreferredHeight());
}

void Label::Draw(Painter& painter)
{
    // Called for its effect: it brings _block up to date.
    Block();
    painter.DrawText(_block, GetRect().Area());
}
}
