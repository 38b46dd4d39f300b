#pragma once

#include "platform/draw/Rect.h"
#include "platform/draw/pictures/Texture.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace platform
{
// Letters that have been drawn once, gathered on a few textures.
class GlyphPages
{
public:
    struct Glyph
    {
        int page = -1; // none for a blank
        Rect area;     // on the page, in pixels, y down
        Vec2 offset;   // of its upper left corner from the pen
    };

    static GlyphPages& Current();

    // `size` and `outline` in pixels. A letter larger than a page is a blank.
    const Glyph& Get(char32_t character, bool bold, float size, float outline);
    const Texture& Page(int page) const { return _pages[static_cast<size_t>(page)]; }

    // Begins anew when there are many pages. Only between two drawings: what was given out before
    // is void then, and the number has changed.
    void Tidy();
    // Keeps only the first pages, which hold the letters of the screens that come again and again. For
    // a change of scene; the rule of Tidy holds.
    void Trim();
    uint32_t Number() const { return _number; }

private:
    Rect FindRoom(int width, int height);
    void KeepFirst(size_t pages);

    std::unordered_map<uint64_t, Glyph> _glyphs;
    std::vector<Texture> _pages;
    int _x = 0; // free from here on in the last page's current row
    int _y = 0;
    int _rowHeight = 0;
    uint32_t _number = 1;
};
}
