#include "platform/draw/text/GlyphPages.h"

#include "platform/draw/text/Fonts.h"

namespace platform
{
namespace
{
constexpr int SIDE = 1024;
constexpr int USUAL_HEIGHT = 256; // a new page comes in the middle of some motion, and must be quick to make
constexpr float MANY_ROWS = 12 * SIDE; // of pixels, on all pages together
constexpr size_t LASTING_PAGES = 6;
}

GlyphPages& GlyphPages::Current()
{
    static GlyphPages pages;
    return pages;
}

const GlyphPages::Glyph& GlyphPages::Get(char32_t character, bool bold, float size, float outline)
{
    static const Glyph BLANK;
    if (!(size + 2 * outline <= SIDE)) // drawing it would take long, and no page could hold it
        return BLANK;

    constexpr float STEP = 8; // sizes are told apart by eighths of a pixel
    const auto steps = [](float pixels)
    { return static_cast<uint64_t>(std::lround(pixels * STEP)) & 0xFFFF; };
    const uint64_t key = character | uint64_t(bold) << 21 | steps(size) << 22 | steps(outline) << 38;
    const auto [entry, isNew] = _glyphs.try_emplace(key);
    Glyph& glyph = entry->second;
    if (!isNew)
        return glyph;

    const Fonts::Picture picture = Fonts::Draw(character, bold, size, outline);
    const Image& image = picture.image;
    if (image.IsEmpty() || image.width > SIDE || image.height > SIDE)
        return glyph;
    glyph.area = FindRoom(image.width, image.height);
    glyph.page = static_cast<int>(_pages.size()) - 1;
    glyph.offset = picture.offset;
    _pages.back().Write(static_cast<int>(glyph.area.x), static_cast<int>(glyph.area.y), image);
    return glyph;
}

Rect GlyphPages::FindRoom(int width, int height)
{
    if (_x + width > SIDE)
    {
        _x = 0;
        _y += _rowHeight + 1;
        _rowHeight = 0;
    }
    if (_pages.empty() || static_cast<float>(_y + height) > _pages.back().Size().y)
    {
        _pages.emplace_back(Image(SIDE, std::max(height, USUAL_HEIGHT)));
        _x = _y = _rowHeight = 0;
    }
    const Rect room{static_cast<float>(_x), static_cast<float>(_y), static_cast<float>(width),
                    static_cast<float>(height)};
    _x += width + 1;
    _rowHeight = std::max(_rowHeight, height);
    return room;
}

void GlyphPages::Tidy()
{
    float rows = 0;
    for (const Texture& page : _pages)
        rows += page.Size().y;
    if (rows > MANY_ROWS)
        KeepFirst(0);
}

void GlyphPages::Trim()
{
    if (_pages.size() > LASTING_PAGES)
        KeepFirst(LASTING_PAGES);
}

void GlyphPages::KeepFirst(size_t pages)
{
    _pages.resize(pages);
    std::erase_if(_glyphs, [this](const auto& entry)
                  { return entry.second.page < 0 || entry.second.page >= std::ssize(_pages); });
    _x = _rowHeight = 0;
    _y = SIDE; // the last of them is full
    ++_number;
}
}
