// Frames and memory from the first start to the end of the last stage, drawn.
//
// Memory is told at home after each stage; Memory.h says what its columns are.
#include "bench/journeys/Memory.h"
#include "bench/journeys/WatchedEvening.h"

#include <array>
#include <cstdio>

namespace
{
constexpr int LAST_STAGE = player::Player::LAST_STAGE;
constexpr int SETTLED_STAGE = 3;
constexpr double USUAL_MS = 1;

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

void AllStages(benchmark::State& state)
{
    WatchedEvening evening("all-stages-bench");
    std::array<Memory, LAST_STAGE + 1> after;
    for (auto _ : state)
    {
        evening.player.StartAsGuestAt(1);
        // The first stages may be cleared on the way, for they begin by themselves.
        for (int stage; (stage = evening.Books().stage) <= LAST_STAGE;)
        {
            evening.player.ClearStage();
            Tell(stage, after[stage] = Memory::Now());
        }
    }
    evening.NoteTimes(state, USUAL_MS);
    NoteMemory(state, after[SETTLED_STAGE], after[LAST_STAGE], evening.MostMegabytes());
}

BENCHMARK(AllStages)->Unit(benchmark::kSecond)->Iterations(1);
}
