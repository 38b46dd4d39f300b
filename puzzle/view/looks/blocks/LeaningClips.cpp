/*
 * Builds the name of a leaning clip from a stem and a draw code, so that looks with different
 * clips can share one table of endings.
 */
#include "puzzle/view/looks/blocks/LeaningClips.h"

#include "puzzle/view/ETileDrawType.h"

namespace game
{
std::string LeaningClip(std::string_view stem, uint8_t drawType)
{
    // In the order of their draw codes.
    constexpr std::string_view ENDINGS[] = {"_hint_top",
                                            "_hint_bottom",
                                            "_hint_left",
                                            "_hint_right",
                                            "_tension_center",
                                            "_tension_top",
                                            "_tension_left_top",
                                            "_tension_right_top",
                                            "_tension_bottom",
                                            "_tension_left_bottom",
                                            "_tension_right_bottom",
                                            "_tension_left",
                                            "_tension_right"};
    // This check keeps the index below within the 13 endings.
    if (drawType < ETileDrawType::HINT_TOP || drawType > ETileDrawType::TENSION_RIGHT)
        return {};
    // HINT_TOP gives index 0, so the stem "FX1_NormalBlock" becomes "FX1_NormalBlock_hint_top".
    // The codes must run without gaps up to TENSION_RIGHT at index 12.
    return std::string(stem).append(ENDINGS[drawType - ETileDrawType::HINT_TOP]);
}
}
