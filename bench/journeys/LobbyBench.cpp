// The game's own time for the frames of the lobby. What the graphics driver does with them isn't counted.
#include "bench/Driver.h"
#include "bench/ThreadTime.h"
#include "bench/journeys/FrameTimes.h"
#include "tests/player/Evening.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace
{
using Errand = void (*)(player::Player&);

// The time is that of the mean frame.
void LobbyFrames(benchmark::State& state, Errand errand)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    player::Evening evening(std::filesystem::temp_directory_path() / "lobby-bench");
    evening.phone.settings.drawn = player::Handset::Drawn::ALWAYS;
    evening.player.StartAsGuestAt(5);

    AwaitDriver();
    FrameTimes frames;
    evening.phone.aroundFrame = [&](const std::function<void()>& frame)
    {
        frames.Add(MillisecondsOf(frame));
        AwaitDriver();
    };
    for (auto _ : state)
    {
        errand(evening.player);
        state.SetIterationTime(frames.Mean() / 1000);
    }
    evening.phone.aroundFrame = {};
    state.counters["over 16 ms"] = frames.Over(16);
    state.counters["longest ms"] = frames.Longest();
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
