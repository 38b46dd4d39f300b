/*
 * Keeps a text with its style and box, and lays it out only when a result is asked for. The
 * setters drop the layout if the value really changes, and Laid makes it again on the next call
 * that needs it. The preferred sizes are measured with layouts of their own, so they leave the
 * kept one alone.
 */
#include "platform/draw/text/TextBlock.h"

#include "platform/draw/text/TextLayout.h"

namespace platform
{
TextBlock::TextBlock() = default;
TextBlock::TextBlock(std::string text, TextStyle style) : _text(std::move(text)), _style(std::move(style)) {}
TextBlock::~TextBlock() = default;
TextBlock::TextBlock(TextBlock&&) noexcept = default;
TextBlock& TextBlock::operator=(TextBlock&&) noexcept = default;

void TextBlock::SetText(std::string_view text)
{
    if (text == _text)
        return;
    _text = text;
    _layout.reset();
}

void TextBlock::SetStyle(const TextStyle& style)
{
    if (style == _style)
        return;
    _style = style;
    _layout.reset();
}

void TextBlock::SetBox(Vec2 size)
{
    if (size == _box)
        return;
    _box = size;
    _layout.reset();
}

TextBlock::Layout& TextBlock::Laid() const
{
    if (!_layout)
        _layout.reset(new Layout{TextLayout(_text, _style, _box), {}});
    return *_layout;
}

float TextBlock::PreferredWidth() const
{
    // An empty box has no limits, so the text neither wraps nor shrinks here.
    return TextLayout(_text, _style, {}).size.x;
}

float TextBlock::PreferredHeight(float width) const
{
    return TextLayout(_text, _style, {width, 0}).size.y;
}

float TextBlock::FittedSize() const
{
    return _style.size * Laid().text.scale;
}

int TextBlock::LineCount() const
{
    return static_cast<int>(Laid().text.lines.size());
}

Rect TextBlock::Caret(size_t byte) const
{
    const TextLayout& text = Laid().text;
    const auto atLine = [](const TextLayout::Line& line, float x)
    { return Rect{x, line.y - line.descent, 0, line.ascent + line.descent}; };
    for (const TextLayout::Line& line : text.lines)
    {
        for (int i = line.first; i < line.end; ++i)
        {
            // A byte inside a tag has no place of its own, so the caret goes before the next
            // character that has one.
            if (text.places[i].look.byte >= byte)
                return atLine(line, text.places[i].pen.x);
        }
    }
    if (text.lines.empty())
    {
        // The caret stands as if a letter stood there.
        const TextLayout letter("|", _style, _box);
        // Adds no, half or the whole advance by alignment, so a centred caret stands at the middle
        // of the box.
        return atLine(letter.lines[0], letter.places[0].pen.x +
                                           letter.places[0].advance * static_cast<float>(_style.alignX) / 2);
    }
    const TextLayout::Line& last = text.lines.back();
    // After a final line break the last line has no characters to measure from.
    if (last.first == last.end)
        return atLine(last, _box.x * static_cast<float>(_style.alignX) / 2);
    const TextLayout::Place& end = text.places[last.end - 1];
    return atLine(last, end.pen.x + end.advance);
}

size_t TextBlock::ByteAt(Vec2 point) const
{
    const TextLayout& text = Laid().text;
    for (const TextLayout::Line& line : text.lines)
    {
        // The last line also takes the points below it, as the first takes those above.
        if (point.y < line.y - line.descent && &line != &text.lines.back())
            continue;
        for (int i = line.first; i < line.end; ++i)
        {
            const TextLayout::Place& place = text.places[i];
            // The left half of a character means before it, the right half after it. A line break
            // is never passed, so the caret stays on its line.
            if (point.x < place.pen.x + place.advance / 2 || place.look.character == '\n')
                return place.look.byte;
        }
        if (line.end < static_cast<int>(text.places.size()))
            return text.places[line.end].look.byte;
        break;
    }
    return _text.size();
}
}
