// What the presentation costs at its start and at its heaviest.
#include "assets/sound/SoundManager.h"
#include "platform/device/Log.h"
#include "platform/draw/Device.h"
#include "platform/draw/Window.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "puzzle/autoplay/HeadlessGame.h"
#include "puzzle/model/text/StageText.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <fstream>

namespace game
{
namespace
{
// Of this thread alone, whatever else the machine does.
template <class Work>
double SecondsOf(Work work)
{
    const auto now = []
    {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
    };
    const double start = now();
    work();
    return now() - start;
}

// By this thread so far. Asking is a read itself.
int64_t CountReads()
{
    std::ifstream file("/proc/thread-self/io");
    std::string name;
    int64_t count = 0;
    while (file >> name >> count && name != "syscr:")
    {
    }
    return count;
}

void WarmUp(platform::World& world)
{
    const auto clock = std::make_shared<platform::ManualClock>();
    platform::Clock::Use(clock);
    for (const auto task = IGObjectPoolManager::it().Initialize(); !task.IsDone(); world.Step())
        clock->Advance(1);
    platform::Clock::Use(nullptr);
}

// Once, and first: later rounds would find the templates read.
void PoolsWarmUp(benchmark::State& state)
{
    for (auto _ : state)
    {
        platform::World world;
        state.SetIterationTime(SecondsOf([&] { WarmUp(world); }));
    }
}
BENCHMARK(PoolsWarmUp)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(1);

// The worst frame of our own work, drawing included, until the board rests. Once: the first blast of a
// program is its dearest.
void TwoMirrorBalls(benchmark::State& state)
{
    platform::Log::SetConsole(platform::LogType::ERROR);
    std::string text = "moves 9\nstars 1 2 3\ncolours 1 2 3 4 5\ncollect 999 pudding\nview\n";
    for (int row = 1; row <= 9; ++row)
        text += row == 5 ? "  o o o m m o o o o\n" : "  o o o o o o o o o\n";
    platform::Window window({"bench", 360, 640});
    int64_t reads = 0;
    for (auto _ : state)
    {
        platform::World world;
        SoundManager::Instance().Initialize(SoundManager::CHANNEL_COUNT);
        SoundManager::Instance().Load();
        IGAssetBundleManager::it().Initialize();
        WarmUp(world);
        HeadlessGame game;
        game.Start(ReadStageText(text + "key\n  m = special 4\n", 1).stage);
        while (!game.IsSettled())
            window.Frame(world);

        const int64_t before = CountReads() + 1;
        double worst = 0;
        game.Swap(59, 60);
        do
        {
            worst = std::max(worst, SecondsOf([&] { game.Frame(); }));
            SDL_RenderPresent(platform::Device::Current());
        } while (!game.IsSettled());
        reads += CountReads() - before;
        state.SetIterationTime(worst);
    }
    state.counters["reads from disk"] = static_cast<double>(reads);
}
BENCHMARK(TwoMirrorBalls)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(1);
}
}
