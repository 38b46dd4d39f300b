/*
 * Measures the world's own work without a window: a frame with many busy objects, and the start
 * and end of short routines. Both benchmarks make their objects before the timed loop and keep
 * them, so that the rounds are alike.
 */
#include "platform/data/JsonNode.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"
#include "platform/scene/World.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace
{
class Worker : public Behaviour
{
public:
    int frames = 0;
    void OnFrame() override { ++frames; }
    // A billion seconds, so the routine is still waiting when the benchmark ends.
    Routine Co_Wait() { co_await Seconds(1e9f); }
    Routine Co_Nothing() { co_return; }
};

std::shared_ptr<const ClipBook> Clips()
{
    // Tracks find their objects by path, so `Body` and `Eye` have to match the names that
    // `BusyFrame` gives. The first and last keys of a track are equal, so the loop has no jump.
    return std::make_shared<ClipBook>(JsonNode::ParseRelaxed(R"({ start: idle, clips: { idle: { loop: true,
        tracks: { "Body.scale": [[0, [1, 1]], [0.6, [1.04, 0.96]], [1.2, [1, 1]]],
                  "Body.rotation": [[0, -3], [0.6, 3], [1.2, -3]],
                  "Body/Eye.position": [[0, [0, 0]], [0.6, [4, 0]], [1.2, [0, 0]]] } } } })"));
}

// A busy board: objects that are called each frame, waits, tweens and clips.
void BusyFrame(benchmark::State& state)
{
    World world;
    std::vector<Object*> objects;
    for (int i = 0; i < 1600; ++i)
    {
        // Makes trees of ten: for object 37, 37 / 10 * 10 is 30, and object 30 is there already.
        objects.push_back(&Object::Create("object", i % 10 ? objects[i / 10 * 10] : nullptr));
        Worker& worker = objects.back()->Add<Worker>();
        if (i < 500)
            worker.StartRoutine(worker.Co_Wait());
        // The first 500 wait, these 200 are tweened, and the other 900 are just called. Endless
        // tweens keep the load even, however many rounds are run.
        if (i >= 500 && i < 700)
            Tween::LocalMove(*objects.back(), {100, 100}, 1).SetLoops(Tween::ENDLESS, LoopKind::YOYO);
    }
    const auto clips = Clips();
    for (int i = 0; i < 200; ++i)
    {
        Object& look = Object::Create("look");
        Object::Create("Eye", &Object::Create("Body", &look));
        look.Add<Animator>(clips);
    }
    for (auto _ : state)
        world.Step();
}
BENCHMARK(BusyFrame)->Unit(benchmark::kMicrosecond);

void StartAndEndRoutine(benchmark::State& state)
{
    World world;
    Worker& worker = Object::Create("object").Add<Worker>();
    for (auto _ : state)
    {
        for (int i = 0; i < 100; ++i)
            worker.StartRoutine(worker.Co_Nothing());
        world.Step();
    }
    // A hundred routines a round, so the rate is that of single routines.
    state.SetItemsProcessed(state.iterations() * 100);
}
BENCHMARK(StartAndEndRoutine);
}
