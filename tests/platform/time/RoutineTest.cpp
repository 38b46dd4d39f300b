/*
 * Drives routines frame by frame and checks when each goes on, how it ends and where its errors
 * go. Owner's routines add a word to `steps` at each stage; the fixture moves its World by frames
 * of 0.02 s with Step and collects the words with Taken. StartRoutine runs a routine up to its
 * first wait, so words can appear before any Step. The last test stands apart and covers the
 * random generator.
 */
#include "platform/scene/World.h"
#include "platform/time/Random.h"
#include "platform/time/Routines.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace platform;

namespace
{
class Owner : public Behaviour
{
public:
    std::vector<std::string> steps;

    Routine Co_Walk()
    {
        steps.push_back("start");
        co_await NextFrame();
        steps.push_back("next frame");
        co_await Seconds(0.05f);
        steps.push_back("later");
    }

    Routine Co_Outer()
    {
        steps.push_back("outer");
        co_await Co_Inner();
        steps.push_back("outer again");
    }

    Routine Co_Inner()
    {
        steps.push_back("inner");
        co_await NextFrame();
        steps.push_back("inner end");
    }

    // Stopping doesn't cut off the code that is running: it goes on to its next co_await and ends
    // there, without even starting Co_Inner.
    Routine Co_StopsItself()
    {
        StopRoutines();
        steps.push_back("still here");
        co_await Co_Inner();
        steps.push_back("never");
    }

    Routine Co_WaitFor(RoutineHandle other)
    {
        co_await other;
        steps.push_back("other ended in frame " + std::to_string(Time::Frame()));
    }

    // Keeps a reference, so the caller's variable must live until the wait is over.
    Routine Co_WaitUntil(const bool& isTrue)
    {
        co_await Until([&isTrue] { return isTrue; });
        steps.push_back("true");
    }

    Routine Co_Say(std::string word, int frames)
    {
        // Together with the wait after the loop this makes `frames` waits: 2 gives one here and
        // one below. Zero or less still waits once.
        while (--frames > 0)
            co_await NextFrame();
        co_await NextFrame();
        steps.push_back(word);
    }

    Routine Co_Fail()
    {
        co_await NextFrame();
        throw std::runtime_error("on purpose");
    }

    Routine Co_Catch()
    {
        try
        {
            co_await Co_Fail();
        }
        catch (const std::runtime_error&)
        {
            steps.push_back("caught");
        }
    }

    Routine Co_EndOfFrame()
    {
        // Resumed after the behaviours' OnLateFrame, as the test with `noteLateFrames` shows.
        co_await EndOfFrame();
        steps.push_back("end of frame " + std::to_string(Time::Frame()));
    }

    Routine Co_Signal(Signal& signal, float timeout)
    {
        steps.push_back(co_await signal.Wait(timeout) ? "raised" : "given up");
    }

    void OnLateFrame() override
    {
        if (noteLateFrames)
            steps.push_back("late frame");
    }
    // Off by default, so that the other tests don't find a "late frame" among their steps.
    bool noteLateFrames = false;
};

class RoutineTest : public testing::Test
{
protected:
    using Steps = std::vector<std::string>;

    // Empties the list as it returns it, so each check sees only what happened since the last one.
    Steps Taken() { return std::exchange(owner.steps, {}); }
    void Step(int frames)
    {
        for (int i = 0; i < frames; ++i)
            world.Step(0.02);
    }

    // Must be declared before `owner`: members are initialised in this order, and the object is
    // created in this world.
    World world;
    Owner& owner = Object::Create("owner").Add<Owner>();
};

TEST_F(RoutineTest, RunsAtOnceToItsFirstWaitAndOnFromFrameToFrame)
{
    const RoutineHandle walk = owner.StartRoutine(owner.Co_Walk());
    EXPECT_EQ(Taken(), Steps{"start"});
    Step(1);
    EXPECT_EQ(Taken(), Steps{"next frame"});
    // The wait of 0.05 s began in the first frame, at 0.02 s, and is due at 0.07 s. These two
    // frames reach 0.04 and 0.06 s; the next reaches 0.08 s.
    Step(2);
    EXPECT_EQ(Taken(), Steps{});
    EXPECT_TRUE(walk.IsRunning());
    Step(1); // The first frame past 0.05 s.
    EXPECT_EQ(Taken(), Steps{"later"});
    EXPECT_FALSE(walk.IsRunning());
}

TEST_F(RoutineTest, TheyResumeInTheOrderOfTheirStart)
{
    owner.StartRoutine(owner.Co_Say("first", 2));
    owner.StartRoutine(owner.Co_Say("second", 1)).Stop(); // Leaves a gap to be filled.
    owner.StartRoutine(owner.Co_Say("third", 2));
    Step(1);
    // Due in the same frame as "first" and "third", and must come after them even if it takes the
    // place that "second" left.
    owner.StartRoutine(owner.Co_Say("last", 1));
    Step(1);
    EXPECT_EQ(Taken(), (Steps{"first", "third", "last"}));
}

TEST_F(RoutineTest, AConditionIsAskedEachFrame)
{
    bool isTrue = false;
    owner.StartRoutine(owner.Co_WaitUntil(isTrue));
    Step(3);
    EXPECT_EQ(Taken(), Steps{});
    isTrue = true;
    Step(1);
    EXPECT_EQ(Taken(), Steps{"true"});
}

TEST_F(RoutineTest, AnInnerRoutineRunsToItsEndFirst)
{
    owner.StartRoutine(owner.Co_Outer());
    EXPECT_EQ(Taken(), (Steps{"outer", "inner"}));
    Step(1);
    EXPECT_EQ(Taken(), (Steps{"inner end", "outer again"})) << "without a frame between";
}

TEST_F(RoutineTest, ARoutineThatStopsItselfReturnsAsUsualAndNeverResumes)
{
    owner.StartRoutine(owner.Co_StopsItself());
    Step(3);
    EXPECT_EQ(Taken(), Steps{"still here"});
    // The stopped routine must also be gone from the system's list, not just stay silent.
    EXPECT_EQ(world.System<Routines>().Count(), 0);
}

TEST_F(RoutineTest, RoutinesEndWithTheirOwner)
{
    const struct
    {
        const char* how;
        std::function<void(Owner&)> end;
    } CASES[] = {
        {"object hidden", [](Owner& o) { o.GetObject().SetActive(false); }},
        {"behaviour disabled", [](Owner& o) { o.SetEnabled(false); }},
        {"object destroyed", [](Owner& o) { o.GetObject().Destroy(); }},
        {"stopped by name", [](Owner& o) { o.StopRoutine("Co_Outer"); }},
    };
    for (const auto& [how, end] : CASES)
    {
        Owner& other = Object::Create("other").Add<Owner>();
        // Turns empty when the object is destroyed, so the check below doesn't touch `other` in
        // that case.
        Ref<Owner> alive = &other;
        const RoutineHandle run = other.StartRoutine(other.Co_Outer());
        other.StopRoutine("Co_Inner"); // It is awaited, and was not started.
        ASSERT_TRUE(run.IsRunning());
        end(other);
        EXPECT_FALSE(run.IsRunning()) << how;
        if (alive)
        {
            // Shown again, the owner must not take its routine up where it left off: "inner end"
            // stays out.
            other.GetObject().SetActive(true);
            Step(1);
            EXPECT_EQ(other.steps, (Steps{"outer", "inner"})) << how;
        }
    }
    owner.GetObject().SetActive(false);
    EXPECT_FALSE(owner.StartRoutine(owner.Co_Walk()).IsRunning()) << "refused while inactive";
}

TEST_F(RoutineTest, WaitersGoOnAtOnceAfterAnEndAndNextFrameAfterAStop)
{
    RoutineHandle inner = owner.StartRoutine(owner.Co_Inner());
    owner.StartRoutine(owner.Co_WaitFor(inner));
    Step(1);
    // The waiter goes on in frame 1, the very frame in which the inner routine ended.
    EXPECT_EQ(Taken(), (Steps{"inner", "inner end", "other ended in frame 1"}));

    inner = owner.StartRoutine(owner.Co_Inner());
    owner.StartRoutine(owner.Co_WaitFor(inner));
    inner.Stop();
    Step(1);
    // Stop itself resumes nobody; the waiter goes on in the following Step, which is frame 2.
    EXPECT_EQ(Taken(), (Steps{"inner", "other ended in frame 2"}));

    inner = owner.StartRoutine(owner.Co_Inner());
    owner.StartRoutine(owner.Co_WaitFor(inner));
    owner.StopRoutines(); // Stops the waiter too.
    Step(2);
    EXPECT_EQ(Taken(), Steps{"inner"});
}

TEST_F(RoutineTest, ErrorsReachTheOneWhoAwaits)
{
    // The exception from Co_Fail comes out of the co_await in Co_Catch. The second routine has
    // nobody waiting, and its error must not leave Step.
    owner.StartRoutine(owner.Co_Catch());
    owner.StartRoutine(owner.Co_Fail()); // The error is only logged.
    Step(1);
    EXPECT_EQ(Taken(), Steps{"caught"});
}

TEST_F(RoutineTest, EndOfFrameComesAfterEverythingElse)
{
    owner.noteLateFrames = true;
    owner.StartRoutine(owner.Co_EndOfFrame());
    Step(1);
    EXPECT_EQ(Taken(), (Steps{"late frame", "end of frame 1"}));
}

TEST_F(RoutineTest, SignalsAreKeptAndTakenOnce)
{
    Signal signal;
    // Raised before anyone waits, it is kept for the first waiter, who uses it up. The second gets
    // nothing and gives up after 0.03 s: not at 0.02 s, but in the second frame at 0.04 s.
    signal.Raise();
    owner.StartRoutine(owner.Co_Signal(signal, 0));
    owner.StartRoutine(owner.Co_Signal(signal, 0.03f));
    Step(1);
    EXPECT_EQ(Taken(), Steps{"raised"});
    Step(1);
    EXPECT_EQ(Taken(), Steps{"given up"});
}

TEST(Random, RangesKeepTheirEnds)
{
    Generator generator(7);
    bool low = false;
    bool high = false;
    for (int i = 0; i < 200; ++i)
    {
        // The upper end is excluded, so -1, 0 and 1 can be drawn. With a fixed seed the 200 draws
        // are the same in each run.
        const int drawn = generator.Range(-1, 2);
        ASSERT_GE(drawn, -1);
        ASSERT_LT(drawn, 2);
        low |= drawn == -1;
        high |= drawn == 1;
    }
    EXPECT_TRUE(low && high);
    // An empty range gives its lower end instead of dividing by a width of zero.
    EXPECT_EQ(generator.Range(5, 5), 5);
    using Limits = std::numeric_limits<int>;
    // The width of this range doesn't fit into an int. If it overflowed, the draws could collapse
    // to one value, so two in a row are expected to differ.
    EXPECT_NE(generator.Range(Limits::min(), Limits::max()), generator.Range(Limits::min(), Limits::max()));

    Random::Seed(3);
    const int first = Random::Range(0, 1000000);
    // The same seed has to start the same sequence again, whatever was drawn in between.
    Random::Seed(3);
    EXPECT_EQ(Random::Range(0, 1000000), first);
}
}
