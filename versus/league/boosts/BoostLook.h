#pragma once

#include "platform/draw/Color.h"
#include "versus/league/boosts/RoyalBoost.h"

#include <string_view>

namespace platform
{
class Label;
}

namespace game
{
// What tells the grades of boosts apart, wherever they show.
struct BoostLook
{
    static const BoostLook& Of(RoyalBoost::EBoostGrade grade);
    void Name(platform::Label& label) const; // Writes the word in its colour.

    std::string_view word;
    platform::Color wordColor;
    platform::Color panelTint;
    std::string_view sound; // Plays as one is drawn.
};
}
