/*
 * Checks that work given to Background hands its result or its error to the awaiting Task in a
 * later frame, and that the world's end waits for all jobs. Divide starts a job and notes its
 * outcome in `said`.
 */
#include "platform/time/Background.h"
#include "platform/time/Task.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

#include <stdexcept>
#include <thread>

namespace platform
{
namespace
{
using testing::ElementsAre;

class BackgroundTest : public FreshStart
{
protected:
    static void WaitUntilIdle()
    {
        while (!Background::IsIdle())
            std::this_thread::yield();
    }
    Task<> Divide(int number, int by)
    {
        // A throw in one branch leaves the type to the other, so `work` returns a std::string.
        const auto work = [=]
        { return by == 0 ? throw std::invalid_argument("by nothing") : std::to_string(number / by); };
        try
        {
            said.push_back(co_await Background::Run(work));
        }
        catch (const std::invalid_argument& error)
        {
            said.push_back(error.what());
        }
    }

    std::vector<std::string> said;
};

TEST_F(BackgroundTest, ResultsAndErrorsComeInALaterFrame)
{
    Divide(6, 2);
    Divide(6, 0);
    WaitUntilIdle();
    // The jobs are finished, but their waiters go on only when a frame runs.
    EXPECT_TRUE(said.empty());
    Frames(1);
    EXPECT_THAT(said, ElementsAre("3", "by nothing"));
}

TEST_F(BackgroundTest, AllIsDoneInOrderBeforeTheWorldHasEnded)
{
    std::vector<int> done;
    for (int job = 0; job < 3; ++job)
    {
        const auto nobodyWaits = Background::Run(
            [&done, job]
            {
                std::this_thread::sleep_for(std::chrono::milliseconds(5));
                // Needs no lock: the jobs run one after another, and the test reads the list only
                // after `world.reset()` has waited for them.
                done.push_back(job);
            });
    }
    world.reset();
    EXPECT_THAT(done, ElementsAre(0, 1, 2));
}
}
}
