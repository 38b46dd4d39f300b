/*
 * Checks how a total of stars is spread over chests that take 10, 20 and 30: 40 fills two and
 * leaves 10 of 30 in the third.
 */
#include "guild/chest/ChestProgress.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
TEST(ChestProgressTest, AFullChestRisesAndTheLastStaysFull)
{
    for (const auto& [stars, progress] : {std::pair{5, ChestProgress{0, 5, 10}},
                                          {10, {1, 0, 20}},
                                          {40, {2, 10, 30}},
                                          {60, {3, 30, 30}},
                                          {100, {3, 30, 30}}})
        EXPECT_EQ(ChestProgress::At(stars, {10, 20, 30}), progress) << stars;
}
}
}
