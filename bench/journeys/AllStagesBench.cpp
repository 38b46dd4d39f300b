// Frames and memory from the first start to the end of the last stage, drawn.
//
// A frame's time is the processor time of the game's thread until its picture is queued, uploads of
// textures included. The driver gets the queue between the frames, and fills no pixels.
//
// Memory is told at home after each stage; Memory.h says what its columns are. Its most is that of any
// frame, loading screens included.
#include "bench/Driver.h"
#include "bench/ThreadTime.h"
#include "bench/journeys/FrameTimes.h"
#include "bench/journeys/Memory.h"
#include "lobby/scene/LobbyScene.h"
#include "shell/curtain/SceneLoading.h"
#include "tests/player/Evening.h"
#include "tests/player/Sight.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace
{
constexpr int LAST_STAGE = player::Player::LAST_STAGE;
constexpr int SETTLED_STAGE = 3;
constexpr double USUAL_MS = 2;
constexpr double LONGEST_MS = 16;

bool IsLoading()
{
    return !game::LobbyScene::Instance() || game::SceneLoading::IsActive();
}

void Tell(int stage, const Memory& memory)
{
    std::printf("stage %2d: game %6.2f MB (heap %5.2f, textures %6.2f), less episodes %7.3f; "
                "resident %3.0f (driver %2.0f, server's books %.3f, files %2.0f, rest %2.0f)\n",
                stage, memory.OfGame(), memory.heap, memory.textures, memory.OfGame() - memory.episodes,
                memory.resident, memory.driver, memory.books, memory.files, memory.Rest());
}

void NoteMemory(benchmark::State& state, const Memory& settled, const Memory& last, double most)
{
    state.counters["MB after third"] = settled.OfGame();
    state.counters["MB after last"] = last.OfGame();
    state.counters["MB grown, episodes"] = last.episodes - settled.episodes;
    state.counters["MB grown, all else"] =
        (last.OfGame() - last.episodes) - (settled.OfGame() - settled.episodes);
    state.counters["MB grown, server's books"] = last.books - settled.books;
    state.counters["MB at most"] = most;
    state.counters["MB resident at most"] = Memory::MostResident();
    state.counters["MB of that without driver"] = Memory::MostResident() - last.driver;
}

void NoteTimes(benchmark::State& state, const FrameTimes& times)
{
    state.counters["frames"] = times.Count();
    state.counters["median ms"] = times.Percentile(0.5);
    state.counters["99 % ms"] = times.Percentile(0.99);
    state.counters["over 2 ms"] = times.Over(USUAL_MS);
    state.counters["over 16 ms"] = times.Over(LONGEST_MS);
    state.counters["longest ms"] = times.Longest();
}

void AllStages(benchmark::State& state)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    setenv("LP_NO_RAST", "1", 1);
    player::Evening evening(std::filesystem::temp_directory_path() / "all-stages-bench");
    evening.phone.settings.drawn = player::Handset::Drawn::ALWAYS;

    FrameTimes times;
    double mostMegabytes = 0;
    int stage = 1;
    evening.phone.aroundFrame = [&](const std::function<void()>& frame)
    {
        const bool wasLoading = IsLoading();
        const double ms = MillisecondsOf(frame);
        AwaitDriver();
        mostMegabytes = std::max(mostMegabytes, Memory::OfGameNow());
        if (wasLoading || IsLoading())
            return;
        times.Add(ms);
        if (ms > LONGEST_MS / 2)
            std::printf("%5.1f ms at %.2f s, stage %d, %s %s\n", ms, evening.phone.Now(), stage,
                        game::LobbyScene::Instance()->CurrSceneType().c_str(),
                        player::Sight::TopPopup().c_str());
    };
    std::array<Memory, LAST_STAGE + 1> after;
    for (auto _ : state)
    {
        evening.player.StartAsGuestAt(1);
        for (; stage <= LAST_STAGE; ++stage)
        {
            evening.player.ClearStage();
            Tell(stage, after[stage] = Memory::Now());
        }
    }
    evening.phone.aroundFrame = {};
    NoteTimes(state, times);
    NoteMemory(state, after[SETTLED_STAGE], after[LAST_STAGE], mostMegabytes);
}

BENCHMARK(AllStages)->Unit(benchmark::kSecond)->Iterations(1);
}
