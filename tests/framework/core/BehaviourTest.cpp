/*
 * Checks components, buttons, singletons, the juggler, waits and paths in a small world that is
 * stepped by hand. The fixture puts a manual clock in place of the real one, and time passes only
 * through Step. Singletons and the clock in use are shared beyond one test, so the destructor
 * clears both, or the next test would find what this one left.
 */
#include "framework/core/behaviours/MonoJuggler.h"
#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/core/behaviours/QelUI.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/behaviours/Singletons.h"
#include "framework/core/waits/AsyncWaiter.h"
#include "framework/core/waits/QelAsyncUtil.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "platform/ui/Button.h"

#include <stdexcept>

using namespace game;
using platform::Object;

namespace
{
class Lamp : public QELBehaviour
{
};

class Switch : public QELBehaviour
{
public:
    // Asks for its own singleton while it is being created. This ends well only if the registry
    // knows the new object before this hook runs; otherwise it would make another one without end.
    void OnCreated() override { self = &QelSingletonManager::Get<Switch>(); }
    Switch* self = nullptr;
};

struct Notes
{
    int count = 0;
};

class BehaviourTest : public testing::Test
{
protected:
    BehaviourTest() { platform::Clock::Use(clock); }
    // The body runs before the members are destroyed, so the singletons go while their world and
    // the clock still exist.
    ~BehaviourTest() override
    {
        QelSingletonManager::RemoveAll();
        platform::Clock::Use(nullptr);
    }
    // The clock goes first, so that whatever runs in the world's step already reads the new time.
    void Step(double seconds)
    {
        clock->Advance(seconds);
        world.Step(seconds);
    }

    std::shared_ptr<platform::ManualClock> clock = std::make_shared<platform::ManualClock>();
    platform::World world;
};

TEST_F(BehaviourTest, ComponentsComeAndGo)
{
    Lamp& lamp = Object::Create("lamp").Add<Lamp>();
    EXPECT_EQ(lamp.GetComponent<Switch>(), nullptr);
    Switch& added = lamp.gameObject().Add<Switch>();
    EXPECT_EQ(lamp.GetComponent<Switch>(), &added);
    EXPECT_EQ(lamp.GetComponent("Switch"), &added);
    // A name finds only the exact class: both components derive from QELBehaviour, but neither is
    // found by it.
    EXPECT_EQ(lamp.GetComponent("QELBehaviour"), nullptr);
    // Adding a type that is already there gives back the present component, not a second one.
    EXPECT_EQ(&lamp.AddComponent<Switch>(), &added);

    // The removal counts at once, with no step in between.
    lamp.RemoveComponent<Switch>();
    EXPECT_EQ(lamp.GetComponent<Switch>(), nullptr);
    lamp.AddComponent<Switch>();
    EXPECT_NE(lamp.GetComponent<Switch>(), nullptr);
}

class Panel : public QelUI
{
public:
    void OnButtonEvent(platform::Button& button) override { clicked = &button; }
    platform::Button* clicked = nullptr;
};

TEST_F(BehaviourTest, PanelsHearTheButtonsBelowThem)
{
    Panel& panel = Object::Create("panel").Add<Panel>();
    // The button sits on a child of the panel's object. Nothing connects the two by hand; being
    // below the panel is enough for its click to arrive.
    auto& button = Object::Create("close", &panel.gameObject()).Add<platform::Button>();
    button.Click();
    EXPECT_EQ(panel.clicked, &button);
}

TEST_F(BehaviourTest, SingletonsLiveOnTheirOwnObjects)
{
    platform::World::DefineScene("empty", [] {});
    Switch& instance = QelSingletonManager::Get<Switch>();
    EXPECT_EQ(instance.gameObject().Name(), "[SINGLETON]Switch");
    EXPECT_EQ(instance.self, &instance) << "its creation hook already finds it";
    // The object must outlive a change of scene, so the same instance is expected after the new
    // scene has been loaded and stepped.
    world.LoadScene("empty");
    Step(0.1);
    EXPECT_EQ(&QelSingletonManager::Get<Switch>(), &instance);

    // Follows the object without keeping it alive, and reads as empty once it is destroyed.
    platform::Ref<Switch> watched = &instance;
    instance.gameObject().Destroy();
    EXPECT_NE(&QelSingletonManager::Get<Switch>(), &instance) << "a destroyed one is made anew";
    EXPECT_FALSE(watched);

    // Notes is no behaviour, so plain types can be kept as well. Each registry has its own copy,
    // and after RemoveAll a new one starts from 0 again.
    QelSingletonManager::Get<Notes>().count = 3;
    EXPECT_EQ(QelSingletonManager::Get<Notes>().count, 3);
    EXPECT_EQ(SingletonController::Get<Notes>().count, 0) << "the registries don't share";
    QelSingletonManager::RemoveAll();
    EXPECT_EQ(world.Find("[SINGLETON]Switch"), nullptr);
    EXPECT_EQ(QelSingletonManager::Get<Notes>().count, 0);
}

struct Runner final : IAnimatable
{
    explicit Runner(std::vector<std::string>& theLog, std::string theName)
        : log(theLog), name(std::move(theName))
    {
    }
    void AdvanceTime(float seconds) override { log.push_back(name); }
    // A reference, so the log must outlive its runners. Several of them write into one log, which
    // shows the order of their turns.
    std::vector<std::string>& log;
    std::string name;
};

struct Broken final : IAnimatable
{
    void AdvanceTime(float) override { throw std::runtime_error("broken"); }
};

TEST_F(BehaviourTest, JugglerAdvancesItsGroupsInOrder)
{
    using enum MonoJuggler::EUpdateType;
    std::vector<std::string> log;
    Runner a(log, "a"), b(log, "b");
    Broken broken; // Keeps no other from its turn.
    MonoJuggler& juggler = MonoJuggler::it();
    // PREVIOUS goes first, then the default group, then POST. The throw of broken is passed over,
    // and a, added twice to POST, runs there once: a, b, a.
    juggler.Add(broken, PREVIOUS);
    juggler.Add(a, POST);
    juggler.Add(a, POST);
    juggler.Add(b);
    juggler.Add(a, PREVIOUS);
    Step(0.01);
    EXPECT_EQ(log, (std::vector<std::string>{"a", "b", "a"}));

    juggler.Remove(a, POST);
    EXPECT_FALSE(juggler.Contains(a, POST));
    // These are broken and a: throwing does not cost an animatable its place. Below, a group that
    // doesn't exist counts as empty.
    EXPECT_EQ(juggler.Count(PREVIOUS), 2);
    EXPECT_EQ(juggler.Count(MonoJuggler::EUpdateType(7)), 0);
    EXPECT_EQ(&MonoJuggler::it(), &juggler);
}

// The waiter is taken by value because the coroutine goes on after the call has returned. The copy
// still hears the signals given to the original.
platform::Task<> Pass(AsyncWaiter waiter, int& passed)
{
    co_await waiter.Wait(AsyncWaiter::ENDLESS);
    ++passed;
}

TEST_F(BehaviourTest, OneSignalEndsOneWait)
{
    AsyncWaiter waiter;
    int passed = 0;
    // Two early signals count as one: the first Pass goes through at once, while the second has to
    // wait for a new signal.
    waiter.Signal();
    waiter.Signal();
    Pass(waiter, passed);
    EXPECT_EQ(passed, 1) << "an early signal is kept";

    Pass(waiter, passed);
    Step(0.1);
    EXPECT_EQ(passed, 1) << "the gate closed again";
    waiter.Signal();
    Step(0.04);
    Step(0.04);
    EXPECT_EQ(passed, 2);
}

TEST(QelAsyncUtil, BlocksForTheResult)
{
    const auto answer = [] { return std::async(std::launch::async, [] { return 42; }); };
    EXPECT_EQ(QelAsyncUtil::RunSync(answer), 42);
    const auto failure = []
    { return std::async(std::launch::async, [] { throw std::runtime_error("no"); }); };
    // What the task throws on its own thread reaches the caller.
    EXPECT_THROW(QelAsyncUtil::RunSync(failure), std::runtime_error);
}

TEST_F(BehaviourTest, ObjectsAreFoundByPath)
{
    Object& root = Object::Create("root");
    Object& leaf = Object::Create("leaf", &Object::Create("branch", &root));
    Lamp& lamp = leaf.Add<Lamp>();
    EXPECT_EQ(QelExtensionMethod::Get(root, "branch/leaf"), &leaf);
    EXPECT_EQ(QelExtensionMethod::Get<Lamp>(root, "branch/leaf"), &lamp);
    // The path leads to an object without a Switch, and the next one leads nowhere. Both give
    // null.
    EXPECT_EQ(QelExtensionMethod::Get<Switch>(root, "branch/leaf"), nullptr);
    EXPECT_EQ(QelExtensionMethod::Get<Lamp>(root, "nowhere"), nullptr);

    TransformExtention::SetActive(&root, false);
    EXPECT_FALSE(TransformExtention::IsActive(&lamp)) << "hidden by its parent";
    // A null object is passed over without harm.
    TransformExtention::SetActive(static_cast<Object*>(nullptr), true);
    // Reaches the leaf two levels down, not just the direct children.
    QelExtensionMethod::ChangeLayersRecursively(root, 3);
    EXPECT_EQ(leaf.Layer(), 3);
}
}
