/*
 * Demands that frames take no heap memory once a scene has settled. The global operators new and
 * delete are replaced by ones that count, which holds for the whole program these tests are linked
 * into. A test builds its scene, runs some frames so that buffers can grow to their size,
 * remembers the counter, runs sixty frames more and expects the same number.
 */
#include "platform/data/JsonNode.h"
#include "platform/draw/PreloadPictures.h"
#include "platform/draw/output/Window.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Particles.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Stream.h"
#include "platform/time/Task.h"
#include "platform/ui/ScrollView.h"
#include "tests/platform/StepUntil.h"
#include "tests/samples/SampleResources.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

namespace
{
// Only the difference between two readings means something, as preparations and the test library
// raise it too. Memory that a library takes straight from malloc is not counted.
int allocations = 0;
}

// The counting is done here alone. The throwing form below goes through this one, so an allocation
// is counted once.
void* operator new(std::size_t size, const std::nothrow_t&) noexcept
{
    ++allocations;
    return std::malloc(size);
}
void* operator new(std::size_t size)
{
    // The plain form may not return null: callers rely on the exception.
    if (void* block = operator new(size, std::nothrow))
        return block;
    throw std::bad_alloc();
}
void operator delete(void* block) noexcept
{
    std::free(block);
}
// Compilers may call this form where they know the size, so it has to match malloc just as the one
// above does.
void operator delete(void* block, std::size_t) noexcept
{
    std::free(block);
}

namespace platform
{
namespace
{
class Worker : public Behaviour
{
public:
    // Empty, so that memory taken in a frame would come from the calling and not from the work.
    void OnFrame() override {}
    void OnLateFrame() override {}
    Routine Co_Loop()
    {
        for (;;)
        {
            // Both kinds of waiting are begun anew in each round, so the loop also shows that
            // waiting again takes nothing.
            co_await NextFrame();
            co_await Seconds(0.05f);
        }
    }
    // Ends after its wait, unlike the loop above, so its memory is given back and can serve the
    // next one.
    Routine Co_Rest() { co_await Seconds(0.05f); }
};

TEST(SteadyFrameTest, TakesNoMemory)
{
    World world;
    const auto clips = std::make_shared<ClipBook>(JsonNode::ParseRelaxed(
        "{start: idle, clips: {idle: {loop: true, tracks: {scale: [[0, 1], [0.1, 2], [0.2, 1]]}}}}"));
    const auto bones = std::make_shared<SkeletonData>(JsonNode::ParseRelaxed(
        "{bones: {root: {}}, clips: {idle: {tracks: {root.rotation: [[0, 0], [0.2, 90]]}}}}"));
    for (int i = 0; i < 20; ++i)
    {
        Object& object = Object::Create("object");
        Worker& worker = object.Add<Worker>();
        worker.StartRoutine(worker.Co_Loop());
        object.Add<Animator>(clips);
        Skeleton& skeleton = object.Add<Skeleton>();
        skeleton.SetData(bones);
        skeleton.Play("idle", true);
        Particles& particles = object.Add<Particles>();
        particles.rate = 100;
        particles.life = {0.1f, 0.2f};
        // Endless, as a tween that ended would leave less to do in the frames that are counted.
        Tween::LocalMove(object, {100, 100}, 0.1f).SetLoops(Tween::ENDLESS, LoopKind::YOYO);
        Tween::Shake(object, 0.1f, 10).SetLoops(Tween::ENDLESS);
        Interval(0.05f).Subscribe(worker, [](int) {});
    }
    // Lets pools and lists reach their full size before the counter is read.
    for (int frame = 0; frame < 20; ++frame)
        world.Step();
    const int before = allocations;
    for (int frame = 0; frame < 60; ++frame)
        world.Step();
    EXPECT_EQ(allocations - before, 0);
}

// The sanitizer needs memory of its own for each coroutine.
#if !(defined(__has_feature) && __has_feature(address_sanitizer))
TEST(SteadyFrameTest, NeitherDoesStartingARoutine)
{
    World world;
    Worker& worker = Object::Create("object").Add<Worker>();
    const auto run = [&](int frames)
    {
        for (int frame = 0; frame < frames; ++frame)
        {
            // A coroutine's frame normally comes from the heap. That the second run takes nothing
            // means that it lives on memory the first twenty frames have already taken.
            worker.StartRoutine(worker.Co_Rest());
            world.Step();
        }
    };
    run(20);
    const int before = allocations;
    run(60);
    EXPECT_EQ(allocations - before, 0);
}
#endif

// Drawn, laid out, and scrolling.
TEST(SteadyFrameTest, NeitherDoesAScreenOfWidgets)
{
    const SampleResources samples;
    World world;
    Window window({"test", 180, 320});
    Object& screen = Instantiate("Sample/Widgets");
    for (Particles* particles : screen.GetAllInChildren<Particles>(true))
        particles->GetObject().Destroy(); // They take long to become steady.
    ScrollView& list = *screen.GetInChildren<ScrollView>();
    // Together with the velocity this keeps the list scrolling by itself while the frames are
    // counted.
    list.slowing = 1;
    list.SetVelocity({0, 60});
    const Task<> pictures = PreloadPictures(screen); // Unpacking them takes memory.
    // Frames have to go on while the pictures load. If they never finish, the count would tell
    // nothing, so the test stops here.
    ASSERT_TRUE(StepUntil([&] { return pictures.IsDone(); }, [&] { window.Frame(world); }));
    for (int frame = 0; frame < 30; ++frame)
        window.Frame(world);
    const int before = allocations;
    const Vec2 position = list.Position();
    for (int frame = 0; frame < 60; ++frame)
        window.Frame(world);
    EXPECT_EQ(allocations - before, 0);
    // Proves that the list did move; a screen at rest would pass the check above too easily.
    EXPECT_NE(list.Position(), position);
}
}
}
