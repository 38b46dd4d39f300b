/*
 * Gives each boost grade its fixed word, colours and sound, and writes the word on a label. The
 * looks are built on the first call of Of and live until the program ends, so the returned
 * reference can be kept.
 */
#include "versus/league/boosts/BoostLook.h"

#include "platform/ui/Label.h"

namespace game
{
using platform::Color;

const BoostLook& BoostLook::Of(RoyalBoost::EBoostGrade grade)
{
    static const BoostLook COMMON{
        "NORMAL", Color::Of255(126, 104, 84), {1.00f, 1.00f, 1.00f, 1}, "sfx_royal_boost_nr"};
    static const BoostLook RARE{
        "RARE", Color::Of255(24, 110, 208), {0.75f, 0.89f, 1.00f, 1}, "sfx_royal_boost_nr"};
    static const BoostLook UNIQUE{
        "UNIQUE", Color::Of255(136, 52, 204), {0.89f, 0.78f, 1.00f, 1}, "sfx_royal_boost_u"};
    static const BoostLook LEGEND{
        "LEGEND", Color::Of255(206, 84, 10), {1.00f, 0.89f, 0.54f, 1}, "sfx_royal_boost_l"};
    using enum RoyalBoost::EBoostGrade;
    switch (grade)
    {
    case Rare:
        return RARE;
    case Unique:
        return UNIQUE;
    case Legend:
        return LEGEND;
    // Common lands here, and so does a value without a case, so that there is a look for every
    // grade.
    default:
        return COMMON;
    }
}

void BoostLook::Name(platform::Label& label) const
{
    label.text = std::string(word);
    // The grade's colour goes to the outline alone; the rest of the label's style stays.
    label.style.Change([this](platform::TextStyle& style) { style.outline = wordColor; });
}
}
