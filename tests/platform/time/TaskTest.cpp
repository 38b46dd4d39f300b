/*
 * Runs coroutine tasks against a manual clock, so that delays end exactly when a test says so.
 * `Step` moves the clock and then the world, and waiting tasks go on inside it. The coroutines
 * write to `steps`, which shows how far each came. Besides plain completion the tests cover
 * errors, abandoned runs and work posted from another thread.
 */
#include "platform/time/Task.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "platform/time/MainThread.h"
#include "platform/time/Tasks.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <thread>

using namespace platform;

namespace
{
class TaskTest : public testing::Test
{
protected:
    // The body runs after all members are built, so the clock exists by then. The destructor takes
    // it out of use before the members are destroyed.
    TaskTest() { Clock::Use(clock); }
    ~TaskTest() override { Clock::Use(nullptr); }

    void Step(double seconds)
    {
        // The clock goes first, so that whatever the world resumes in this step already sees the
        // new time.
        clock->Advance(seconds);
        world.Step(seconds);
    }

    std::shared_ptr<ManualClock> clock = std::make_shared<ManualClock>();
    std::vector<std::string> steps;
    World world;

    Task<int> Count(int milliseconds)
    {
        // Recorded as soon as it is called, since a task runs up to its first wait without being
        // awaited.
        steps.push_back("counts");
        co_await Delay(milliseconds);
        co_return milliseconds;
    }

    Task<> Sum()
    {
        const int first = co_await Count(33);
        const int second = co_await Count(33);
        steps.push_back(std::to_string(first + second));
    }

    Task<> Fail()
    {
        co_await Delay(10);
        throw std::runtime_error("failed");
    }
    Task<> AwaitFailure()
    {
        co_await Fail();
        steps.push_back("goes on");
    }
};

TEST_F(TaskTest, RunsWithoutAHolderInRealTime)
{
    // Game time stands still, yet the delays must end. The first 33 ms are over at 34 ms; the
    // second delay starts there and is over at 68 ms, hence two steps.
    Time::SetScale(0);
    Sum();
    EXPECT_EQ(steps, std::vector<std::string>{"counts"});
    Step(0.034);
    Step(0.034);
    EXPECT_EQ(steps, (std::vector<std::string>{"counts", "counts", "66"}));
    Step(0);
    EXPECT_EQ(Tasks::Count(), 0);
}

TEST_F(TaskTest, AnErrorReachesWhoeverAwaitsIt)
{
    // `Fail` throws after 10 ms. The error passes through the `co_await`, skips "goes on" and
    // stays in the task until `Result` throws it.
    Task<> waiting = AwaitFailure();
    Step(0.011);
    ASSERT_TRUE(waiting.IsDone());
    EXPECT_THROW(waiting.Result(), std::runtime_error);
    EXPECT_TRUE(steps.empty());
}

TEST_F(TaskTest, AnAbandonedRunNeverResumes)
{
    TaskRun run;
    // Nobody holds this task, while the next one is held. Abandoning must stop both, but not
    // `other`, which was started outside the run.
    run.Start([this] { return Sum(); });
    Task<int> held = run.Start([this] { return Count(10); });
    Task<int> other = Count(10);
    run.Abandon();
    Step(0.05);
    EXPECT_TRUE(other.IsDone());
    EXPECT_FALSE(held.IsDone());
    EXPECT_EQ(steps, (std::vector<std::string>{"counts", "counts", "counts"}));
    EXPECT_EQ(Tasks::Count(), 2) << "the two that are still held";

    // The same `TaskRun` can be used again after `Abandon`. `Sum` needs two steps, because its
    // second count starts when the first has ended.
    run.Start([this] { return Sum(); }); // a new run
    Step(0.05);
    Step(0.05);
    EXPECT_EQ(steps.back(), "66");
}

TEST_F(TaskTest, OtherThreadsReachTheMainThreadInOrder)
{
    std::vector<int> order;
    std::thread other(
        [&order]
        {
            for (int i = 0; i < 3; ++i)
                MainThread::Post([&order, i] { order.push_back(i); });
        });
    // Joining first means the check below is no race: the posted functions have been queued but
    // wait for `Step`, which runs them on this thread.
    other.join();
    EXPECT_TRUE(order.empty());
    Step(0.01);
    EXPECT_EQ(order, (std::vector<int>{0, 1, 2}));
}
}
