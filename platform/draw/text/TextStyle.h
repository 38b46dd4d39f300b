#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/draw/Color.h"
#include "platform/draw/Gradient.h"
#include "platform/draw/text/SpriteFont.h"
#include "platform/scene/Vec.h"

#include <memory>

namespace platform
{
NAMED_ENUM(AlignX, int, LEFT, CENTER, RIGHT);
NAMED_ENUM(AlignY, int, TOP, MIDDLE, BOTTOM);

// How a text looks. Lengths are in units. What other players wrote is shown without `tags`.
struct TextStyle
{
    float size = 30;
    bool bold = false;
    Color color;
    AlignX alignX = AlignX::CENTER;
    AlignY alignY = AlignY::MIDDLE;
    // Breaks lines at the box's width: between words, in Hangul between syllables if need be.
    bool wraps = true;
    float lineSpacing = 1; // A share of the font's own.
    // Above 0, a text too large for its box shrinks down to this size. If it stands on one line and is still
    // too wide, it ends with an ellipsis.
    float leastSize = 0;
    bool tags = true; // Reads <color=#rrggbb>, <size=24> and <b>, closed by </color>, </size>, </b>.
    Color outline{0, 0, 0, 1};
    float outlineWidth = 0; // 0: none
    Color shadow{0, 0, 0, 0.5f};
    Vec2 shadowOffset;                         // 0, 0: none
    Gradient gradient;                         // Takes the place of `color` unless it is empty.
    std::shared_ptr<const SpriteFont> sprites; // Take the place of letters.

    bool operator==(const TextStyle&) const = default;
};

// Words in any order, each changing a part of the style. Bare words: the size, a colour, bold, left,
// center, right, top, middle, bottom, nowrap, notags. The others have values, separated by commas:
//   "32 bold #7a4a22 left outline=3,white shadow=0,-2,#00000040 least=20 line=1.2"
//   "gradient=white,#ffcc44 font=Font/score_"
bool FromText(std::string_view text, TextStyle& style);
}
