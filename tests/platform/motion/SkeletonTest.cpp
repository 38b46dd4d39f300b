/*
 * Plays clips on a small figure of three bones and checks where its hand ends up, what the
 * listeners hear and which clip is reported. The fixture parses FIGURE into the skeleton and
 * writes ends and events into one log, so their order can be checked too. Run steps the world ten
 * times a second, and ExpectHand reads the place that results from the whole chain of bones.
 */
#include "platform/motion/Skeleton.h"

#include "platform/data/JsonNode.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace platform
{
namespace
{
// At rest the hand is at (0 + 20 + 10, 10) = (30, 10). wave turns the arm by 90 degrees in one
// second, and stretch holds the hip at double scale for half a second.
constexpr std::string_view FIGURE = R"({
    sprites: Folk,
    bones: { hip: { at: [0, 10] }, arm: { parent: hip, at: [20, 0] }, hand: { parent: arm, at: [10, 0] } },
    slots: { glove: { bone: hand, sprite: glove } },
    skins: { Winter: { glove: mitten } },
    clips: {
        wave: { tracks: { "arm.rotation": [[0, 0], [1, 90, LINEAR]] }, events: [[0.5, high, 3]] },
        stretch: { tracks: { "hip.scale": [[0, 2]] }, length: 0.5 }
    }
})";

class SkeletonTest : public testing::Test
{
protected:
    SkeletonTest()
    {
        figure.SetData(std::make_shared<SkeletonData>(JsonNode::ParseRelaxed(FIGURE)));
        figure.Ends().Subscribe(figure,
                                [this](const SkeletonEnd& end) { log += std::string(end.clip) + "! "; });
        figure.Events().Subscribe(figure, [this](const SkeletonEvent& event)
                                  { log += std::string(event.name) + std::to_string(event.number) + " "; });
    }
    void Run(float seconds)
    {
        for (int frame = 0; frame < std::lround(seconds * 10); ++frame)
            world.Step(0.1);
    }
    void ExpectHand(float x, float y)
    {
        // The place is the world's, not the figure's: with the object moved by 100, the hand goes
        // from 20 to 120.
        const Vec3 hand = figure.BonePlace("hand").origin;
        EXPECT_NEAR(hand.x, x, 1e-3);
        EXPECT_NEAR(hand.y, y, 1e-3);
    }

    World world;
    Skeleton& figure = Object::Create("figure").Add<Skeleton>();
    std::string log;
};

TEST_F(SkeletonTest, BonesCarryWhatHangsOnThem)
{
    ExpectHand(30, 10);
    figure.Play("wave", false);
    Run(1.5f);
    // The arm stands at (20, 10) and, turned by 90 degrees, holds the hand 10 above itself. The
    // pose stays after the clip has ended.
    ExpectHand(20, 20);
    EXPECT_EQ(log, "high3 wave! ");
    EXPECT_TRUE(figure.IsOver());
    EXPECT_EQ(figure.Playing(), "wave");
    figure.GetObject().SetPosition({100, 0});
    ExpectHand(120, 20);
    // Drops the pose of the clip, so the hand is back at its resting 30, plus 100 for the object.
    figure.Clear();
    ExpectHand(130, 10);
}

TEST_F(SkeletonTest, TracksPlayTogetherAndQueues)
{
    figure.Play("wave", true);
    figure.Play("stretch", true, 1);
    // wave loops and would never give way by itself. The queued clip waits for the end of the
    // running pass, at one second, and then takes over.
    figure.Queue("stretch", false);
    Run(0.5f);
    EXPECT_EQ(figure.Playing(), "wave");
    Run(0.6f);
    EXPECT_EQ(figure.Playing(), "stretch") << "at the end of the pass";
    // The doubled hip carries the hand to 2 * 30 = 60. Both tracks now set the same scale, and the
    // two do not multiply to 4.
    ExpectHand(60, 10);
    EXPECT_FLOAT_EQ(figure.Length(), 0.5f);
    EXPECT_EQ(figure.Length("unknown"), 0);
    // An unknown name does not leave the old clip running but empties the track.
    figure.Play("unknown", true);
    EXPECT_EQ(figure.Playing(), "");
    EXPECT_EQ(figure.Length(), 0);
}

TEST_F(SkeletonTest, AListenerMayPlayTheNextOnceAndLeave)
{
    Subscription once;
    once = figure.Ends().Subscribe(figure,
                                   [&](const SkeletonEnd&)
                                   {
                                       // A listener may end its own subscription while it is being
                                       // called. once is captured by reference and has its value
                                       // by then, since ends are told during Run.
                                       once.End();
                                       figure.Play("stretch", true);
                                   });
    figure.Play("wave", false);
    Run(1);
    EXPECT_EQ(figure.Playing(), "stretch");
    Run(2);
    EXPECT_TRUE(figure.Loops());
}

TEST_F(SkeletonTest, ASkinGivesOtherPicturesToTheSameNames)
{
    const std::string& glove = figure.Data()->Slots()[0].sprite;
    // The slot's name already carries the folder from sprites, and so does the name that the skin
    // gives in its place.
    EXPECT_EQ(figure.Data()->Wear("", glove), "Folk/glove");
    EXPECT_EQ(figure.Data()->Wear("Winter", glove), "Folk/mitten");
}

TEST_F(SkeletonTest, DamagedFilesAreErrors)
{
    // The first file moves a bone that it does not have, the second has a number where a sprite's
    // name belongs.
    for (const char* text :
         {"{clips: {a: {tracks: {tail.x: [[0, 1]]}}}}",
          "{bones: {b: {}}, slots: {s: {bone: b}}, clips: {a: {tracks: {s.sprite: [[0, 1]]}}}}"})
        EXPECT_THROW(SkeletonData(JsonNode::ParseRelaxed(text)), std::invalid_argument) << text;
}
}
}
