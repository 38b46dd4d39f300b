// What the presentation costs at its start and at its heaviest.
#include "assets/sound/SoundManager.h"
#include "platform/device/Log.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/output/Window.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "puzzle/autoplay/HeadlessGame.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/text/StageText.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"
#include "server/statics/PackagedStatics.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <fstream>

namespace game
{
namespace
{
using Special = EBlockObjectTypeValue::Special;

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

// Runs once, and first: later rounds would find the templates read.
void PoolsWarmUp(benchmark::State& state)
{
    for (auto _ : state)
    {
        platform::World world;
        state.SetIterationTime(SecondsOf([&] { WarmUp(world); }));
    }
}
BENCHMARK(PoolsWarmUp)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(1);

struct Blast
{
    std::vector<double> frames; // The seconds of our own work in each, drawing included.
    int64_t reads = 0;
};

// A mirror ball is swapped with that special block on a full board, which then comes to rest.
Blast PlayBlast(platform::Window& window, int special)
{
    std::string text = "moves 9\nstars 1 2 3\ncolours 1 2 3 4 5\nfixed\ncollect 999 special 5\nview\n";
    for (int row = 1; row <= 9; ++row)
        text += row == 5 ? "  o o o m x o o o o\n" : "  o o o o o o o o o\n";
    text += "key\n  m = special 4\n  x = special " + std::to_string(special) + '\n';

    platform::World world;
    PackagedStatics::Load(ELocaleCode::en);
    SoundManager::Instance().Initialize(SoundManager::CHANNEL_COUNT);
    SoundManager::Instance().Load();
    bool hasPictures = false;
    IGAssetBundleManager::it().Initialize([&] { hasPictures = true; });
    const platform::Task<> hud = platform::Atlas::Load("Hud")->Preload();
    while (!hasPictures || !hud.IsDone())
        world.Step();
    WarmUp(world);
    HeadlessGame game;
    game.Start(ReadStageText(text, 1).stage);
    while (!game.IsSettled())
        window.Frame(world);

    Blast blast;
    const int64_t before = CountReads() + 1;
    game.Swap(59, 60);
    do
    {
        blast.frames.push_back(SecondsOf([&] { game.Frame(); }));
        SDL_RenderPresent(platform::Device::Current());
    } while (!game.IsSettled());
    blast.reads = CountReads() - before;
    return blast;
}

// The time is the worst frame's. A busy machine lengthens single frames even by this thread's clock, so
// each counts with its best of some rounds; what only a first blast costs shows in the first round's.
void MirrorBallWith(benchmark::State& state, int special)
{
    constexpr int ROUNDS = 3;
    platform::Log::SetConsole(platform::LogType::ERROR);
    platform::Window window({"bench", 360, 640});
    for (auto _ : state)
    {
        Blast best = PlayBlast(window, special);
        state.counters["first round, us"] = std::ranges::max(best.frames) * 1e6;
        state.counters["reads from disk"] = static_cast<double>(best.reads);
        for (int round = 1; round < ROUNDS; ++round)
            std::ranges::transform(best.frames, PlayBlast(window, special).frames, best.frames.begin(),
                                   std::ranges::min);
        state.SetIterationTime(std::ranges::max(best.frames));
    }
}

void Once(benchmark::internal::Benchmark* bench)
{
    bench->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(1);
}
BENCHMARK_CAPTURE(MirrorBallWith, MirrorBall, Special::SPECIAL_5L)->Apply(Once);
BENCHMARK_CAPTURE(MirrorBallWith, Bomb, Special::SPECIAL_5TL)->Apply(Once);
BENCHMARK_CAPTURE(MirrorBallWith, Cross, Special::SPECIAL_4L)->Apply(Once);
BENCHMARK_CAPTURE(MirrorBallWith, Flyer, Special::SPECIAL_22)->Apply(Once);
}
}
