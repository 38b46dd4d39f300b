/*
 * Measures the world's step while a simulated finger scrolls the sample ranking off screen. The
 * list is opened and given 240 frames to settle; then each iteration moves the finger, times
 * World::Step and presents the picture outside that time. The counters tell how far the first
 * enabled line has moved and how many cells were made.
 */
#include "framework/ui/lists/QELVerticalTableView.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/output/Window.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Template.h"
#include "server/statics/PackagedStatics.h"
#include "tests/samples/SampleResources.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>

using namespace platform;

namespace
{
// A finger swipes through the ranking of 10,000 players, again and again. What the graphics driver does
// with each picture comes after and isn't counted.
void ScrollingFrame(benchmark::State& state)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const SampleResources samples;
    World world;
    Window window({"List", 720, 1280});
    game::PackagedStatics::Load();
    Instantiate("Sample/Ranking");
    auto* list = world.FindBehaviour<game::QELVerticalTableView>();
    for (int i = 0; i < 240; ++i) // until it stands at the player's own place
        window.Frame(world);
    const int first = list->GetEnabledTableViewCell().begin()->first;
    int frame = 0;
    for (auto _ : state)
    {
        // One swipe takes 40 frames: steps 0 to 19 drag the finger from 300 to 870, step 20 lifts
        // it, and steps 21 to 39 send no input.
        const int step = frame++ % 40;
        if (step == 20)
            Input::Current().Release(1);
        else if (step < 20)
            Input::Current().Touch(1, {360, 300 + static_cast<float>(step) * 30});
        const auto start = std::chrono::steady_clock::now();
        world.Step();
        state.SetIterationTime(
            std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        SDL_RenderPresent(Device::Current());
    }
    state.counters["lines scrolled"] = list->GetEnabledTableViewCell().begin()->first - first;
    state.counters["cells made"] = list->GetObject().Find("Viewport/Content")->ChildCount() - 1;
}
// Manual time keeps the input and SDL_RenderPresent, which are also in the loop, out of the
// result.
BENCHMARK(ScrollingFrame)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(1200);
}
