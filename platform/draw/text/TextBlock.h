#pragma once

#include "platform/draw/Rect.h"
#include "platform/draw/text/TextStyle.h"

#include <memory>
#include <string>
#include <string_view>

namespace platform
{
// A text set in its box, ready to be measured and drawn. It is set anew only after a change.
class TextBlock
{
public:
    TextBlock();
    explicit TextBlock(std::string text, TextStyle style = {});
    ~TextBlock();
    TextBlock(TextBlock&&) noexcept;
    TextBlock& operator=(TextBlock&&) noexcept;

    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);
    const TextStyle& Style() const { return _style; }
    void SetStyle(const TextStyle& style);
    // A side of 0 has no limit.
    void SetBox(Vec2 size);
    Vec2 Box() const { return _box; }

    // What it needs on one line; and what it needs within a width, which is the box's unless said.
    float PreferredWidth() const;
    float PreferredHeight() const { return PreferredHeight(_box.x); }
    float PreferredHeight(float width) const;
    // What is drawn, after shrinking: the size of letters, and the number of lines.
    float FittedSize() const;
    int LineCount() const;
    // For carets: the place before the character at that byte of the text, and back. From the
    // box's lower left corner; a caret is as high as its line.
    Rect Caret(size_t byte) const;
    size_t ByteAt(Vec2 point) const;

private:
    friend class Painter;
    struct Layout;

    Layout& Laid() const;

    std::string _text;
    TextStyle _style;
    Vec2 _box;
    mutable std::unique_ptr<Layout> _layout; // Null after a change.
};
}
