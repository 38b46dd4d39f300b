#pragma once

#include <array>

namespace game
{
// How far a guild has filled its chest, which rises by a grade each time that it is full.
struct ChestProgress
{
    static constexpr int GRADES = 3;
    using Needs = std::array<int, GRADES>; // The stars from each grade to the next.

    int grade = 0;
    int stars = 0; // Count towards the next grade. In the last one the chest stays full.
    int needed = 0;

    static ChestProgress At(int allStars, const Needs& needs);
    float Ratio() const { return needed > 0 ? static_cast<float>(stars) / static_cast<float>(needed) : 0; }
    bool operator==(const ChestProgress&) const = default;
};
}
