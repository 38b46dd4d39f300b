/*
 * Checks a queue that runs coroutines one after another on a parent, and a signal that coroutines
 * can wait for. Steps write to a string as they begin and end, so its text shows which ones ran
 * and in what order. The queue reports its end through a callback, whose answer is kept as an
 * optional to tell "not called" from "called with false". Frames of half a second drive
 * everything.
 */
#include "framework/ui/calls/CoroutineQueueInvoker.h"
#include "framework/ui/calls/WaitForSignal.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
class StepQueueTest : public testing::Test
{
protected:
    // Leaves its letter when it begins and a dot one frame later, so "a.b" means that a has ended
    // and b is under way. Nothing is written before the queue starts the step.
    platform::Routine Co_Step(char letter)
    {
        ran += letter;
        co_await platform::NextFrame();
        ran += '.';
    }
    CoroutineQueueInvoker& Fill()
    {
        // The empty routine in the middle is not taken as a step: c has index 2, and index 3 is
        // past the end.
        return queue.Add(Co_Step('a')).Add({}).Add(Co_Step('b')).Add(Co_Step('c'));
    }
    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i)
            world.Step(0.5);
    }

    platform::World world;
    platform::Behaviour& parent = platform::Object::Create("Parent").Add<platform::Behaviour>();
    CoroutineQueueInvoker queue;
    std::string ran;
    std::optional<bool> result;
    std::function<void(bool)> keep = [this](bool allRan) { result = allRan; };
};

TEST_F(StepQueueTest, RunsStepsInOrder)
{
    Fill().Start(keep, parent);
    // The first step runs up to its first wait inside Start, before any frame.
    EXPECT_EQ(ran, "a");
    EXPECT_NE(queue[1].find("Co_Step"), std::string_view::npos);
    EXPECT_EQ(queue[3], "");
    Run(4);
    EXPECT_EQ(ran, "a.b.c.");
    EXPECT_EQ(result, true);
    EXPECT_EQ(queue.CurrentStep, -1);
    queue.Add(Co_Step('d')).Start(keep, parent);
    EXPECT_EQ(ran, "a.b.c.") << "it serves once";
}

TEST_F(StepQueueTest, BeginsWithTheStepThatWasSet)
{
    // An index set before Start is where the queue begins, so a and b are passed over.
    Fill().CurrentStep = 2;
    queue.Start(keep, parent);
    Run(2);
    EXPECT_EQ(ran, "c.");
}

TEST_F(StepQueueTest, EndsWhereTheLastValidatorSaysSo)
{
    std::string asked;
    // Refuses each time, yet the queue goes on after step 0: with several validators, the answer
    // of the last one counts.
    queue.OnProcessDone.push_back([](int, int, CoroutineQueueInvoker&) { return false; });
    queue.OnProcessDone.push_back(
        [&](int done, int last, CoroutineQueueInvoker&)
        {
            asked += std::to_string(done) + "/" + std::to_string(last) + " ";
            return done < 1;
        });
    Fill().Start(keep, parent);
    Run(5);
    EXPECT_EQ(ran, "a.b.");
    // Indices, not counts: step 0 of a last step 2 may go on, step 1 may not, and c is left out.
    EXPECT_EQ(asked, "0/2 1/2 ");
    EXPECT_EQ(result, false);
}

TEST_F(StepQueueTest, StopsWhateverRunsOnItsParentAtTheEnd)
{
    // The string is passed as an argument and not captured: the lambda is a temporary and its
    // captures would be gone when the coroutine resumes, while ran lives as long as the fixture.
    parent.StartRoutine(
        [](std::string& out) -> platform::Routine
        {
            while (true)
            {
                co_await platform::NextFrame();
                out += '-';
            }
        }(ran));
    queue.Add(Co_Step('a')).Start(keep, parent);
    Run(1);
    const std::string before = ran;
    Run(3);
    EXPECT_EQ(ran, before);
}

TEST_F(StepQueueTest, DoesNothingWhenEmpty)
{
    queue.Start(keep, parent);
    Run(2);
    // The optional is still empty, so the callback was not made at all.
    EXPECT_FALSE(result);
}

TEST_F(StepQueueTest, SignalsLetOneWaitThroughOrTimeRunsOut)
{
    WaitForSignal signal;
    const auto wait = [&](float timeout) { return parent.StartRoutine(signal.Wait(timeout)); };
    // A signal given before anyone waits is kept, and the next wait uses it up. That is why the
    // wait after it, which has no timeout, does not end by itself.
    signal.Signal();
    EXPECT_FALSE(wait(0).IsRunning());

    const platform::RoutineHandle forEver = wait(0);
    Run(10);
    EXPECT_TRUE(forEver.IsRunning());
    signal.Signal();
    Run(1);
    EXPECT_FALSE(forEver.IsRunning());
    EXPECT_FALSE(signal.signal);

    auto brief = std::make_unique<WaitForSignal>();
    const platform::RoutineHandle orphan = parent.StartRoutine(brief->Wait());
    // The flag goes while a coroutine still waits on it. The wait has to end without touching it
    // again.
    brief.reset();
    Run(1);
    EXPECT_FALSE(orphan.IsRunning()) << "it ends with its flag";

    // Frames count for a third of a second at most.
    const platform::RoutineHandle timed = wait(1);
    // Counted in full, two frames of 0.5 seconds would have used up the timeout of 1.
    Run(3);
    EXPECT_TRUE(timed.IsRunning());
    Run(1);
    EXPECT_FALSE(timed.IsRunning());
}
}
}
