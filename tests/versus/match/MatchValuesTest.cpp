/*
 * Checks the numbers a match is balanced by, which MatchValues takes from a lookup by key, and the
 * rule for announcing how many players remain. With an empty table the lookup returns the fallback
 * that MatchValues passes along, so those tests pin the built-in values. Most cases stand on both
 * sides of a threshold, to fix which side the limit itself belongs to.
 */
#include "versus/match/rules/MatchValues.h"

#include "versus/match/rules/RemainFive.h"

#include <gtest/gtest.h>

#include <map>

namespace game
{
namespace
{
MatchValues Values(std::map<std::string, std::string, std::less<>> table = {})
{
    // The lambda refers to the table, which is gone after the statement that calls Values, so the
    // lookup holds only while MatchValues is being constructed.
    return MatchValues(
        [&](std::string_view key, std::string_view fallback)
        {
            // std::less<> in the map's type lets find take the string_view without building a
            // string.
            const auto row = table.find(key);
            return row == table.end() ? std::string(fallback) : row->second;
        });
}

TEST(MatchValues, ChangeWithTheGame)
{
    const MatchValues values = Values();
    // Limits belong to the lower step: 15 players still give 5 seconds and 5 give 4.
    const std::pair<int, float> FUSES[] = {{16, 6}, {15, 5}, {6, 5}, {5, 4}};
    for (const auto& [players, seconds] : FUSES)
        EXPECT_EQ(values.RoyalBombInitialTime(players), seconds) << players;
    const std::pair<int, int> BONUSES[] = {{25, 3}, {21, 3}, {20, 2}, {11, 2}, {10, 0}, {0, 0}};
    for (const auto& [place, seconds] : BONUSES)
        EXPECT_EQ(values.RoyalBombBonusTime(place), seconds) << place;
    // Seconds played, then seconds won. Exactly 30 still earns the 2 of the early game, and 30.5
    // earns 1.
    const std::pair<float, float> WON[] = {{30, 2}, {30.5f, 1}, {60, 0.25f}, {61, 0.1f}};
    for (const auto& [played, seconds] : WON)
        EXPECT_EQ(values.BlitzAddSecond(played, 1), seconds) << played;
    const std::pair<int, float> KNOCK_OUTS[] = {{0, 15}, {1, 15}, {2, 10}, {3, 5}, {7, 5}};
    for (const auto& [rank, seconds] : KNOCK_OUTS)
        EXPECT_EQ(values.RoyalKoBonusTime(rank), seconds) << rank;
}

TEST(MatchValues, BombsCostMoreAsTheGameGoesOn)
{
    const MatchValues values = Values({{"blitz_attack_reduction_time", "1:2:3"},
                                       {"blitz_attack_reduction_time_30", "4:5"},
                                       {"blitz_attack_reduction_time_60", "7:8:9"}});
    // The first argument is an index from 0 and the second picks the list: 29 reads 1:2:3, 30
    // reads 4:5. An index outside the list is held at its nearest end, so 9 gives the last item
    // and -2 the first.
    EXPECT_EQ(values.BlitzDamage(1, 29), 2);
    EXPECT_EQ(values.BlitzDamage(1, 30), 5);
    EXPECT_EQ(values.BlitzDamage(9, 75), 9);
    EXPECT_EQ(values.BlitzDamage(-2, 0), 1);
}

TEST(MatchValues, BotsFollowThePlayersLeague)
{
    const MatchValues values = Values();
    const std::pair<int, int> LEVELS[] = {{-5, 1}, {989, 1}, {990, 2}, {1109, 5}, {1110, 7}};
    for (const auto& [score, level] : LEVELS)
        EXPECT_EQ(values.RoyalBotTargetingLevelCondition(score), level) << score;
    EXPECT_EQ(values.RoyalBotTargetingRule(9).least, 2);
    EXPECT_EQ(values.RoyalBotTargetingRule(0).most, 1);
    EXPECT_EQ(MatchValues::RoyalAILevelToGrade(7), 17);
    EXPECT_EQ(MatchValues::RoyalAILevelToGrade(8), 1);
}

TEST(MatchValues, AShortListIsNoList)
{
    const MatchValues values = Values({{"blitz_ko_bonus_time", "9"},
                                       {"test_royal_bomb_explode_time", ""},
                                       {"blitz_timer", "x:1"},
                                       {"royal_bot_targeting_rule", "1-1"},
                                       {"blitz_bomb_bonus_time", "11"}});
    EXPECT_EQ(values.RoyalKoBonusTime(3), 5);
    EXPECT_EQ(values.RoyalBombInitialTime(1), 4);
    EXPECT_EQ(values.BlitzAddSecond(0, 5), 6);
    EXPECT_EQ(values.RoyalBotTargetingRule(7).most, 3);
    // Here the built-in list does not come back: place 20 earns 2 without a table, but 0 with this
    // lone number.
    EXPECT_EQ(values.RoyalBombBonusTime(20), 0);
}

TEST(RemainFive, IsToldAtEachMultipleOfFive)
{
    struct Case
    {
        int before, now;
        bool isTold;
    };
    // A fall onto or past a multiple of five is told, as 11 to 9 passes 10. Leaving one is not,
    // nor is a rise, and 6 to 1 stays silent although it passes 5.
    const Case CASES[] = {{16, 15, true}, {15, 14, false}, {11, 9, true},   {7, 5, true},
                          {6, 4, true},   {5, 4, false},   {18, 16, false}, {4, 3, false},
                          {9, 9, false},  {0, 16, false},  {6, 1, false}};
    for (const Case& each : CASES)
        EXPECT_EQ(IsRemainFive(each.before, each.now, 20), each.isTold) << each.before << " to " << each.now;
    EXPECT_FALSE(IsRemainFive(11, 9, 10));
}
}
}
