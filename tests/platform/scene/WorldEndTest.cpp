/*
 * Checks what is saved, dropped or ended when a world is paused, quits or gives way to the next
 * one. A test sets up state, lets the moment come, often through Restart from FreshStart, and
 * looks at what is left. The globals are function statics that outlive the world, so it is their
 * value that ends and not the variable.
 */
#include "platform/data/Preferences.h"
#include "platform/motion/Tween.h"
#include "platform/time/MainThread.h"
#include "platform/time/MessageBus.h"
#include "platform/time/Task.h"
#include "platform/time/Tasks.h"
#include "tests/platform/FreshStart.h"

namespace platform
{
namespace
{
using WorldEnd = FreshStart;

TEST_F(WorldEnd, PreferencesAreSavedWheneverTheProgramMayEnd)
{
    const std::function<void()> moments[] = {
        [this] { world->SetPaused(true); },
        [this] { world->Quit(); },
        [this] { Restart(); },
    };
    int level = 0;
    for (const auto& moment : moments)
    {
        // The level grows with each moment, 1, 2 and 3, so a file left by an earlier save cannot
        // pass for a new one.
        Preferences::Current().Set("level", ++level);
        moment();
        // A separate Preferences reads the file, which tests what is on disk and not what is in
        // memory.
        EXPECT_EQ(Preferences(home + "/data/preferences.json").Int("level"), level);
    }
}

TEST_F(WorldEnd, PreferencesFollowTheHome)
{
    Preferences::Current().Set("level", 3);
    // The level set just before must stay with the first home: it is unknown in the second and
    // there again on the way back.
    Paths::SetHome(home + "/second");
    EXPECT_FALSE(Preferences::Current().Has("level"));
    Paths::SetHome(home);
    EXPECT_EQ(Preferences::Current().Int("level"), 3);
}

TEST_F(WorldEnd, NothingReachesTheNextWorld)
{
    static Global<int> counter;
    *counter = 5;
    MainThread::Post([] { ADD_FAILURE() << "a posted call"; });
    MessageBus::Of<int>().Subscribe([](int) { ADD_FAILURE() << "a subscription"; });
    Restart();
    // Gives the old subscription, and the frame after it the old posted call, a chance to run and
    // fail the test.
    MessageBus::Send(1);
    Frames(1);
    EXPECT_EQ(*counter, 0);
}

TEST_F(WorldEnd, OnlyWhatBelongsToThePlayerEndsWithHisSession)
{
    static Global<int> settings;
    static SessionGlobal<int> coins;
    static SessionValue<int> hearts;
    // The purse points at the coins and writes -1 into them as it ends, so it has to end before
    // they do.
    static SessionGlobal<std::shared_ptr<int>> purse(
        [] { return std::shared_ptr<int>(&*coins, [](int* held) { *held = -1; }); });
    *settings = 1;
    *coins = 2;
    *hearts = 3;
    ASSERT_TRUE(*purse); // It was made later, so it ends while the coins are still there.
    Globals::EndSession();
    EXPECT_EQ(*settings, 1);
    // Asked before the value is read, because reading it makes it anew, as the 0 shows.
    EXPECT_FALSE(coins.IsMade());
    EXPECT_EQ(*coins, 0);
    EXPECT_EQ(*hearts, 0);
}

// Creates an object, a tween and a timer from its destructor, when the systems behind them may
// themselves be ending.
struct UsesSystemsAsItEnds
{
    int& ends;

    ~UsesSystemsAsItEnds()
    {
        Object& object = Object::Create("late");
        Tween::Scale(object, 2, 1);
        Timers::After(1, object, [] {});
        ++ends;
    }
};

Task<> WaitForEver(int& ends)
{
    const UsesSystemsAsItEnds local{ends};
    // The condition never holds, so the local lives in the suspended coroutine until the task
    // itself is destroyed.
    co_await Until([] { return false; });
}

TEST_F(WorldEnd, DestructorsMayUseAnySystem)
{
    int ends = 0;
    WaitForEver(ends);
    Tween::Sequence().AppendDelay(1).OnComplete([held = std::make_shared<UsesSystemsAsItEnds>(ends)] {});
    Timers::Every(1, std::make_shared<Subscription::Link>(),
                  [held = std::make_shared<UsesSystemsAsItEnds>(ends)] {});
    Restart();
    // One end each from the waiting task, the callback of the tween and the callback of the timer.
    EXPECT_EQ(ends, 3);
    EXPECT_EQ(Tasks::Count(), 0);
}

template <bool SIDE>
class Partner : public Behaviour
{
public:
    static void Need()
    {
        static Ref<Partner> instance;
        if (!instance)
            instance = &Object::Create("partner").Add<Partner>();
    }
    // The end of one kind creates the other, whose end asks for the first again. Restart must
    // break this circle instead of following it for ever.
    void OnDestroyed() override { Partner<!SIDE>::Need(); }
};

TEST_F(WorldEnd, SingletonsThatAskForEachOtherEnd)
{
    Partner<true>::Need();
    Restart();
    EXPECT_TRUE(world->Roots().empty());
}
}
}
