#pragma once

#include "platform/draw/Color.h"
#include "platform/draw/Rect.h"
#include "platform/draw/text/TextBlock.h"
#include "platform/draw/text/TextMarkup.h"

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

namespace platform
{
// Where each character of a text stands. Places are units from the box's lower left corner.
struct TextLayout
{
    struct Place
    {
        StyledCharacter look; // Its size is the fitted one.
        Vec2 pen;             // The place on the base line.
        float advance;
    };
    struct Line
    {
        int first; // A place in `places`. The last may be a blank that hangs over the edge.
        int end;
        float width;
        float ascent;
        float descent;
        float y = 0; // The height of the base line.
    };

    TextLayout(std::string_view text, const TextStyle& style, Vec2 box);

    std::vector<Place> places;
    std::vector<Line> lines;
    Vec2 size;
    float scale = 1; // What best fit made of the letters' size.
};

// The letters of a layout as pictures on glyph pages, for one scale of the screen.
struct BakedText
{
    struct Letter
    {
        int page;
        Rect box; // units
        Rect uv;
        std::array<Color, 4> colors; // From the lower left corner, counter-clockwise.
    };

    float pixelsPerUnit = 0;
    float lastScale = 0; // The scale at which it was last seen.
    uint32_t pagesNumber = 0;
    bool lacksLetters = false;   // The missing letters come with the next frame.
    std::vector<Letter> letters; // First shadows, then outlines, then faces.
};

struct TextBlock::Layout
{
    TextLayout text;
    BakedText baked;
};
}
