// The game's own time for the frames of the lobby. What the graphics driver does with them isn't counted.
#include "bench/Driver.h"
#include "tests/player/Evening.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <numeric>

namespace
{
using Errand = void (*)(player::Player&);

// The time is that of the mean frame.
void LobbyFrames(benchmark::State& state, Errand errand)
{
    using Milliseconds = std::chrono::duration<double, std::milli>;
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    player::Evening evening(std::filesystem::temp_directory_path() / "lobby-bench");
    evening.phone.settings.drawn = player::Handset::Drawn::ALWAYS;
    evening.player.StartAsGuestAt(5);

    AwaitDriver();
    std::vector<double> frames;
    evening.phone.aroundFrame = [&](const std::function<void()>& frame)
    {
        const auto start = std::chrono::steady_clock::now();
        frame();
        frames.push_back(Milliseconds(std::chrono::steady_clock::now() - start).count());
        AwaitDriver();
    };
    for (auto _ : state)
    {
        errand(evening.player);
        state.SetIterationTime(std::reduce(frames.begin(), frames.end()) /
                               static_cast<double>(frames.size()) / 1000);
    }
    evening.phone.aroundFrame = {};
    state.counters["over 16 ms"] =
        static_cast<double>(std::ranges::count_if(frames, [](double ms) { return ms > 16; }));
    state.counters["longest ms"] = std::ranges::max(frames);
}

void Rest(player::Player& player)
{
    player.Wait(5);
}

void TurnPages(player::Player& player)
{
    for (const char* button : {"ShopButton", "BlitzButton", "FamButtom", "RankButton", "HomeButton"})
        player.Tap(button).Wait(1);
}

void OpenPopup(player::Player& player)
{
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
}

void EnterStage(player::Player& player)
{
    player.EnterStage().Wait(8);
}

#define LOBBY_BENCH(errand)                                                                                  \
    BENCHMARK_CAPTURE(LobbyFrames, errand, errand)                                                           \
        ->UseManualTime()                                                                                    \
        ->Unit(benchmark::kMillisecond)                                                                      \
        ->Iterations(1)

LOBBY_BENCH(Rest);
LOBBY_BENCH(TurnPages);
LOBBY_BENCH(OpenPopup);
LOBBY_BENCH(EnterStage);
}
