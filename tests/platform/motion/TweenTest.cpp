/*
 * Runs tweens in steps of a tenth of a second and compares places, scales and the order of end
 * actions with values worked out by hand. Actions made by Log append to one string, so a missing,
 * doubled or early call shows in it. The tests go from single tweens over loops and killing to
 * sequences, and end with tweens that are finished or orphaned from inside their own calls.
 */
#include "platform/motion/Tween.h"

#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace platform
{
namespace
{
class TweenTest : public testing::Test
{
protected:
    void Run(float seconds)
    {
        for (int frame = 0; frame < std::lround(seconds * 10); ++frame)
            world.Step(0.1);
    }

    World world;
    Object& ball = Object::Create("ball");
    std::string log;
    std::function<void()> Log(const char* entry)
    {
        // Keeps the pointer and not a copy, so entry must outlive the tween; string literals do.
        return [this, entry] { log += entry; };
    }
};

TEST_F(TweenTest, EasesRunFromStartToEndAndMirror)
{
    for (Ease ease : EnumValues<Ease>())
    {
        SCOPED_TRACE(EnumName(ease));
        EXPECT_NEAR(Eased(ease, 0), 0, 1e-3);
        EXPECT_NEAR(Eased(ease, 1), 1, 1e-3);
    }
    struct Case
    {
        Ease ease;
        float at, value;
    };
    // UNSET gives 1 - 0.5 * 0.5 = 0.75, the same as a quadratic ease out. IN_BACK at 0.3 mirrors
    // OUT_BACK at 0.7: 1 - 1.0802 = -0.0802. HOLD stays at 0 until the very end, where the loop
    // above finds it at 1.
    for (const Case& c : {Case{Ease::UNSET, 0.5f, 0.75f}, Case{Ease::IN_QUAD, 0.5f, 0.25f},
                          Case{Ease::IN_OUT_CUBIC, 0.25f, 0.0625f}, Case{Ease::OUT_BACK, 0.7f, 1.0802f},
                          Case{Ease::IN_BACK, 0.3f, -0.0802f}, Case{Ease::OUT_BOUNCE, 1 / 2.75f, 1},
                          Case{Ease::OUT_BOUNCE, 1.5f / 2.75f, 0.75f}, Case{Ease::HOLD, 0.99f, 0}})
        EXPECT_NEAR(Eased(c.ease, c.at), c.value, 1e-3) << EnumName(c.ease) << " at " << c.at;
    // The numbers themselves count, so a new order of the eases that shifts them fails here.
    EXPECT_EQ(static_cast<int>(Ease::IN_SINE), 2);
    EXPECT_EQ(static_cast<int>(Ease::OUT_BACK), 27);
    EXPECT_EQ(static_cast<int>(Ease::IN_OUT_BOUNCE), 31);
}

TEST_F(TweenTest, MovesForItsTimeThenCompletesOnce)
{
    Tween::LocalMove(ball, {10, 0, 5}, 0.5f).SetEase(Ease::LINEAR).OnComplete(Log("done "));
    Run(0.2f);
    // 0.2 of 0.5 seconds is 0.4 of the way: 4 of 10 and 2 of 5.
    EXPECT_NEAR(ball.Position().x, 4, 1e-4);
    EXPECT_NEAR(ball.Position().z, 2, 1e-4);
    EXPECT_EQ(log, "");
    Run(1);
    EXPECT_EQ(ball.Position(), Vec3(10, 0, 5));
    EXPECT_EQ(log, "done ");
}

// Runs it so that it is over in the frame in which an equally long wait is.
TEST_F(TweenTest, TheFrameInWhichItIsMadeIsItsStart)
{
    struct Starter : Behaviour
    {
        void OnFirstFrame() override { Tween::LocalMove(GetObject(), {10, 0}, 1).SetEase(Ease::LINEAR); }
    };
    ball.Add<Starter>();
    // This one step calls OnFirstFrame, which makes the tween. The step's own tenth of a second is
    // not charged to it, so the ball moves first in the next step.
    Run(0.1f);
    EXPECT_EQ(ball.Position().x, 0);
    Run(0.1f);
    EXPECT_NEAR(ball.Position().x, 1, 1e-4);
}

TEST_F(TweenTest, ADelayedTweenStartsFromWhereTheObjectIsThen)
{
    Tween::LocalMove(ball, {10, 0}, 1).SetEase(Ease::LINEAR).SetDelay(0.5f);
    Run(0.3f);
    // Falls into the delay, so the tween must start at 6. Half of the way to 10 is then 8; a start
    // noted when the tween was made would give 5.
    ball.SetPosition({6, 0});
    Run(0.2f);
    EXPECT_EQ(ball.Position().x, 6);
    Run(0.5f);
    EXPECT_NEAR(ball.Position().x, 8, 1e-4);
}

TEST_F(TweenTest, LoopsAndYoyo)
{
    Tween::Scale(ball, 3, 0.4f).SetEase(Ease::LINEAR).SetLoops(3, LoopKind::YOYO).OnComplete(Log("done"));
    // The first pass reaches 3 at 0.4 seconds, and the second is halfway back to 1. The third runs
    // forwards again, so the end is at 3.
    Run(0.6f);
    EXPECT_NEAR(ball.Scale().x, 2, 1e-3);
    EXPECT_EQ(log, "");
    Run(0.6f);
    EXPECT_NEAR(ball.Scale().x, 3, 1e-3);
    EXPECT_EQ(log, "done");
}

TEST_F(TweenTest, KillLeavesOrCompletes)
{
    const Tween left = Tween::LocalMove(ball, {10, 0}, 1).SetEase(Ease::LINEAR).OnComplete(Log("left "));
    Run(0.5f);
    // Without the argument the ball stays where it is, and the end action is left out of the log
    // for good.
    left.Kill();
    Run(1);
    EXPECT_NEAR(ball.Position().x, 5, 1e-4);

    Tween::Scale(ball, 3, 1).SetId("grow").OnComplete(Log("grown "));
    // Reaches the tween through its id; with true it jumps to its end and runs its action.
    Tween::Kill("grow", true);
    EXPECT_EQ(ball.Scale(), Vec2(3, 3));

    // It has no last pass, yet completing it puts the scale on the target and runs the action.
    Tween::Scale(ball, 5, 1).SetLoops(Tween::ENDLESS).OnComplete(Log("pulsed "));
    Run(1.5f);
    Tween::Kill(ball, true);
    EXPECT_EQ(ball.Scale(), Vec2(5, 5));
    EXPECT_EQ(log, "grown pulsed ");
}

TEST_F(TweenTest, GoesOnWhenHiddenAndEndsUnfinishedWhenDestroyed)
{
    const Tween tween = Tween::LocalMove(ball, {10, 0}, 1).SetEase(Ease::LINEAR).OnComplete(Log("done"));
    ball.SetActive(false);
    Run(0.5f);
    EXPECT_NEAR(ball.Position().x, 5, 1e-4);
    // The end action must stay silent here, as the tween did not reach its end.
    ball.Destroy();
    Run(1);
    EXPECT_FALSE(tween.IsRunning());
    EXPECT_EQ(log, "");
}

TEST_F(TweenTest, ASequenceRunsItsPartsInOrderAndAgain)
{
    // One pass takes 0.2 + 0.2 + 0.2 = 0.6 seconds; the call takes no time.
    Tween::Sequence()
        .Append(Tween::LocalMove(ball, {10, 0}, 0.2f).OnComplete(Log("a")))
        .AppendDelay(0.2f)
        .AppendCall(Log("b"))
        .Append(Tween::LocalMove(ball, {10, 10}, 0.2f))
        .SetLoops(2)
        .OnComplete(Log("."));
    Run(0.2f);
    EXPECT_EQ(ball.Position(), Vec3(10, 0));
    EXPECT_EQ(log, "a");
    Run(0.4f);
    EXPECT_EQ(log, "ab");
    // At exactly 0.6 seconds the next pass has begun, so the first move has set the ball back to
    // its start.
    EXPECT_EQ(ball.Position(), Vec3(0, 0)) << "back at the start of the second pass";
    Run(0.6f);
    EXPECT_EQ(ball.Position(), Vec3(10, 10));
    EXPECT_EQ(log, "abab.");
}

TEST_F(TweenTest, ASequenceRunsBackwards)
{
    Tween::Sequence()
        .Append(Tween::LocalMove(ball, {10, 0}, 0.2f).SetEase(Ease::LINEAR))
        .Append(Tween::LocalMove(ball, {10, 10}, 0.2f).SetEase(Ease::LINEAR))
        .SetLoops(2, LoopKind::YOYO);
    // The pass back starts at 0.4 seconds with the last part, so y has fallen from 10 to 5. At 0.7
    // the first part is halfway back as well, with x at 5.
    Run(0.5f);
    EXPECT_NEAR(ball.Position().y, 5, 1e-4);
    Run(0.2f);
    EXPECT_NEAR(ball.Position().y, 0, 1e-4);
    EXPECT_NEAR(ball.Position().x, 5, 1e-4);
}

TEST_F(TweenTest, FinishingASequenceNowRunsItsEndActions)
{
    const Tween sequence = Tween::Sequence()
                               .Append(Tween::LocalMove(ball, {10, 0}, 1))
                               .AppendCall(Log("call "))
                               .OnComplete(Log("done"));
    Run(0.3f);
    // Carries out what is still to come in order: the rest of the move, the call, then the
    // sequence's own end.
    sequence.Kill(true);
    EXPECT_EQ(ball.Position(), Vec3(10, 0));
    EXPECT_EQ(log, "call done");
}

TEST_F(TweenTest, ShakesAddUpAndLeaveTheObjectWhereItWas)
{
    ball.SetPosition({100, 50});
    Tween::Shake(ball, 0.5f, 20, 20, 1).SetEase(Ease::OUT_BACK);
    Run(0.2f);
    // Starts while the first shake has the ball off its place. Taking that spot for home would
    // leave the ball beside (100, 50) in the end.
    const Tween second = Tween::Shake(ball, 0.5f, 20, 20, 90, false);
    float farthest = 0;
    for (int frame = 0; frame < 5; ++frame)
    {
        Run(0.1f);
        farthest = std::max(farthest, (ball.Position() - Vec3(100, 50)).Length());
    }
    EXPECT_GT(farthest, 2);
    EXPECT_LT(farthest, 60);
    second.Kill();
    EXPECT_NEAR(ball.Position().x, 100, 1e-3);
    EXPECT_NEAR(ball.Position().y, 50, 1e-3);
}

TEST_F(TweenTest, AThrowingStepEndsTheTweenAndNothingElse)
{
    // The exception must stay inside the step of this tween; it reaches neither the other tween
    // nor the caller of Run.
    const Tween broken = Tween::Number(0, 1, 1, [](float) { throw std::runtime_error("broken"); });
    Tween::LocalMove(ball, {10, 0}, 0.1f);
    Run(0.3f);
    EXPECT_FALSE(broken.IsRunning());
    EXPECT_EQ(ball.Position(), Vec3(10, 0));
}

TEST_F(TweenTest, RoutinesAwaitItsEnd)
{
    struct Thrower : Behaviour
    {
        bool landed = false;
        Routine Co_Throw()
        {
            co_await Tween::LocalMove(GetObject(), {0, 10}, 0.3f);
            landed = true;
        }
    };
    Thrower& thrower = ball.Add<Thrower>();
    thrower.StartRoutine(thrower.Co_Throw());
    // The move is over after these three steps, but the routine goes on one step later.
    Run(0.3f);
    EXPECT_FALSE(thrower.landed);
    Run(0.1f);
    EXPECT_TRUE(thrower.landed);
}

TEST_F(TweenTest, MayBeCompletedFromInsideItself)
{
    Tween number;
    float last = 0;
    number = Tween::Number(0, 5, 1,
                           [&](float value)
                           {
                               // Stored before Kill, since Kill calls this function again with the
                               // final 5. Stored after it, the older value would overwrite the 5.
                               last = value;
                               number.Kill(true);
                           })
                 .OnComplete(Log("n"));
    Tween sequence = Tween::Sequence();
    // Kill runs the remaining calls at once and skips the five seconds of delay, so a and b come
    // in the same step.
    sequence.AppendCall([&] { sequence.Kill(true); })
        .AppendCall(Log("a"))
        .AppendDelay(5)
        .AppendCall(Log("b"));
    Run(0.1f);
    EXPECT_EQ(last, 5);
    EXPECT_EQ(log, "nab");
}

TEST_F(TweenTest, ASequenceCallsNothingAfterDestroyingItsOwner)
{
    Tween::Sequence()
        .SetOwner(ball)
        .AppendCall([this] { ball.Destroy(); })
        .AppendCall(Log("call"))
        .OnComplete(Log("end"));
    Run(0.2f);
    EXPECT_EQ(log, "");
}
}
}
