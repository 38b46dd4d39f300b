/*
 * Checks what still happens to objects and behaviours once their destruction has begun. Ending
 * counts its ends in an int owned by the test and then runs a chosen deed inside OnDestroyed,
 * which lets a test act in the middle of a destruction. FreshStart supplies the world, the frames
 * and the logged errors that the tests look at.
 */
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

namespace platform
{
namespace
{
using DestroyTest = FreshStart;

class Ending : public Behaviour
{
public:
    explicit Ending(int& ends) : _ends(ends) {}

    std::function<void(Ending&)> lastDeed = [](Ending&) {};

    void OnFrame() override { ADD_FAILURE() << "a frame after the end"; }
    void OnDestroyed() override
    {
        ++_ends;
        lastDeed(*this);
    }

private:
    int& _ends;
};

TEST_F(DestroyTest, ABehaviourEndsOnceWhateverItDoesMeanwhile)
{
    const std::function<void(Ending&)> deeds[] = {
        [](Ending& self) { self.SetEnabled(true); },
        [](Ending& self) { self.GetObject().Remove(self); },
        [](Ending& self) { self.GetObject().Destroy(); },
        [](Ending& self) { self.GetObject().SetAsFirstSibling(); },
    };
    for (const auto& deed : deeds)
    {
        // Both ways to end are tried with each deed: removing the behaviour alone and destroying
        // its whole object.
        for (const bool isRemoved : {false, true})
        {
            int ends = 0;
            Object& object = Object::Create("object");
            Ending& ending = object.Add<Ending>(ends);
            ending.lastDeed = deed;
            isRemoved ? object.Remove(ending) : object.Destroy();
            // A second end, or a frame that was merely put off, would show up here.
            Frames(2);
            // The difference of the addresses is the index of the deed, such as 2 for the one that
            // calls Destroy.
            EXPECT_EQ(ends, 1) << "deed " << &deed - deeds;
        }
    }
}

TEST_F(DestroyTest, WhatAnEndingChildAddsToItsParentEndsToo)
{
    int ends = 0;
    Object& parent = Object::Create("parent");
    // The child's end counts one and adds a second Ending to the dying parent. That one has the
    // default deed, so the chain stops at 2.
    Object::Create("child", &parent).Add<Ending>(ends).lastDeed = [&](Ending&) { parent.Add<Ending>(ends); };
    parent.Destroy();
    EXPECT_EQ(ends, 2);
    Frames(2);
}

TEST_F(DestroyTest, ADestroyedObjectHasNoPlaceInTheTree)
{
    Object& other = Object::Create("other");
    Object& gone = Object::Create("gone");
    gone.Destroy();
    gone.SetAsLastSibling();
    EXPECT_EQ(world->Roots(), std::vector{&other});

    int ends = 0;
    other.Add<Ending>(ends);
    // "late" is created below a dead object and is dead itself, so moving a living object there
    // ends it at once, before another frame.
    other.SetParent(&Object::Create("late", &gone));
    EXPECT_FALSE(other.IsAlive());
    EXPECT_EQ(ends, 1);
}

class Follower : public Behaviour
{
public:
    Ref<Object> target;

    void OnFrame() override { GetObject().SetPosition(target->Position()); }
};

TEST_F(DestroyTest, FollowingADeadReferenceIsLoggedAndTheFrameGoesOn)
{
    Follower& follower = Object::Create("follower").Add<Follower>();
    follower.target = &Object::Create("target");
    // The object is gone before the frame, so following the reference in OnFrame must end in a
    // logged error that names the hook, not in a crash.
    follower.target->Destroy();
    Frames(1);
    EXPECT_THAT(errors,
                testing::ElementsAre(testing::HasSubstr("Follower::OnFrame: followed a platform::Object")));
}
}
}
