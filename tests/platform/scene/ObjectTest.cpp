/*
 * Exercises the object tree and the hooks of its behaviours through a World stepped by hand. Diary
 * writes each hook as the object's name and a word into the fixture's list, and Taken hands that
 * list over and leaves it empty, so a comparison covers what happened since the last one.
 * OnFrameDo runs a given call inside OnFrame, which lets a test create, destroy or throw in the
 * middle of a frame.
 */
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace platform;

namespace
{
// Writes down every hook that is called.
class Diary : public Behaviour
{
public:
    explicit Diary(std::vector<std::string>& lines) : _lines(lines) {}

    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnDisabled() override { Note("disabled"); }
    void OnFirstFrame() override { Note("first frame"); }
    void OnFrame() override { Note("frame"); }
    void OnLateFrame() override { Note("late frame"); }
    void OnDestroyed() override { Note("destroyed"); }
    void OnFocus(bool gained) override { Note(gained ? "focus" : "no focus"); }
    void OnPause(bool paused) override { Note(paused ? "pause" : "resume"); }
    void OnQuit() override { Note("quit"); }

private:
    void Note(const std::string& what) { _lines.push_back(GetObject().Name() + " " + what); }

    std::vector<std::string>& _lines;
};

class SceneTest : public testing::Test
{
protected:
    std::vector<std::string> Taken() { return std::exchange(lines, {}); }

    // Declared before the world and so destroyed after it, because a Diary in the world holds a
    // reference to this list.
    std::vector<std::string> lines;
    World world;
};

using Lines = std::vector<std::string>;

// Takes the type of a lambda, which callers name with decltype. The closure is stored here, but
// what it captures by reference must outlive the frames that run it.
template <class Call>
class OnFrameDo : public Behaviour
{
public:
    explicit OnFrameDo(Call call) : _call(std::move(call)) {}
    void OnFrame() override { _call(); }

private:
    Call _call;
};

TEST_F(SceneTest, HooksFollowTheLifeOfAnObject)
{
    Object& parent = Object::Create("parent", nullptr, false);
    Object& child = Object::Create("child", &parent);
    child.Add<Diary>(lines);
    EXPECT_EQ(Taken(), Lines{}) << "nothing is created under an inactive parent";

    parent.SetActive(true);
    EXPECT_EQ(Taken(), (Lines{"child created", "child enabled"}));
    world.Step();
    EXPECT_EQ(Taken(), (Lines{"child first frame", "child frame", "child late frame"}));

    // While the parent is hidden, the step adds no frame lines. Shown again, the child is enabled
    // but neither "created" nor "first frame" comes a second time.
    parent.SetActive(false);
    world.Step();
    EXPECT_EQ(Taken(), Lines{"child disabled"});
    parent.SetActive(true);
    world.Step();
    EXPECT_EQ(Taken(), (Lines{"child enabled", "child frame", "child late frame"}));

    world.SetFocus(false);
    world.SetFocus(true);
    world.SetPaused(true);
    world.SetPaused(false);
    world.Quit();
    // A living, enabled behaviour is told that it is disabled before it is told that it is
    // destroyed.
    parent.Destroy();
    EXPECT_EQ(Taken(), (Lines{"child no focus", "child focus", "child pause", "child resume", "child quit",
                              "child disabled", "child destroyed"}));
}

TEST_F(SceneTest, AnObjectMadeInAFrameCallbackBeginsWithTheNextFrame)
{
    bool made = false;
    const auto make = [&]
    {
        // The exchange returns the old value, so just the first frame creates an object. Otherwise
        // the second step would add the lines of another one.
        if (!std::exchange(made, true))
            Object::Create("new").Add<Diary>(lines);
    };
    Object::Create("maker").Add<OnFrameDo<decltype(make)>>(make);
    world.Step();
    // Creation and enabling are told within the running frame, but even the late frame of that
    // same step is withheld from the newcomer.
    EXPECT_EQ(Taken(), (Lines{"new created", "new enabled"}));
    world.Step();
    EXPECT_EQ(Taken(), (Lines{"new first frame", "new frame", "new late frame"}));
}

TEST_F(SceneTest, DestroyedObjectsReadAsNoneAtOnceWhileTheirCodeRunsOn)
{
    Object& object = Object::Create("short-lived");
    Ref<Object> child = &Object::Create("child", &object);
    int runs = 0;
    // Runs inside the OnFrame of the object it destroys. References to the object and to its child
    // must read as none straight after Destroy, while the object itself can still be used until
    // the call is over.
    const auto end = [&]
    {
        Ref<Object> self = &object;
        object.Destroy();
        EXPECT_FALSE(self);
        EXPECT_FALSE(child);
        EXPECT_EQ(object.Name(), "short-lived"); // The memory is still there.
        ++runs;
    };
    Ref<Behaviour> behaviour = &object.Add<OnFrameDo<decltype(end)>>(end);
    EXPECT_TRUE(behaviour);
    world.Step();
    // A second step would raise the count to 2 if the behaviour still got frames.
    world.Step();
    EXPECT_FALSE(behaviour);
    EXPECT_EQ(runs, 1);
    EXPECT_TRUE(world.Roots().empty());
}

TEST_F(SceneTest, WhatIsAddedToADestroyedObjectNeverLives)
{
    Object& object = Object::Create("gone");
    object.Destroy();
    object.Add<Diary>(lines);
    Object& child = Object::Create("child", &object);
    child.Add<Diary>(lines);
    Object& moved = Object::Create("moved");
    moved.Add<Diary>(lines);
    moved.SetParent(&object);
    world.Step();
    world.Step();
    // Only "moved" was alive before it came below the dead object, so it is told its whole life.
    // The Diary on the dead object and the one on its new child stay silent.
    EXPECT_EQ(Taken(), (Lines{"moved created", "moved enabled", "moved disabled", "moved destroyed"}));
}

TEST_F(SceneTest, AThrowingCallbackLeavesTheFrameWhole)
{
    const auto fail = [] { throw std::runtime_error("on purpose"); };
    // Added before the good one, so the exception is thrown with the good object's frame and late
    // frame still to come.
    Object::Create("bad").Add<OnFrameDo<decltype(fail)>>(fail);
    Object::Create("good").Add<Diary>(lines);
    world.Step();
    EXPECT_EQ(Taken().back(), "good late frame");
}

TEST_F(SceneTest, ChildrenAreFoundByPathAlsoWhenHidden)
{
    Object& root = Object::Create("root");
    Object::Create("box", &root);
    // Same name as its sibling, but inactive and the one that holds the label. A search that
    // settled for the first box would find nothing.
    Object& box = Object::Create("box", &root, false);
    Object& label = Object::Create("label", &box);
    EXPECT_EQ(root.Find("box/label"), &label) << "the second of two boxes holds it";
    EXPECT_EQ(world.Find("root/box/label"), &label);
    EXPECT_EQ(root.FindBelow("label"), &label);
    // Find reads a path that starts at the direct children, so a bare "label" misses what
    // FindBelow finds deeper down.
    EXPECT_EQ(root.Find("label"), nullptr);
    EXPECT_EQ(root.GetInChildren<Diary>(), nullptr);
}

TEST_F(SceneTest, PlacesAddUpAndSurviveAChangeOfParent)
{
    Object& parent = Object::Create("parent");
    parent.SetPosition({100, 50});
    parent.SetRotation(90);
    parent.SetScale(2);
    Object& child = Object::Create("child", &parent);
    child.SetPosition({10, 0, 1});

    // Compares with a tolerance, since a turn by 90 degrees is not exact in floating point.
    const auto expectAt = [](const Object& object, Vec3 place)
    {
        EXPECT_NEAR(object.WorldPosition().x, place.x, 1e-3);
        EXPECT_NEAR(object.WorldPosition().y, place.y, 1e-3);
        EXPECT_NEAR(object.WorldPosition().z, place.z, 1e-3);
    };
    // The child's (10, 0) is scaled by 2 to (20, 0), turned by 90 degrees to (0, 20) and moved by
    // (100, 50), which gives (100, 70). The scale leaves z at 1.
    expectAt(child, {100, 70, 1});
    parent.SetPosition({0, 0});
    expectAt(child, {0, 20, 1});

    // With true the place in the world is kept, so the child takes over the rotation of 90 and the
    // scale of 2 that came from its parent.
    child.SetParent(nullptr, true);
    expectAt(child, {0, 20, 1});
    EXPECT_NEAR(child.Rotation(), 90, 1e-3);
    EXPECT_NEAR(child.Scale().x, 2, 1e-3);

    child.SetParent(&parent);
    // The child now lies below the parent, so this would close a circle. The call is refused and
    // the parent stays a root.
    parent.SetParent(&child);
    EXPECT_EQ(parent.Parent(), nullptr) << "nothing may become its own ancestor";
}

TEST_F(SceneTest, ASceneLoadKeepsWhatSurvives)
{
    int built = 0;
    World::DefineScene("Second", [&] { ++built; });
    Object::Create("stays").KeepOnSceneLoad();
    Ref<Object> goes = &Object::Create("goes");
    world.LoadScene("Second");
    // LoadScene only asks for the change. The old objects live until the next step, which clears
    // them and builds the scene.
    EXPECT_TRUE(goes);
    world.Step();
    EXPECT_FALSE(goes);
    EXPECT_EQ(built, 1);
    EXPECT_EQ(world.ActiveScene(), "Second");
    ASSERT_EQ(world.Roots().size(), 1u);
    EXPECT_EQ(world.Roots()[0]->Name(), "stays");
    // An unknown name is refused at the call itself, not at the next step.
    EXPECT_THROW(world.LoadScene("Unknown"), std::invalid_argument);
}
}
