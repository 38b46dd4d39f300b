/*
 * Checks how the two kinds of coroutine wait for frames, conditions, signals and each other, and
 * what becomes of them when one fails, is stopped or loses its owner. A Task runs as soon as it is
 * called and belongs to no object, while a Routine is handed to `owner.StartRoutine` and ends with
 * that owner. The helpers leave a word in `said` when they get past their wait, so its content
 * shows who was resumed and in which order. Time moves only through Frames, and uncaught errors
 * are collected in `errors`.
 */
#include "platform/time/Task.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace platform
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// What routines and tasks have in common, and how they wait for each other.
class AwaitTest : public FreshStart
{
protected:
    // `Coroutine` is a Routine or a Task.
    template <class Coroutine, class Awaited>
    Coroutine SayAfter(Awaited awaited, std::string word)
    {
        // Both parameters are taken by value, so the coroutine itself keeps them during the wait,
        // after the caller's temporaries are gone.
        co_await std::move(awaited);
        said.push_back(word);
    }
    // Takes the task by reference so that several can wait for the same one. The reference isn't
    // used again after the wait, by which time the caller's Task may be gone.
    template <class Coroutine>
    Coroutine SayResultOf(const Task<std::string>& task)
    {
        try
        {
            said.push_back(co_await task);
        }
        catch (const std::exception& error)
        {
            said.push_back(error.what());
        }
    }
    // Waits a frame before it returns or throws, so that others can begin to wait before there is
    // an outcome.
    static Task<std::string> Answer(std::string word, bool fails = false)
    {
        co_await NextFrame();
        if (fails)
            throw std::runtime_error(word);
        co_return word;
    }

    std::vector<std::string> said;
    Behaviour& owner = Object::Create("owner").Add<Behaviour>();
};

TEST_F(AwaitTest, AThrowingConditionEndsOnlyItsOwnCoroutine)
{
    // The return type must be written out: from a body that only throws, the compiler would deduce
    // void.
    const Until broken([]() -> bool { throw std::runtime_error("broken"); });
    SayAfter<Task<>>(broken, "never");
    SayAfter<Task<>>(NextFrame(), "task");
    owner.StartRoutine(SayAfter<Routine>(broken, "never"));
    owner.StartRoutine(SayAfter<Routine>(NextFrame(), "routine"));
    Frames(3);
    EXPECT_THAT(said, ElementsAre("task", "routine"));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("broken"), HasSubstr("broken")));
}

TEST_F(AwaitTest, AConditionIsAwaitedForSoLongAtMostByTheClockThatIsGiven)
{
    const auto never = [] { return false; };
    Time::SetScale(0.5f);
    Frames(1);
    owner.StartRoutine(SayAfter<Routine>(Until(never, 1), "game time"));
    owner.StartRoutine(SayAfter<Routine>(Until(never, 1, Time::UnscaledNow), "running time"));
    // The numbers fit frames of about 1/60 s. After 61 frames the unscaled clock has passed 1 s,
    // but game time at half speed is only near 0.5 s and needs about 120 frames.
    Frames(59);
    EXPECT_THAT(said, IsEmpty());
    Frames(2);
    EXPECT_THAT(said, ElementsAre("running time"));
    Frames(60);
    EXPECT_THAT(said, ElementsAre("running time", "game time"));
}

TEST_F(AwaitTest, AConditionThatEndsItsCoroutineDoesNotResumeIt)
{
    TaskRun run;
    // The condition ends the run it belongs to and then still says true. That answer must not
    // resume a coroutine that no longer exists; the next one does the same by destroying its
    // owner.
    run.Start([&] { return SayAfter<Task<>>(Until([&run] { return run.Abandon(), true; }), "task"); });
    owner.StartRoutine(
        SayAfter<Routine>(Until([this] { return owner.GetObject().Destroy(), true; }), "routine"));
    Frames(1);
    EXPECT_THAT(said, IsEmpty());
}

TEST_F(AwaitTest, AnErrorAfterARoutineStoppedItselfIsLogged)
{
    const auto stopsAndThrows = [this]() -> Routine
    {
        owner.StopRoutines();
        throw std::runtime_error("too late");
        // Never reached, but it makes the lambda a coroutine. Without it the exception would come
        // straight out of the call.
        co_return;
    };
    owner.StartRoutine(stopsAndThrows());
    owner.StartRoutine(SayAfter<Routine>(stopsAndThrows(), "never"));
    // No frame has passed: both routines ran, stopped themselves and threw within StartRoutine.
    EXPECT_THAT(errors, ElementsAre(HasSubstr("too late"), HasSubstr("too late")));
}

TEST_F(AwaitTest, AllWhoAwaitATaskGetItsOutcome)
{
    for (const bool fails : {false, true})
    {
        said.clear();
        {
            // The word is too long for the string's inner buffer, so a result moved out for the
            // first waiter would be missing for the other two. The block ends before the frame,
            // which leaves the waiters without this Task object.
            const Task<std::string> task = Answer("a word that is longer than a short string", fails);
            SayResultOf<Task<>>(task);
            SayResultOf<Task<>>(task);
            owner.StartRoutine(SayResultOf<Routine>(task));
        }
        Frames(1);
        EXPECT_EQ(said, std::vector<std::string>(3, "a word that is longer than a short string"));
    }
    // An error that a waiter has caught isn't logged as well.
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(AwaitTest, ATaskOutlivesTheRoutineThatAwaitsIt)
{
    // The inner Task is already running when the routine begins to wait for it, so destroying the
    // owner ends only the routine.
    owner.StartRoutine(SayAfter<Routine>(SayAfter<Task<>>(Seconds(0.1f), "task"), "routine"));
    owner.GetObject().Destroy();
    Frames(10);
    EXPECT_THAT(said, ElementsAre("task"));
}

TEST_F(AwaitTest, ATaskGoesOnWhenItsRoutineEndsOrIsStopped)
{
    SayAfter<Task<>>(owner.StartRoutine(SayAfter<Routine>(NextFrame(), "routine")), "after it");
    SayAfter<Task<>>(owner.StartRoutine(SayAfter<Routine>(Seconds(9), "never")), "after the stop");
    Frames(2);
    EXPECT_THAT(said, ElementsAre("routine", "after it"));
    // Stops the routine long before its 9 seconds are over. Its waiter is resumed all the same, in
    // the next frame.
    owner.GetObject().Destroy();
    Frames(1);
    EXPECT_THAT(said, ElementsAre("routine", "after it", "after the stop"));
}

TEST_F(AwaitTest, ALoopOverSubtasksMakesOneTurnAFrame)
{
    // A lambda's captures live in the lambda object and not in the coroutine, so it needs a name
    // and has to exist for as long as the frames run.
    const auto loop = [this]() -> Task<>
    {
        // Even a condition that is true from the start costs a frame; otherwise all 100 turns
        // would pass at once.
        for (int turn = 0; turn < 100; ++turn)
            co_await SayAfter<Task<>>(Until([] { return true; }), "turn");
    };
    loop();
    Frames(3);
    EXPECT_EQ(said.size(), 3u);
}

TEST_F(AwaitTest, AWaitEndsWithItsSignal)
{
    auto signal = std::make_unique<Signal>();
    owner.StartRoutine(SayAfter<Routine>(signal->Wait(), "given up"));
    Frames(1);
    // Destroying the signal must release its waiter; SayAfter ignores the result and just says its
    // word.
    signal.reset();
    Frames(1);
    EXPECT_THAT(said, ElementsAre("given up"));
}

struct Ticker : Behaviour
{
    int ticks = 0;

    Task<> Tick()
    {
        // The count goes up after each wait, so it equals the number of frames passed since the
        // start.
        for (;; ++ticks)
            co_await NextFrame();
    }
    void OnCreated() override { Tick(); }
};

struct PlainTicker : Ticker
{
    // Starts the task in the constructor because a Global is not added to an object.
    PlainTicker() { Tick(); }
};

TEST_F(AwaitTest, WhatIsFirstMadeInsideARunOutlivesIt)
{
    static Global<PlainTicker> global;
    TaskRun run;
    const Ticker* behaviour = run.Start([this] { return &owner.GetObject().Add<Ticker>(); });
    const Ticker* plain = run.Start([] { return &*global; });
    // Would end tasks that belong to the run. Both tickers were made inside it, the global one by
    // its first use, and still have to count two frames.
    run.Abandon();
    Frames(2);
    EXPECT_EQ(behaviour->ticks, 2);
    EXPECT_EQ(plain->ticks, 2);
}
}
}
