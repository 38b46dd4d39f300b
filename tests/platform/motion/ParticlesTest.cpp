/*
 * Counts the living particles of a system while the world steps a hundredth of a second at a time.
 * The fixture sets rounds of half a second and lives of a quarter, and the expected counts follow
 * from these two numbers. Play and Stop on a system also reach the one on its child object.
 */
#include "platform/motion/Particles.h"

#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace platform
{
namespace
{
class ParticlesTest : public testing::Test
{
protected:
    ParticlesTest()
    {
        sparks.duration = 0.5f;
        sparks.life = {0.25f, 0.25f};
        star.SetActive(true);
    }
    void Run(float seconds)
    {
        for (int frame = 0; frame < std::lround(seconds * 100); ++frame)
            world.Step(0.01);
    }

    World world;
    Object& star = Object::Create("star", nullptr, false);
    Particles& sparks = star.Add<Particles>();
};

TEST_F(ParticlesTest, ARoundHasItsBurstsAndStream)
{
    sparks.loop = false;
    sparks.count = 4;
    sparks.bursts = {{0, 6}, {0.4f, 5}};
    Run(0.2f);
    // The 4 of count and the 6 of the first burst are all out and none is 0.25 seconds old yet.
    EXPECT_EQ(sparks.Count(), 10);
    Run(0.1f);
    EXPECT_EQ(sparks.Count(), 0) << "they live a quarter of a second";
    Run(0.15f);
    // At 0.45 seconds the burst of 0.4 has come and still lives.
    EXPECT_EQ(sparks.Count(), 5);
    Run(1);
    EXPECT_FALSE(sparks.IsPlaying());
    EXPECT_EQ(sparks.Count(), 0);

    sparks.count = 0;
    sparks.bursts.clear();
    sparks.loop = true;
    sparks.rate = 100;
    sparks.Play();
    Run(2);
    // 100 a second times a life of 0.25 seconds.
    EXPECT_NEAR(sparks.Count(), 25, 2) << "as many as come in one life";
}

TEST_F(ParticlesTest, StopsWithTheSystemsBelow)
{
    Particles& dust = Object::Create("dust", &star).Add<Particles>();
    sparks.rate = dust.rate = 100;
    Run(0.5f);
    EXPECT_GT(dust.Count(), 0);
    sparks.Stop();
    EXPECT_GT(dust.Count(), 0) << "those under way live on";
    // dust keeps its default life, not the quarter second that the fixture gives to sparks, so the
    // wait is longer.
    Run(1.1f);
    EXPECT_EQ(dust.Count(), 0);
    EXPECT_FALSE(dust.IsPlaying());
    sparks.Play();
    Run(0.5f);
    EXPECT_GT(dust.Count(), 0);
}

TEST_F(ParticlesTest, StartsAnewWithItsObject)
{
    sparks.loop = false;
    sparks.bursts = {{0, 10}};
    Run(1);
    // The single round is over by now, so particles seen later can come from the restart alone.
    star.SetActive(false);
    star.SetActive(true);
    Run(0.1f);
    EXPECT_EQ(sparks.Count(), 10);
}
}
}
