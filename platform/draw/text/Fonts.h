#pragma once

#include "platform/draw/pictures/Image.h"
#include "platform/scene/Vec.h"

namespace platform
{
// The program's typeface, NanumSquareRound; a character that it lacks comes from a plainer one of
// the same makers, and a sign or a letter of a foreign script from faces that have nearly all.
class Fonts
{
public:
    // As shares of the letters' size. Two lines that follow each other are ASCENT + DESCENT apart.
    static constexpr float ASCENT = 0.93f;
    static constexpr float DESCENT = 0.25f;
    static float Advance(char32_t character, bool bold);

    // White on transparent. The picture's upper left corner lies at `offset` from the pen on the
    // base line, in pixels, y down.
    struct Picture
    {
        Image image;
        Vec2 offset;
    };
    // Size and outline are in pixels; an outline surrounds the letter and fills it too.
    static Picture Draw(char32_t character, bool bold, float size, float outline);
};
}
