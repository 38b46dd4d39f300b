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

// The time is that of the mean frame from when he is ready.
void LobbyFrames(benchmark::State& state, Errand errand, int stage = 5, Errand getReady = {})
{
    // Set before the evening is made, since the libraries for picture and sound read them as they
    // start.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    player::Evening evening(std::filesystem::temp_directory_path() / "lobby-bench");
    evening.phone.settings.drawn = player::Handset::Drawn::ALWAYS;
    evening.player.StartAsGuestAt(stage);
    // Runs before the hook is in place, so its frames stay out of the figures.
    if (getReady)
        getReady(evening.player);

    AwaitDriver();
    FrameTimes frames;
    // The wait for the driver follows the measurement, so that one frame's drawing neither counts
    // nor weighs on the next frame.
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
    // The hook holds a reference to `frames`, which is destroyed before `evening` is.
    evening.phone.aroundFrame = {};
    state.counters["over 8 ms"] = frames.Over(8);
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

void OpenFeed(player::Player& player)
{
    player.Tap("BTN_SNS").WaitForPopup("PopupSnsEpisode").Wait(1);
}

// Up to the first post and down again, with all comments of the posts on the way.
void ReadFeed(player::Player& player)
{
    constexpr float SWIPE = 800;
    // Ten swipes one way and ten back. The button is looked for after each of them, since it
    // needn't be on the screen.
    for (const float swipe : {-SWIPE, SWIPE})
    {
        for (int count = 0; count < 10; ++count)
        {
            player.Scroll("PopupSnsEpisode/_scroll", {0, swipe}).Wait(0.5);
            if (player.CanTap("BTN_More"))
                player.Tap("BTN_More").Wait(0.3);
        }
    }
}

// `__VA_OPT__` adds its comma only when more arguments follow, so `LOBBY_BENCH(Rest)` leaves the
// defaults: stage 5 and no preparation. The errand's name becomes part of the benchmark's name
// too.
#define LOBBY_BENCH(errand, ...)                                                                             \
    BENCHMARK_CAPTURE(LobbyFrames, errand, errand __VA_OPT__(, ) __VA_ARGS__)                                \
        ->UseManualTime()                                                                                    \
        ->Unit(benchmark::kMillisecond)                                                                      \
        ->Iterations(1)

LOBBY_BENCH(Rest);
LOBBY_BENCH(TurnPages);
LOBBY_BENCH(OpenPopup);
LOBBY_BENCH(EnterStage);
// Stage 60 instead of 5, and the feed is opened as preparation, so the reading alone is measured.
LOBBY_BENCH(ReadFeed, 60, OpenFeed);
}
