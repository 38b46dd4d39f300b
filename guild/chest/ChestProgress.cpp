/*
 * Spends a guild's stars grade by grade until the rest no longer fills the next one.
 */
#include "guild/chest/ChestProgress.h"

namespace game
{
ChestProgress ChestProgress::At(int allStars, const Needs& needs)
{
    int stars = allStars;
    for (int grade = 0; grade < GRADES; ++grade)
    {
        if (stars < needs[grade])
            return {.grade = grade, .stars = stars, .needed = needs[grade]};
        // With needs of 10, 20 and 30, 35 stars leave 25, then 5: grade 2 with 5 of 30.
        stars -= needs[grade];
    }
    return {.grade = GRADES, .stars = needs.back(), .needed = needs.back()};
}
}
