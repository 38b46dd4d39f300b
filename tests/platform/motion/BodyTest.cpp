/*
 * Drops balls onto a fixed floor and checks how bodies fall, rest, tell of touches, freeze and go
 * away in the middle of a touch. The fixture puts the floor's top at height 0, MakeBall adds round
 * bodies above it, and Run steps the world 60 times for each second asked. A ball at rest
 * therefore stands as high as its radius.
 */
#include "platform/motion/Body.h"

#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace platform
{
namespace
{
class BodyTest : public testing::Test
{
protected:
    BodyTest()
    {
        floor.SetPosition({0, -50});
        floorBody.kind = BodyKind::FIXED;
        floorBody.size = {1000, 100};
        // Activated last, as in MakeBall, so that kind, size and place are set before the object
        // goes live.
        floor.SetActive(true);
    }

    Body& MakeBall(Vec2 place, float radius = 20)
    {
        Object& object = Object::Create("ball", nullptr, false);
        Body& ball = object.Add<Body>();
        ball.radius = radius;
        object.SetPosition(place);
        object.SetActive(true);
        return ball;
    }
    void Run(float seconds)
    {
        for (int frame = 0; frame < std::lround(seconds * 60); ++frame)
            world.Step();
    }

    World world;
    Object& floor = Object::Create("floor", nullptr, false);
    Body& floorBody = floor.Add<Body>();
};

TEST_F(BodyTest, FallsUntilItTouchesAndTellsOnce)
{
    Body& ball = MakeBall({0, 200});
    int touches = 0;
    // Adds 1 when the other side is the floor's own body, compared by address.
    const auto count = [&](const Collision& collision) { touches += &collision.other == &floorBody; };
    ball.Collisions().Subscribe(ball, count);
    Run(0.3f);
    EXPECT_LT(ball.GetObject().Position().y, 200);
    EXPECT_EQ(touches, 0);
    // More than a second of this is spent lying on the floor, which must not count as further
    // touches.
    Run(2);
    EXPECT_NEAR(ball.GetObject().Position().y, 20, 2);
    EXPECT_EQ(touches, 1);
}

TEST_F(BodyTest, FollowsItsObjectsPlaceAndScale)
{
    Body& ball = MakeBall({0, 200});
    ball.GetObject().SetPosition({300, 60});
    Run(2);
    EXPECT_NEAR(ball.GetObject().Position().x, 300, 1);
    EXPECT_NEAR(ball.GetObject().Position().y, 20, 2);
    ball.GetObject().SetScale(3);
    Run(2);
    // Radius 20 times scale 3 puts the centre 60 above the floor.
    EXPECT_NEAR(ball.GetObject().Position().y, 60, 2) << "a larger ball rests higher";
}

TEST_F(BodyTest, AFrozenBodyStaysAndLetsOthersThrough)
{
    Body& frozen = MakeBall({0, 100});
    frozen.SetFrozen(true);
    Body& through = MakeBall({0, 200});
    Run(0.5f);
    EXPECT_EQ(frozen.GetObject().Position(), Vec3(0, 100));
    EXPECT_LT(through.GetObject().Position().y, 100);
    frozen.SetFrozen(false);
    Run(2);
    // Alone it rests at 20, on top of the other ball at 20 + 40 = 60, so 65 covers both.
    EXPECT_LT(frozen.GetObject().Position().y, 65) << "on the floor or on the other ball";
}

TEST_F(BodyTest, ATouchMayDestroyTheBody)
{
    Body& ball = MakeBall({0, 100});
    // The listener belongs to the floor, so the body destroyed is the other party of the touch
    // being told.
    floorBody.Collisions().Subscribe(floorBody,
                                     [](const Collision& hit) { hit.other.GetObject().Destroy(); });
    const Ref<Body> ref = &ball;
    Run(1);
    EXPECT_FALSE(ref);
}
}
}
