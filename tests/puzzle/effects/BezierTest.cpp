/*
 * Flies one object along curves in a world whose clock the tests step by hand. A flight is started
 * through IGBezier, Pass moves time on, and then the object's position, its rotation or the number
 * of callbacks is compared. Two tests take the object away in mid-flight and still expect the
 * callback.
 */
#include "platform/scene/World.h"
#include "puzzle/effects/flights/IGBezier.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
using platform::Vec2;
using platform::Vec3;

class BezierTest : public testing::Test
{
protected:
    void Pass(int quarters)
    {
        // Time goes in quarter seconds rather than in one leap, so Pass(2) ends halfway through a
        // flight of Duration 1.
        for (int i = 0; i < quarters; ++i)
            world.Step(0.25);
    }
    IGBezier::Callback Count()
    {
        return [this] { ++arrivals; };
    }

    platform::World world;
    platform::Object& bird = platform::Object::Create("bird");
    const IGBezier::BezierSettings across{.Duration = 1, .Start = {0, 0}, .End = {200, 0, -3}};
    int arrivals = 0;
};

TEST_F(BezierTest, ABowBendsToTheLowerLeftAndEndsExactly)
{
    bird.SetPosition({50, 50});
    IGBezier::it().PlayBezier3(bird, across);
    // The object leaves (50, 50) for the start of the curve within the call, before any time has
    // passed.
    EXPECT_EQ(bird.Position(), Vec3(0, 0));
    Pass(2);
    EXPECT_EQ(bird.Position(), Vec3(24, -76));
    // Five quarters have passed now, more than the Duration of 1, and the object must not
    // overshoot. The depth of -3 is expected only here; halfway it is still 0.
    Pass(3);
    EXPECT_EQ(bird.Position(), across.End);
}

TEST_F(BezierTest, ALoopSwingsAwayFromItsEnd)
{
    const std::array<Vec2, 6> toTheRight{
        {{0, 0}, {0, 228}, {-304, 228}, {-304, -228}, {-52, -228}, {200, 0}}};
    EXPECT_EQ(IGBezier::CalcBezier6Points(across), toTheRight);
    // The loop swings to the side away from the end: 304 for an end on the left, -304 for one on
    // the right. An end straight above, with x = 0, counts as right.
    EXPECT_EQ(IGBezier::CalcBezier6Points({.End = {-10, 0}})[2].x, 304);
    EXPECT_EQ(IGBezier::CalcBezier6Points({.End = {0, 300}})[2].x, -304);
}

TEST_F(BezierTest, ATurningObjectPointsWhereItFlies)
{
    IGBezier::it().PlayBezier6(bird, {.Duration = 1000, .End = {200, 0}, .Rotate = true});
    // A quarter second of 1000 leaves the object at the very start, where the curve runs from (0,
    // 0) towards (0, 228). Rotation 0 therefore means upwards.
    Pass(1);
    EXPECT_NEAR(bird.Rotation(), 0, 1) << "a loop sets out upwards";
}

TEST_F(BezierTest, WithoutADurationItArrivesAtOnce)
{
    IGBezier::it().PlayBezier6(bird, {.End = {7, 8}}, Count());
    EXPECT_EQ(bird.Position(), Vec3(7, 8));
    EXPECT_EQ(arrivals, 1);
}

TEST_F(BezierTest, AFlightOutlivesItsObject)
{
    IGBezier::it().PlayBezier3(bird, across, Count());
    bird.Destroy();
    // One step is enough: the callback comes when the flight finds its object gone, not after the
    // full Duration.
    Pass(1);
    EXPECT_EQ(arrivals, 1);
}

TEST_F(BezierTest, AnObjectThatWasPutAwayIsLeftToItsNextUser)
{
    IGBezier::it().PlayBezier3(bird, across, Count());
    bird.SetActive(false);
    // The flight needs a step while the object is inactive to notice it. After that it must not
    // move the object again, though five more quarters go by.
    Pass(1);
    bird.SetActive(true);
    bird.SetPosition({1, 2});
    Pass(5);
    EXPECT_EQ(bird.Position(), Vec3(1, 2));
    EXPECT_EQ(arrivals, 1);
}
}
}
