/*
 * Checks plane geometry, weighted choice, range tests and Bezier curves on small values that can
 * be worked out by hand.
 */
#include "framework/core/math/QELMath.h"

using namespace game;
using platform::Vec2;

namespace
{
TEST(QELMath, SegmentsMeetOnlyWithinBothOfThem)
{
    // The last two pairs cross only when lengthened: at (4.5, 4.5), past the end of the first
    // segment, and at (1, 1), past the end of the second.
    struct
    {
        Vec2 a1, a2, b1, b2;
        std::optional<Vec2> point;
    } const cases[] = {
        {{0, 0}, {2, 2}, {0, 2}, {2, 0}, Vec2{1, 1}},
        {{0, 0}, {2, 0}, {1, 0}, {1, 5}, Vec2{1, 0}},   // touching
        {{0, 0}, {1, 0}, {0, 0}, {0, 1}, std::nullopt}, // the same start
        {{0, 0}, {1, 0}, {0, 1}, {1, 1}, std::nullopt}, // parallel
        {{0, 0}, {2, 2}, {0, 9}, {9, 0}, std::nullopt},
        {{0, 0}, {9, 9}, {0, 2}, {0.5f, 1.5f}, std::nullopt},
    };
    for (const auto& [a1, a2, b1, b2, point] : cases)
    {
        EXPECT_EQ(QELMath::GetIntersectPoint(a1, a2, b1, b2), point);
        EXPECT_EQ(QELMath::HasIntersectPoint(a1, a2, b1, b2), point.has_value());
    }
}

TEST(QELMath, WeightsSetTheChances)
{
    // The fixed seed makes each run draw the same numbers.
    platform::Generator generator(1);
    EXPECT_EQ(QELMath::GetWeightedRandom<std::string>({}, generator), "");
    int heavy = 0;
    for (int i = 0; i < 4000; ++i)
    {
        EXPECT_EQ(QELMath::GetWeightedRandom<char>({{'b', 0}, {'a', 1}}, generator), 'a');
        heavy += QELMath::GetWeightedRandom<char>({{'a', 1}, {'b', 3}}, generator) == 'b';
    }
    // Weight 3 of 4 gives 3000 hits in 4000 draws. The standard deviation is about 27, so 120
    // leaves ample room.
    EXPECT_NEAR(heavy, 3000, 120);
}

TEST(QELMath, BoundsComeInAnyOrder)
{
    // The flags belong to the lower and the upper bound, whichever is passed first: 5 is let in
    // here as the lower one.
    EXPECT_TRUE(QELMath::CheckInnerValue(5, 10, 5, true, false));
    EXPECT_FALSE(QELMath::CheckInnerValue(10, 5, 10, true, false));
    EXPECT_FALSE(QELMath::CheckInnerValue(5, 5, 10, false, true));
    EXPECT_TRUE(QELMath::CheckInnerValue(10, 5, 10, false, true));
}

TEST(QELMath, CurvesRunFromStartToEnd)
{
    // At 0.5 the points weigh 1/4, 1/2 and 1/4, so y is 4 / 2 = 2.
    EXPECT_EQ(QELMath::Bezier2({0, 0}, {2, 4}, {4, 0}, 0.5f), (Vec2{2, 2}));
    EXPECT_EQ(QELMath::Bezier3({0, 0, 0}, {0, 4, 8}, {4, 4, 8}, {4, 0, 0}, 0.5f), (platform::Vec3{2, 3, 6}));
    EXPECT_EQ(QELMath::Bezier2({1, 2}, {2, 4}, {4, 7}, 1), (Vec2{4, 7}));
}
}
