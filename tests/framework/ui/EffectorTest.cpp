/*
 * Plays small clips on an Effector and checks whom it tells about triggers and about the end, and
 * when. The fixture builds one body with an animator, particles and a hidden child sprite, and
 * moves time in steps of a tenth of a second. A play can end by its clip, by a rebind or by the
 * death of its particles, and the tests make sure that a callback of an earlier play is not called
 * by a later one. The last tests turn to the sprites that an effect shows.
 */
#include "framework/ui/effects/Effector.h"

#include "Fixtures.h"
#include "framework/ui/effects/AnimationSpriteHelper.h"
#include "platform/data/JsonNode.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Particles.h"
#include "platform/scene/World.h"

using namespace game;
using namespace platform;

namespace
{
// The clip "pop" moves x from 0 to 10 in one second and reports its end twice, which shows whether
// the callback is called once. "idle" loops and so never completes by itself.
constexpr std::string_view CLIPS = R"({
    clips: {
        pop: { tracks: { x: [[0, 0], [1, 10, LINEAR]] },
               events: [[0.2, OnTriggerAnimation, 4], [0.6, OnTriggerAnimation, 5],
                        [1, OnCompleteAnimation], [1, OnCompleteAnimation]] },
        idle: { loop: true, length: 0.5 }
    }
})";

class EffectorTest : public testing::Test
{
protected:
    EffectorTest()
    {
        body.Add<Animator>(std::make_shared<ClipBook>(JsonNode::ParseRelaxed(CLIPS)));
        body.Add<Particles>().life = {0.5f, 0.5f};
        eye.Add<SpriteRenderer>(MakeSprite("eye"));
        // The body was made inactive and is switched on only when its parts are in place. The eye
        // stays off.
        body.SetActive(true);
    }
    void Run(float seconds)
    {
        // Rounding keeps a float product that is slightly off, such as 0.4 times 10, from costing
        // or adding a step.
        for (int frame = 0; frame < std::lround(seconds * 10); ++frame)
            world.Step(0.1);
    }
    auto Note(std::string word)
    {
        return [this, word] { log += word + ' '; };
    }

    World world;
    Object& body = Object::Create("body", nullptr, false);
    Object& eye = Object::Create("Eye", &body, false);
    Effector& effector = body.Add<Effector>();
    std::string log;
};

TEST_F(EffectorTest, TellsOfTriggersAndOnceOfTheEnd)
{
    effector.PlayAnimation("pop", Note("end"), [this](int state) { log += std::to_string(state) + ' '; });
    Run(1.5f);
    EXPECT_EQ(log, "4 5 end ");
    EXPECT_FLOAT_EQ(body.Position().x, 10);
    EXPECT_FLOAT_EQ(effector.GetAnimatorLength(), 1);
    EXPECT_EQ(effector.GetAnimatorLength("unknown"), 0);
    EXPECT_EQ(effector.AnimatorAnimationName(), "pop");
}

TEST_F(EffectorTest, APlayForgetsWhomTheLastOneWouldTell)
{
    effector.PlayAnimation("pop", Note("first"));
    Run(0.5f);
    // At 0.5 seconds the first play has not ended, so its callback is dropped and only the second
    // one is told.
    effector.PlayAnimation("pop", Note("second"));
    Run(1.5f);
    EXPECT_EQ(log, "second ");
}

TEST_F(EffectorTest, RebindPutsEverythingBackBeforeItTells)
{
    effector.PlayAnimation("pop",
                           [this]
                           {
                               // By the time the callback runs, x is back at 0 from about the
                               // middle of its way. A play started in here must survive the rest
                               // of the rebind.
                               EXPECT_EQ(body.Position().x, 0);
                               effector.PlayAnimation("idle", Note("never"));
                           });
    Run(0.5f);
    effector.Rebind(true);
    EXPECT_EQ(effector.GetCurrentAnimatorClipName(), "idle");
    // Without the argument nobody is told, and the names of clip and animation are cleared.
    effector.Rebind();
    EXPECT_EQ(effector.GetCurrentAnimatorClipName(), "");
    EXPECT_EQ(effector.AnimatorAnimationName(), "");
    EXPECT_EQ(log, "");
}

TEST_F(EffectorTest, TheCompletionMayDestroyIt)
{
    effector.PlayAnimation("pop", [this] { effector.Destroy(); });
    // The reference turns empty when its object is destroyed, so it can be asked after the
    // callback has removed the body.
    const Ref<Object> gone = &body;
    Run(1.5f);
    EXPECT_FALSE(gone);
}

TEST_F(EffectorTest, EndsWhenItsParticlesHaveDied)
{
    effector.PlayAnimation("idle", Note("over"));
    // The looping clip gives no end, so the particles decide: they live for 0.5 seconds, are alive
    // at 0.4 and gone at 0.6.
    effector.EndEffect();
    Run(0.4f);
    EXPECT_EQ(log, "");
    Run(0.2f);
    EXPECT_EQ(log, "over ");
}

TEST_F(EffectorTest, ANewPlayIsNotEndedByAnOldEnd)
{
    effector.EndEffect();
    // The new play cancels the pending end. A second is twice the life of the particles, so an end
    // that was still waiting would have come.
    effector.PlayAnimation("idle", Note("over"));
    Run(1);
    EXPECT_EQ(log, "");
    EXPECT_EQ(effector.GetCurrentAnimatorClipName(), "idle");
}

TEST_F(EffectorTest, ReachesSpritesThatAreHidden)
{
    effector.SetAlpha(0);
    EXPECT_EQ(eye.Get<SpriteRenderer>()->GetColor().a, 0);
    EXPECT_FALSE(body.IsActive()); // It carries particles.
    effector.SetRendererSprite("Eye", MakeSprite("wink"));
    EXPECT_EQ(eye.Get<SpriteRenderer>()->GetSprite().Name(), "wink");
    EXPECT_FALSE(effector.GetRendererSprite("Nose"));
}

TEST_F(EffectorTest, ClipsChooseSpritesByNumber)
{
    auto& helper = body.Add<AnimationSpriteHelper>();
    auto& renderer = body.Add<SpriteRenderer>();
    for (const char* name : {"a", "b", "c"})
        helper.changeSpriteList.push_back(MakeSprite(name));
    // Called by hand once the renderer and the sprites are there.
    helper.OnCreated();
    // The order matters. 1.7 is cut down to 1, then 3 and -0.5 are out of range and leave "b" in
    // place; -0.5 is not cut to 0, which would give "a".
    const std::pair<float, const char*> cases[]{{1.7f, "b"}, {3, "b"}, {-0.5f, "b"}, {2.999f, "c"}, {0, "a"}};
    for (const auto& [index, name] : cases)
    {
        helper.ChangeSprite(index);
        EXPECT_EQ(renderer.GetSprite().Name(), name) << index;
    }
}
}
