/*
 * Checks by the colour of single points on the screen that particles, skeletons, clips and tweens
 * reach the drawn picture. Each test places an object, steps the world or changes a skin, calls
 * Look to draw and then reads points with At. BLACK stands for a point where nothing shows.
 */
#include "platform/data/JsonNode.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Particles.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "tests/platform/draw/Stage.h"

namespace platform
{
namespace
{
class MotionPictureTest : public Stage
{
protected:
    MotionPictureTest()
    {
        Image dot(10, 10);
        // With every byte at 255 the dot is opaque white, so a tint shows as exactly its own
        // colour.
        std::ranges::fill(dot.pixels, 255);
        white = Sprite::Whole(Texture(dot));
    }

    Sprite white;
};

TEST_F(MotionPictureTest, ParticlesFlyInTheirColours)
{
    Object& object = Object::Create("sparks", nullptr, false);
    Particles& sparks = object.Add<Particles>();
    sparks.sprites = {white};
    sparks.colors = {RED, BLUE};
    sparks.bursts = {{0, 1}};
    sparks.loop = false;
    // Without spread the particle flies straight up, through the points that are read below.
    sparks.spread = 0;
    sparks.size = {4, 4};
    object.SetPosition({300, 500});
    object.SetActive(true);
    world.Step(0);
    world.Step(0.01);
    Look();
    EXPECT_EQ(At({300, 500}), RED);
    world.Step(0.3);
    world.Step(0.3);
    world.Step(0.3);
    // 0.01 + 3 * 0.3 + 0.09 makes one second. The picture is 4 units high, so near height 600 it
    // covers 599 and has long left 500.
    world.Step(0.09);
    Look();
    EXPECT_EQ(At({300, 500}), BLACK);
    EXPECT_EQ(At({300, 599}), BLUE) << "a hundred units up in a second";
}

TEST_F(MotionPictureTest, ASkeletonShowsItsPicturesInTheSkin)
{
    Skeleton& ribbon = Object::Create("ribbon").Add<Skeleton>();
    // flag stands at (200 + 100, 500) and is turned by 90 degrees, so the cloth's [50, 0] points
    // upwards and ends at (300, 550). Without the turn it would lie at (350, 500), which is why
    // that point must be black.
    ribbon.SetData(std::make_shared<SkeletonData>(JsonNode::ParseRelaxed(R"({
        bones: { root: {}, flag: { parent: root, at: [100, 0], rotation: 90 } },
        slots: { cloth: { bone: flag, sprite: "UI/white", at: [50, 0], scale: 4, color: "#ff0000" } },
        skins: { Night: { "UI/white": "UI/missing" } } })")));
    ribbon.GetObject().SetPosition({200, 500});
    Look();
    EXPECT_EQ(At({300, 550}), RED);
    EXPECT_EQ(At({350, 500}), BLACK);
    // The skin puts a name that draws nothing in place of the cloth's picture.
    ribbon.SetSkin("Night");
    Look();
    EXPECT_EQ(At({300, 550}), BLACK);
}

TEST_F(MotionPictureTest, ClipsAndTweensChangePicturesAndColours)
{
    Object& object = Object::Create("box");
    object.SetPosition({300, 500});
    object.SetScale(4);
    object.Add<SpriteRenderer>(white);
    Animator& animator =
        object.Add<Animator>(std::make_shared<ClipBook>(JsonNode::ParseRelaxed(R"({ sprites: UI,
        clips: { blush: { tracks: { color: [[0, "#000000"], [1, "#ff0000"]], sprite: [[0, panel], [1, white]] } } } })")));
    // Play applies the keys of time 0 at once, so panel is there before the world has stepped.
    animator.Play("blush");
    EXPECT_EQ(object.Get<SpriteRenderer>()->GetSprite().Name(), "panel");
    // Makes 1.2 seconds, beyond the last keys at 1, whose values then stay.
    for (int frame = 0; frame < 4; ++frame)
        world.Step(0.3);
    EXPECT_EQ(object.Get<SpriteRenderer>()->GetSprite().Name(), "white");
    Look();
    EXPECT_EQ(At({300, 500}), RED);
    // Brings back the sprite that the object had before the clip played.
    animator.Rebind();
    EXPECT_EQ(object.Get<SpriteRenderer>()->GetSprite(), white);
    Tween::Fade(object, 0, 0.1f);
    world.Step(0.1);
    Look();
    EXPECT_EQ(At({300, 500}), BLACK);
}
}
}
