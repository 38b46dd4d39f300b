/*
 * Checks which special blocks a winning streak brings at each step, and how the setting that lists
 * them is read.
 */
#include "events/streak/WinningHelper.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
class StreakRulesTest : public FreshStart
{
};

TEST_F(StreakRulesTest, EachStepBringsItsBlocks)
{
    EXPECT_TRUE(WinningHelper::GetSpecialBlocks(0).IsNone());
    EXPECT_EQ(WinningHelper::GetSpecialBlocks(2).ToText(), R"({"1":"1"," 2":"1"})");
    // Steps beyond the third bring what the third does.
    EXPECT_EQ(WinningHelper::GetSpecialBlocks(7).ToText(), WinningHelper::GetSpecialBlocks(3).ToText());
    // Of the three parts only 1:2 is a pair.
    FillTable("systems", R"({key: winning_streak_first_items, value: "1:2,x,3:1:5"})");
    EXPECT_EQ(WinningHelper::GetSpecialBlocks(1).ToText(), R"({"1":"2"})")
        << "what is no pair counts nothing";
}
}
}
