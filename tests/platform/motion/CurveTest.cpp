/*
 * Checks curves through timed keys, and Bezier curves from control points, against values worked
 * out by hand. Curves are read at their keys, between them and beyond both ends, under several
 * wrap modes and from text.
 */
#include "platform/motion/Curve.h"

#include "platform/motion/Bezier.h"

#include <gtest/gtest.h>

namespace platform
{
TEST(CurveTest, PassesItsKeysFlatAtTheEndsAndSmoothBetween)
{
    EXPECT_EQ(Curve().At(0.5f), 0);
    // The inner key comes last in the list, yet it counts at its time of 0.4.
    const Curve curve{{0, 0}, {1, 0}, {0.4f, 10}};
    EXPECT_FLOAT_EQ(curve.At(0.4f), 10);
    EXPECT_EQ(curve.At(-1), 0);
    EXPECT_EQ(curve.At(2), 0);
    const float step = 1e-3f;
    // A straight line to the inner key would already stand at 10 / 0.4 * 0.001 = 0.025 here and
    // fail.
    EXPECT_NEAR(curve.At(step), 0, 0.01);
    EXPECT_NEAR(curve.At(1 - step), 0, 0.01);
    EXPECT_NEAR(curve.At(0.4f + step) - 10, 10 - curve.At(0.4f - step), 0.01) << "no corner at the inner key";
    EXPECT_NEAR(Curve::Straight({{0, 1}, {2, 5}}).At(0.5f), 2, 1e-5);
}

TEST(CurveTest, WrapsAsEachSideSays)
{
    struct Case
    {
        WrapMode mode;
        float time, value;
    };
    // Past the end, LOOP takes 1.25 to 0.25 and PING_PONG turns back to 0.75. Time 1 itself stays
    // on the last key under LOOP and does not wrap to 0.
    for (const Case& c : {Case{WrapMode::DEFAULT, 1.25f, 1}, Case{WrapMode::ONCE, 1.25f, 1},
                          Case{WrapMode::CLAMP_FOREVER, 9, 1}, Case{WrapMode::LOOP, 1.25f, 0.25f},
                          Case{WrapMode::LOOP, -0.25f, 0.75f}, Case{WrapMode::PING_PONG, 1.25f, 0.75f},
                          Case{WrapMode::PING_PONG, 2.25f, 0.25f}, Case{WrapMode::PING_PONG, -0.25f, 0.25f},
                          Case{WrapMode::LOOP, 1, 1}})
    {
        Curve curve = Curve::Straight({{0, 0}, {1, 1}});
        curve.before = curve.after = c.mode;
        EXPECT_NEAR(curve.At(c.time), c.value, 1e-5) << EnumName(c.mode) << " at " << c.time;
    }
}

TEST(CurveTest, ReadsTemplates)
{
    Curve curve;
    EXPECT_TRUE(FromText("straight 0 0, 2 4", curve));
    EXPECT_FLOAT_EQ(curve.At(0.5f), 1);
    // The second key has a time but no value.
    EXPECT_FALSE(FromText("0 0, 2", curve));
}

TEST(BezierTest, RunsFromTheFirstPointToTheLast)
{
    const std::array<Vec3, 5> points{{{}, {}, {1, 0}, {}, {}}};
    // At half time the middle one of five points weighs 6 * 0.5^4 = 0.375, and the others lie at
    // 0.
    EXPECT_NEAR(Bezier(points, 0.5f).x, 0.375f, 1e-6);
    EXPECT_EQ(Bezier(std::array<Vec2, 3>{{{1, 2}, {9, 9}, {3, 4}}}, 1), Vec2(3, 4));
}
}
