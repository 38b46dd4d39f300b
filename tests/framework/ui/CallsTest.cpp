/*
 * Runs delayed calls, waits for animations, routines, pools and singletons in a World that moves
 * only when a test steps it. Callbacks write words into a shared log, and the tests compare its
 * content between steps, so a word that comes too early, twice or in the wrong order fails. The
 * word "never" marks callbacks and routines that must not get to run. Pools and singletons need no
 * steps and are checked directly.
 */
#include "framework/ui/calls/CoroutineStarter.h"
#include "framework/ui/calls/DelayedCall.h"
#include "framework/ui/objects/SimplePool.h"
#include "framework/ui/objects/Singleton.h"
#include "platform/data/JsonNode.h"
#include "platform/motion/Animator.h"

#include <gmock/gmock.h>

using namespace game;
using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class CallsTest : public testing::Test
{
protected:
    std::function<void()> Note(std::string word)
    {
        // The callback keeps a pointer to the fixture and its own copy of the word, so it may run
        // long after Note has returned, but not after the test has ended.
        return [this, word = std::move(word)] { log.push_back(word); };
    }
    void Steps(int count, double seconds = 0.2)
    {
        for (int i = 0; i < count; ++i)
            world.Step(seconds);
    }

    World world;
    // Declared after the world, so that the world exists when the instance is asked for.
    DelayedCall& calls = DelayedCall::Instance();
    std::vector<std::string> log;
};

TEST_F(CallsTest, ComeWhenTheTimeHasPassed)
{
    // The step in which a call starts does not count towards its delay. With steps of 0.2 the
    // third one has brought only 0.4 seconds, and the fourth brings 0.6, which passes 0.5.
    calls.Call(0.5f, Note("half"));
    calls.CallOneFrame(Note("soon"));
    Steps(1);
    EXPECT_THAT(log, IsEmpty());
    Steps(1);
    EXPECT_THAT(log, ElementsAre("soon"));
    Steps(1);
    EXPECT_EQ(log.size(), 1u);
    Steps(1);
    EXPECT_THAT(log, ElementsAre("soon", "half"));
}

TEST_F(CallsTest, AnOldHandleStopsNothingElse)
{
    DelayedCallObject old = calls.CallOneFrame(Note("first"));
    Steps(2);
    EXPECT_TRUE(old.IsEnd());
    calls.CallOneFrame(Note("second"));
    // The first call is over and the second is pending. A handle that has ended must not reach
    // whatever runs now.
    old.Stop();
    DelayedCallObject stopped = calls.CallOneFrame(Note("never"));
    // This runs after the direct stop below, so the same handle is stopped twice, the second time
    // from inside a callback.
    calls.CallOneFrame([&] { stopped.Stop(); });
    stopped.Stop();
    Steps(3);
    EXPECT_THAT(log, ElementsAre("first", "second"));
}

TEST_F(CallsTest, MayStartAndStopOthers)
{
    DelayedCallObject later;
    calls.CallOneFrame(
        [&]
        {
            // Both calls are due in the same step, and this one was made first, so it can still
            // stop the other.
            later.Stop();
            calls.CallOneFrame(Note("next"));
        });
    later = calls.CallOneFrame(Note("never"));
    Steps(2);
    EXPECT_THAT(log, IsEmpty());
    // A call made from within a callback is not run in the same step but needs another one.
    Steps(1);
    EXPECT_THAT(log, ElementsAre("next"));
}

TEST_F(CallsTest, WaitForTheEndOfAClip)
{
    const JsonNode clips =
        JsonNode::ParseRelaxed("{clips: {open: {length: 0.5}, spin: {length: 0.5, loop: true}}}");
    auto& animator = Object::Create("Door").Add<Animator>(std::make_shared<ClipBook>(clips));
    animator.Play("open");
    calls.WaitComplete(animator, Note("open"));
    Steps(2);
    EXPECT_THAT(log, IsEmpty());
    Steps(2);
    EXPECT_THAT(log, ElementsAre("open"));
    // A looping clip has no end of its own. The wait is over here because another clip takes its
    // place, at the next step and not after the length of "open".
    animator.Play("spin");
    calls.WaitComplete(animator, Note("replaced"));
    animator.Play("open");
    Steps(1);
    EXPECT_THAT(log, ElementsAre("open", "replaced"));

    animator.Play("spin");
    WaitForAnimationComplete wait = calls.WaitComplete(animator, Note("never"));
    animator.Play("open");
    // The pending wait gets a new callback and then the clip that plays now. It drops "never" and
    // lasts as long as "open", instead of ending with the change of clip.
    wait.Reset(0, Note("followed"));
    wait.SetAnim(animator);
    Steps(2);
    EXPECT_FALSE(wait.IsEnd());
    Steps(2);
    EXPECT_THAT(log, ElementsAre("open", "replaced", "followed"));
}

// ---- One routine at a time

Routine Co_Wait(std::vector<std::string>& log, std::string word)
{
    // The word is taken by value and so lives in the coroutine's frame during the wait. The log is
    // a reference and has to outlive the routine.
    co_await Seconds(0.3f);
    log.push_back(std::move(word));
}

TEST_F(CallsTest, ANewRoutineReplacesTheLast)
{
    Behaviour& mono = Object::Create("Mono").Add<QELBehaviour>();
    CoroutineStarter starter;
    starter.Start(&mono, Co_Wait(log, "old"), Note("old ends"));
    // Replacing a routine silences its end callback as well. When the new one ends, the starter
    // already counts as free, so the callback can start the next routine on it.
    starter.Start(&mono, Co_Wait(log, "new"),
                  [&]
                  {
                      log.push_back(starter.IsRun() ? "still runs" : "is over");
                      starter.Start(&mono, Co_Wait(log, "next"));
                  });
    Steps(3);
    EXPECT_THAT(log, ElementsAre("new", "is over"));
    EXPECT_TRUE(starter.IsRun());
    // Switching the object off ends its routine, and an inactive or null owner gets a handle that
    // does not run.
    mono.GetObject().SetActive(false);
    EXPECT_FALSE(starter.IsRun());
    EXPECT_FALSE(starter.Start(&mono, Co_Wait(log, "never")).IsRunning());
    EXPECT_FALSE(starter.Start(nullptr, Co_Wait(log, "never")).IsRunning());
}

// ---- Pools and singletons

class Coin : public QELBehaviour
{
};

TEST_F(CallsTest, PoolsSkipWhatWasDestroyed)
{
    Object& shelf = Object::Create("Shelf");
    int made = 0;
    SimplePool<Coin> pool(&shelf, nullptr,
                          [&](Coin*)
                          {
                              ++made;
                              return &Object::Create("Coin").Add<Coin>();
                          });
    EXPECT_TRUE(pool.PreLoad(3));
    EXPECT_EQ(shelf.ChildCount(), 3);
    // One of the three stored coins is gone, so popping three takes the two that are left and
    // makes a fourth.
    shelf.Child(2).Destroy();
    const std::vector<Coin*> coins = pool.Pop(3);
    EXPECT_EQ(made, 4);
    for (const Coin* coin : coins)
        EXPECT_TRUE(coin && coin->GetObject().IsActive());
    pool.Push(coins);
    pool.Clear(true);
    EXPECT_FALSE(coins[0]->IsAlive());
    // A pool without a prototype or a maker fails softly: it loads nothing and pops null.
    EXPECT_FALSE(SimplePool<Coin>().PreLoad(1));
    EXPECT_EQ(SimplePool<Coin>().Pop(), nullptr);
}

class Session : public Singleton<Session>
{
};

TEST_F(CallsTest, ASingletonIsFoundOrMadeAndDoesNotComeBack)
{
    Session& there = Object::Create("Here").Add<Session>();
    EXPECT_EQ(Session::Instance(), &there);
    there.GetObject().Destroy();
    // After the instance was destroyed, asking for it gives null and makes no replacement. Only a
    // component that is added later takes the place.
    EXPECT_EQ(Session::Instance(), nullptr);
    Session& another = Object::Create("Again").Add<Session>();
    EXPECT_EQ(Session::Instance(), &another);
}

TEST_F(CallsTest, ASingletonIsMadeWhereThereIsNone)
{
    EXPECT_EQ(Session::Instance()->GetObject().Name(), "(singleton) Session");
    EXPECT_TRUE(Session::Instance()->GetObject().SurvivesSceneLoad());
}
}
