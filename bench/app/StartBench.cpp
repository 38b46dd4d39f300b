// How long a start takes, and whether the title keeps moving meanwhile.
#include "bench/Driver.h"
#include "bench/ThreadTime.h"
#include "framework/core/settings/EScene.h"
#include "shell/curtain/SceneLoading.h"
#include "tests/player/Evening.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <numeric>
#include <thread>

namespace
{
using Stopwatch = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;
using player::Handset;

std::string Folder()
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    return std::filesystem::temp_directory_path() / "start-bench";
}

bool IsLobbyShown()
{
    return game::EScene::IsLobbyScene() && !game::SceneLoading::IsActive();
}

// On the handset's own clock, for which work, disk and network take no time: the pauses between the steps,
// the polls for answers, the curtain and the tip.
double WaitsOfAStart(Handset& phone)
{
    phone.Quit();
    const double start = phone.Now();
    for (phone.Start(); !IsLobbyShown();)
        phone.Frames(1);
    return phone.Now() - start;
}

// With a display's sixty frames a second, none of which waits for another thread.
double RealTimeOfAStart(player::Evening& evening)
{
    evening.phone.Quit();
    const auto start = Stopwatch::now();
    evening.phone.Start();
    for (auto last = Stopwatch::now(); !IsLobbyShown();)
    {
        std::this_thread::sleep_until(last + Seconds(Handset::FRAME));
        const auto now = Stopwatch::now();
        const double passed = Seconds(now - std::exchange(last, now)).count();
        evening.clock->Advance(passed);
        platform::World::Current().Step(passed);
    }
    return Seconds(Stopwatch::now() - start).count();
}

// Lasts until the loading screen has gone. Nothing is drawn.
void SecondStart(benchmark::State& state)
{
    player::Evening evening(Folder());
    evening.player.StartAsGuestAt(5);
    const double waits = WaitsOfAStart(evening.phone);
    double longest = 0;
    for (auto _ : state)
    {
        const double seconds = RealTimeOfAStart(evening);
        state.SetIterationTime(seconds);
        longest = std::max(longest, seconds);
    }
    state.counters["waits s"] = waits;
    state.counters["most beyond them s"] = longest - waits;
}
BENCHMARK(SecondStart)->UseManualTime()->Unit(benchmark::kSecond)->Iterations(3);

// The time is the main thread's in the title's longest frame, drawn. Its first frame makes the scene
// and its second the first picture: until then nothing is seen that could stand still.
void LongestTitleFrame(benchmark::State& state, bool isFirstStart)
{
    constexpr int UNSEEN_FRAMES = 2;
    player::Evening evening(Folder());
    if (!isFirstStart)
        evening.player.StartAsGuestAt(5);
    evening.phone.settings.drawn = Handset::Drawn::ALWAYS;

    std::vector<double> frames;
    evening.phone.aroundFrame = [&](const std::function<void()>& frame)
    {
        const double ms = MillisecondsOf(frame);
        if (game::EScene::IsActiveScene(game::EScene::TITLE))
            frames.push_back(ms / 1000);
        AwaitDriver();
    };
    for (auto _ : state)
    {
        if (isFirstStart)
            evening.player.StartAsGuestAt(1);
        else
            evening.player.Restart();
        state.SetIterationTime(*std::max_element(frames.begin() + UNSEEN_FRAMES, frames.end()));
    }
    evening.phone.aroundFrame = {};
    state.counters["first picture ms"] =
        std::accumulate(frames.begin(), frames.begin() + UNSEEN_FRAMES, 0.0) * 1000;
    state.counters["over 50 ms"] = static_cast<double>(std::count_if(
        frames.begin() + UNSEEN_FRAMES, frames.end(), [](double seconds) { return seconds > 0.05; }));
}
BENCHMARK_CAPTURE(LongestTitleFrame, FirstStart, true)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1);
BENCHMARK_CAPTURE(LongestTitleFrame, SecondStart, false)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1);
}
