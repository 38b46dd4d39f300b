#pragma once

#include "platform/draw/Rect.h"
#include "platform/draw/pictures/Texture.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace platform
{
template <class T>
class Task;

// Letters that have been drawn once, gathered on a few textures.
class GlyphPages
{
public:
    struct Glyph
    {
        static constexpr int BLANK = -1;
        // A frame in play draws only so many new letters. This one comes with the next.
        static constexpr int LATE = -2;

        int page = BLANK;
        Rect area;   // Its place on the page in pixels, y down.
        Vec2 offset; // The way from the pen to its upper left corner.
    };

    static GlyphPages& Current();

    // Size and outline are in pixels. A letter larger than a page is a blank.
    const Glyph& Get(char32_t character, bool bold, float size, float outline);
    const Texture& Page(int page) const { return _pages[static_cast<size_t>(page)]; }

    // Forgets all letters, and keeps a few pages for the next. Only between two drawings: what was given
    // out before is void then, and the number has changed.
    void BeginAnew();
    void Tidy(); // Called before each drawing. Begins anew when there are many pages, or on another device.
    uint32_t Number() const { return _number; }

private:
    Rect FindRoom(int width, int height);
    void TurnPage(int height);
    Task<void> MakePageAhead();

    std::unordered_map<uint64_t, Glyph> _glyphs;
    std::vector<Texture> _pages;
    size_t _filled = 0;         // The number of pages with letters.
    bool _isMakingPage = false; // One more page is being made ahead.
    int _newLetters = 0;        // Counted in this drawing.
    int _x = 0;                 // The last filled page's current row is free from here on.
    int _y = 0;
    int _rowHeight = 0;
    uint32_t _number = 1;
    uint32_t _device = 0; // The device that the pages lie on.
};
}
