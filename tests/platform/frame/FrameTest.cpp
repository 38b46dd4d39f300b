/*
 * Steps a World and looks at what came of it: in which order one step reaches the things that can
 * wait for a frame, how Time measures the step, and what is logged when such a thing throws. Hooks
 * append a word to one shared list through Note, and the fixture empties that list before a test
 * begins. A test therefore sets its hooks up first, steps the world, and only then reads the list
 * or the log.
 */
#include "platform/data/JsonNode.h"
#include "platform/device/Log.h"
#include "platform/input/Input.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Clock.h"
#include "platform/time/MainThread.h"
#include "platform/time/Subject.h"
#include "platform/time/Task.h"
#include "platform/time/Time.h"
#include "platform/time/Timers.h"

#include <gmock/gmock.h>

namespace platform
{
namespace
{
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

std::vector<std::string> lines;

void Note(const char* what)
{
    lines.emplace_back(what);
}

// Tells when its phase comes.
template <FramePhase THE_PHASE>
class Bell final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = THE_PHASE;
    // A Bell for a phase other than LAYOUT notes "drawing", so a third phase would need a word of
    // its own here.
    void Run() override { Note(PHASE == FramePhase::LAYOUT ? "layout" : "drawing"); }
};

class Passing : public Behaviour
{
public:
    // Noted by the destructor, so the word tells when the behaviour is really deleted and not when
    // Destroy was called.
    ~Passing() override { Note("deletion"); }
};

class Witness : public Behaviour
{
public:
    void OnFocus(bool) override { Note("focus"); }
    void OnFirstFrame() override { Note("first frame"); }
    void OnFrame() override
    {
        Note("frame");
        // Destroy is asked for in the middle of the frame, yet "deletion" is expected as the last
        // word, after the end of the frame.
        if (passing)
            passing->Destroy();
    }
    void OnClip() { Note("clip"); }
    void OnLateFrame() override { Note("late frame"); }

    Routine Co_Steps()
    {
        // The two waits show two places in a frame: this one resumes after OnFrame, and the next
        // one after drawing.
        co_await NextFrame();
        Note("routine");
        co_await EndOfFrame();
        Note("end of frame");
    }

    Ref<Object> passing;
};
FIELDS(Witness, OnClip)

std::shared_ptr<ClipBook> Clips(const char* text)
{
    return std::make_shared<ClipBook>(JsonNode::ParseRelaxed(text));
}

Task<> NoteLater()
{
    co_await NextFrame();
    Note("task");
}

class FrameTest : public testing::Test
{
protected:
    // The list is global and outlives a test, so words of an earlier test would otherwise stay in
    // it.
    FrameTest() { lines.clear(); }

    // Members are initialised in this order, so the world exists before the first object is
    // created.
    World world;
    Object& object = Object::Create("object");
};

TEST_F(FrameTest, ItsPartsComeInTheirOrder)
{
    Input::Current();
    auto& witness = object.Add<Witness>();
    witness.passing = &Object::Create("passing");
    witness.passing->Add<Passing>();
    // Added in the reverse of the expected order, to show that the phase decides and not the
    // adding.
    world.System<Bell<FramePhase::DRAWING>>();
    world.System<Bell<FramePhase::LAYOUT>>();
    object.Add<Animator>(Clips("{start: idle, clips: {idle: {length: 1, events: [[0, OnClip]]}}}"));
    Tween::Number(0, 1, 0.001f, [](float) {}).OnComplete([] { Note("tween"); });
    witness.StartRoutine(witness.Co_Steps());
    NoteLater();
    Timers::After(0, object, [] { Note("timer"); });
    MainThread::Post([] { Note("answer"); });
    Input::Current().SetFocus(false);

    // Drops what the preparations noted. A hook that ran at once, instead of waiting for the step,
    // would be missing from the list below.
    lines.clear();
    world.Step();
    EXPECT_THAT(lines,
                ElementsAre("focus", "answer", "task", "timer", "first frame", "frame", "routine", "tween",
                            "clip", "late frame", "layout", "drawing", "end of frame", "deletion"));
}

TEST_F(FrameTest, ItsTimeIsScaledCappedAndSmoothed)
{
    static_assert(std::is_same_v<decltype(Time::Delta()), float>);
    world.Step(0.1);
    Time::SetScale(0.5f);
    world.Step(0.1);
    EXPECT_FLOAT_EQ(Time::Delta(), 0.05f);
    EXPECT_FLOAT_EQ(Time::UnscaledDelta(), 0.1f);
    // The smoothed value lies between the two scaled deltas so far, 0.1 and 0.05.
    EXPECT_GT(Time::SmoothDelta(), 0.05f);
    EXPECT_LT(Time::SmoothDelta(), 0.1f);
    world.Step(60);
    EXPECT_FLOAT_EQ(Time::UnscaledDelta(), 1 / 3.f);
    // The three steps add 0.1, then 0.1 * 0.5 = 0.05, then the capped 1/3 * 0.5, about 0.167. The
    // cap comes before the scale.
    EXPECT_NEAR(Time::Now(), 0.15 + 0.5 / 3, 1e-6);
    EXPECT_EQ(Time::Frame(), 3);
}

class Clumsy : public Behaviour
{
public:
    void OnFrame() override { Fail(); }
    void OnClip() { Fail(); }
    Routine Co_Stumble()
    {
        co_await NextFrame();
        Fail();
    }
    Task<> Trip()
    {
        co_await NextFrame();
        Fail();
    }
    auto Listener()
    {
        // The lambda is made inside a named method, because the test looks for that method's name
        // in the log.
        return [](int) { Fail(); };
    }
    auto Call()
    {
        return [] { Fail(); };
    }

private:
    static void Fail() { throw std::runtime_error("on purpose"); }
};
FIELDS(Clumsy, OnClip)

// Whatever the game hands to the platform may throw: the log tells whose it is, and the frame goes on.
TEST_F(FrameTest, WhatFailsIsLoggedByName)
{
    std::vector<std::string> errors;
    const int listening = Log::Listen([&](const LogLine& line) { errors.emplace_back(line.message); });
    auto& clumsy = object.Add<Clumsy>();
    object.Add<Animator>(Clips("{start: idle, clips: {idle: {length: 1, events: [[0, OnClip]]}}}"));
    clumsy.StartRoutine(clumsy.Co_Stumble());
    clumsy.Trip();
    Subject<int> subject;
    subject.ThrottleFirst(1).Subscribe(clumsy, clumsy.Listener());
    // Sent outside of a step: the exception has to be caught on its way, or it would end the test
    // here.
    subject.Send(1);
    Timers::After(0, clumsy, clumsy.Call());
    MainThread::Post(clumsy.Call());
    Tween::Number(0, 1, 0.001f, [](float) {}).OnComplete(clumsy.Call());
    Object::Create("after").Add<Witness>();
    world.Step();
    // The listener holds a reference to the local vector, so it must not outlive this test.
    Log::StopListening(listening);

    for (const char* name :
         {"Clumsy::OnFrame", "OnClip", "Clumsy::Co_Stumble", "Clumsy::Trip", "Clumsy::Listener"})
        EXPECT_THAT(errors, Contains(HasSubstr(name)));
    // Once each for the timer, the posted call and the tween.
    EXPECT_THAT(errors, Contains(HasSubstr("Clumsy::Call")).Times(3));
    // Five names once and Call three times make eight, so nothing else was logged.
    EXPECT_EQ(errors.size(), 8u);
    // The Witness was created after the failing object and still got its whole frame.
    EXPECT_EQ(lines.back(), "late frame");
}
}
}
