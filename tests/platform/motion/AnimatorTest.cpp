/*
 * Plays clips written as relaxed JSON and checks what they move, which events they send and how
 * one leads to another. The fixture makes a body with a child named Eye, an Actor that logs the
 * events it hears, and an Animator that plays the shared book. Run steps the world in tenths of a
 * second, and the tests compare positions, the log and the name of the playing clip. Tests that
 * need other clips replace the book through SetClips.
 */
#include "platform/motion/Animator.h"

#include "platform/data/JsonNode.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

#include <gtest/gtest.h>

namespace platform
{
namespace
{
// A track without a prefix moves the animated object itself or a field of its behaviours, such as
// heat; a prefix such as "Eye." names a child. Keys are time, value and an optional easing; events
// are time, method and an optional argument. Where "when" is a list, all of its conditions must
// hold, and a change without "from" also leaves grow for idle.
constexpr std::string_view BOOK = R"({
    start: idle,
    clips: {
        idle: { loop: true, length: 0.5, tracks: { "Eye.active": [[0, true], [0.4, false]] },
                events: [[0.3, OnBlink, 7]] },
        grow: { tracks: { scale: [[0, 1], [1, [3, 2], LINEAR]], "Eye.y": [[0, 5]] },
                events: [[0.5, OnHalf], [0.8, OnHalf], [1, OnEnd]] },
        turn: { tracks: { rotation: [[0, 0], [1, 90, LINEAR]], heat: [[0, 20], [1, 40, LINEAR]] } }
    },
    changes: [
        { from: turn, to: grow, atEnd: true, when: "!calm" },
        { from: idle, to: turn, when: go },
        { to: idle, when: ["speed > 0.5", calm] }
    ]
})";
}

// Hears the events.
class Actor : public Behaviour
{
public:
    std::string log;
    Ref<Animator> animator;
    // While empty, the end of a clip is only logged.
    std::string next;

    float heat = 0;

    // The number is the third entry of the event, 7 in the book.
    void OnBlink(int number) { log += "blink" + std::to_string(number) + " "; }
    void OnHalf() { log += "half "; }
    void OnEnd()
    {
        log += "end ";
        // Plays from within an event, so the animator is asked to change clips while it is still
        // handling the old one.
        if (!next.empty())
            animator->Play(next);
    }
};
FIELDS(Actor, heat, OnBlink, OnHalf, OnEnd)

namespace
{
class AnimatorTest : public testing::Test
{
protected:
    AnimatorTest() { actor.animator = &animator; }

    void Run(float seconds)
    {
        // Rounded, as 1.1f * 10 need not be exactly 11, and cutting it off could lose a frame.
        for (int frame = 0; frame < std::lround(seconds * 10); ++frame)
            world.Step(0.1);
    }

    World world;
    // The order matters: the eye needs its parent, and the animator needs the book.
    Object& body = Object::Create("body");
    Object& eye = Object::Create("Eye", &body);
    std::shared_ptr<ClipBook> book = std::make_shared<ClipBook>(JsonNode::ParseRelaxed(BOOK));
    Actor& actor = body.Add<Actor>();
    Animator& animator = body.Add<Animator>(book);
};

TEST_F(AnimatorTest, AClipLikeAnotherReplacesOnlyWhatItNames)
{
    // A grandchild of the body, which the tracks still find by its bare name.
    Object& pupil = Object::Create("Pupil", &eye);
    animator.SetClips(std::make_shared<ClipBook>(JsonNode::ParseRelaxed(R"({ clips: {
        up: { tracks: { "Pupil.x": [[0, 1]], "Pupil.y": [[0, 2]] }, events: [[1, OnEnd]] },
        down: { like: up, tracks: { "Pupil.y": [[0, -2]] } }
    } })")));
    animator.Play("down");
    Run(1.1f);
    // x and the event come from "up"; only y is replaced, by -2.
    EXPECT_EQ(Vec2(pupil.Position()), (Vec2{1, -2}));
    EXPECT_EQ(actor.log, "end ");
    // A clip that is like itself would never be resolved, so the book refuses it.
    EXPECT_THROW(ClipBook(JsonNode::ParseRelaxed("{ clips: { up: { like: up } } }")), std::invalid_argument);
}

TEST_F(AnimatorTest, AStaggeredLoopStartsAnywhereAndSkipsTheEventsBefore)
{
    // With so long a clip two random starts hardly ever coincide, and the event at 0 does not come
    // round again during the test.
    animator.SetClips(std::make_shared<ClipBook>(JsonNode::ParseRelaxed(
        "{ clips: { idle: { loop: true, staggered: true, length: 1000000, events: [[0, OnHalf]] } } }")));
    animator.Play("idle");
    const float first = animator.Progress();
    animator.Play("idle");
    EXPECT_NE(animator.Progress(), first);
    Run(0.1f);
    EXPECT_EQ(actor.log, "");
}

TEST_F(AnimatorTest, ALoopTooShortToTellHoldsItsEnd)
{
    // A step of 0.1 seconds would hold 100000 rounds of this loop. It is played to its end once
    // instead, so the event comes once.
    animator.SetClips(std::make_shared<ClipBook>(JsonNode::ParseRelaxed(
        "{ clips: { idle: { loop: true, length: 0.000001, events: [[0, OnHalf]] } } }")));
    animator.Play("idle");
    Run(0.2f);
    EXPECT_EQ(actor.log, "half ");
}

TEST_F(AnimatorTest, LengthsAndEventTimesNeedNoPlaying)
{
    EXPECT_FLOAT_EQ(book->Length("grow"), 1);
    // The given length counts, although the last key is at 0.4.
    EXPECT_FLOAT_EQ(book->Length("idle"), 0.5f);
    // OnHalf is there twice, at 0.5 and 0.8, and the first one is told.
    EXPECT_FLOAT_EQ(book->EventTime("grow", "OnHalf"), 0.5f);
    // Unknown names give 0 and do not throw.
    EXPECT_EQ(book->Length("unknown"), 0);
    EXPECT_EQ(book->EventTime("grow", "OnBlink"), 0);
}

TEST_F(AnimatorTest, TheStartClipPlaysByItselfAndLoops)
{
    EXPECT_EQ(animator.Playing(), "idle");
    // The start clip was not asked for through Play, so it does not count as played.
    EXPECT_EQ(animator.LastPlayed(), "");
    Run(0.4f);
    EXPECT_FALSE(eye.IsActive());
    Run(0.1f);
    EXPECT_TRUE(eye.IsActive());
    Run(0.5f);
    // One second is two rounds of 0.5, with the event at 0.3 in each. Progress counts whole
    // rounds, so it is 2.
    EXPECT_EQ(actor.log, "blink7 blink7 ");
    EXPECT_NEAR(animator.Progress(), 2, 1e-3);
}

TEST_F(AnimatorTest, PlaysAtOnceFromTheStartAndHoldsTheEnd)
{
    // Leaves the eye switched off by idle, so that the next clip has something to put back.
    Run(0.4f);
    animator.Play("grow");
    EXPECT_TRUE(eye.IsActive()) << "what only the last clip moved returns to its rest";
    // Seen without a step: Play shows the first keys at once.
    EXPECT_EQ(eye.Position().y, 5);
    Run(0.5f);
    // Halfway from 1 to (3, 2) is (2, 1.5); the single 1 stands for both axes.
    EXPECT_NEAR(body.Scale().x, 2, 1e-4);
    EXPECT_NEAR(body.Scale().y, 1.5f, 1e-4);
    Run(2);
    EXPECT_EQ(body.Scale(), Vec2(3, 2));
    EXPECT_EQ(actor.log, "blink7 half half end ");

    animator.Play("grow");
    EXPECT_EQ(body.Scale(), Vec2(1, 1));
    // Stops the clip and puts back what it moved, so y returns from 5 to 0.
    animator.Rebind();
    EXPECT_EQ(animator.Playing(), "");
    EXPECT_EQ(eye.Position().y, 0);
}

TEST_F(AnimatorTest, AnEventMayPlayTheNextClip)
{
    actor.next = "turn";
    animator.Play("grow");
    Run(1);
    EXPECT_EQ(animator.Playing(), "turn");
    Run(0.5f);
    // Half of 90 degrees. The new clip begins at 0 in the step in which the old one ended.
    EXPECT_NEAR(body.Rotation(), 45, 1e-3);
    EXPECT_NEAR(actor.heat, 30, 1e-3) << "a plain field of a class";
}

TEST_F(AnimatorTest, AnUnknownClipCountsAsPlayedAndChangesNothing)
{
    animator.Play("missing");
    EXPECT_EQ(animator.LastPlayed(), "missing");
    EXPECT_EQ(animator.LastLength(), 0);
    EXPECT_EQ(animator.Playing(), "idle");
}

TEST_F(AnimatorTest, ParametersAndEndsLeadToTheNextClip)
{
    animator.SetTrigger("go");
    Run(0.1f);
    EXPECT_EQ(animator.Playing(), "turn");
    // The second brings turn to its end, where the change to grow waits for it; "calm" has not
    // been set and counts as false.
    Run(1);
    EXPECT_EQ(animator.Playing(), "grow");
    Run(2);
    animator.SetNumber("speed", 1);
    Run(0.1f);
    // The speed alone is not enough, as "calm" has to hold too.
    EXPECT_EQ(animator.Playing(), "grow");
    animator.SetBool("calm", true);
    Run(0.1f);
    EXPECT_EQ(animator.Playing(), "idle");
    Run(0.1f);
    EXPECT_EQ(animator.Playing(), "idle") << "the trigger has been used up";
}

TEST_F(AnimatorTest, StandsStillWhileHiddenAndBeginsAnewWhenShown)
{
    animator.Play("grow");
    Run(0.5f);
    body.SetActive(false);
    Run(1);
    // The events at 0.8 and 1 would have come in this second had the clip gone on.
    EXPECT_EQ(actor.log, "half ");
    body.SetActive(true);
    // Showing the object begins with the start clip and not with grow, which was interrupted.
    EXPECT_EQ(animator.Playing(), "idle");

    body.SetActive(false);
    animator.Play("turn");
    body.SetActive(true);
    EXPECT_EQ(animator.Playing(), "turn") << "played while hidden";
}

TEST_F(AnimatorTest, ACloneGoesOnWhereItsSourceIs)
{
    animator.Play("turn");
    Run(0.5f);
    Animator& clone = Clone(animator);
    EXPECT_EQ(clone.Playing(), "turn");
    Run(0.2f);
    // Goes on from 0.5 to 0.7 of the clip: 0.7 * 90 = 63.
    EXPECT_NEAR(clone.GetObject().Rotation(), 63, 1e-3);
    clone.Rebind();
    // The clone returns to the rest of its source, 0, and not to the 45 degrees at which it was
    // copied.
    EXPECT_EQ(clone.GetObject().Rotation(), 0);
}

TEST_F(AnimatorTest, RoutinesAwaitTheEnd)
{
    struct Waiter : Behaviour
    {
        std::string log;
        Routine Co_Wait(Animator& animator)
        {
            animator.Play("turn");
            co_await animator.Finished();
            log += "turned";
        }
    };
    Waiter& waiter = Object::Create("waiter").Add<Waiter>();
    waiter.StartRoutine(waiter.Co_Wait(animator));
    animator.SetSpeed(2);
    Run(0.5f);
    // At double speed the clip of one second ends in the fifth step. Routines come before clips
    // within a frame, so the waiting one goes on in the sixth.
    EXPECT_EQ(waiter.log, "");
    Run(0.1f);
    EXPECT_EQ(waiter.log, "turned");
}

TEST_F(AnimatorTest, DamagedFilesAreErrors)
{
    // In turn: a track without keys, keys that go back in time, an unknown easing, a start clip
    // that does not exist, and a word where the other key has a number.
    for (const char* text :
         {"{clips: {a: {tracks: {x: []}}}}", "{clips: {a: {tracks: {x: [[1, 0], [0, 1]]}}}}",
          "{clips: {a: {tracks: {x: [[0, 0], [1, 1, SIDEWAYS]]}}}}", "{start: gone}",
          "{clips: {a: {tracks: {x: [[0, left], [1, 1]]}}}}"})
        EXPECT_THROW(ClipBook(JsonNode::ParseRelaxed(text)), std::invalid_argument) << text;
}
}
}
