// What the rules do all the time in a frame: polling records, stepping over cells, matching bits.

#include "bench/Allocations.h"
#include "platform/data/Files.h"
#include "puzzle/model/containers/BitBoard.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IComponentData.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"
#include "puzzle/model/text/StageText.h"

#include <benchmark/benchmark.h>

namespace game
{
namespace
{
// KIND only makes separate types out of one layout, so that the benchmarks can keep apart a kind
// that isn't created here, a kind that stays and a kind that comes and goes.
template <int KIND>
struct Record : IComponentData
{
    int Index = 0;
    uint32_t BufferId = 0;
};

void PollWithoutRecords(benchmark::State& state)
{
    IGEntityManager::Initialize();
    for (auto _ : state)
        benchmark::DoNotOptimize(IGEntityManager::HasData<Record<0>>());
}
BENCHMARK(PollWithoutRecords);

// Post, poll, handle and remove 20 records among 40 that stay.
void RecordsOfABusyFrame(benchmark::State& state)
{
    IGEntityManager::Initialize();
    for (int i = 0; i < 40; ++i)
        EngineExtension::CreateEntityData(Record<1>{});
    std::vector<Entity> entities;
    std::vector<std::shared_ptr<Record<2>>> records;
    // The two lists are declared outside and captured by reference, so later frames can use the
    // room that earlier ones made in them. Removal walks the list of entities, not the store that
    // it changes.
    const auto frame = [&]
    {
        for (int i = 0; i < 20; ++i)
            EngineExtension::CreateEntityData(Record<2>{{}, i});
        IGEntityManager::GetEntityDataList(entities, records);
        for (Entity entity : entities)
            IGEntityManager::RemoveData<Record<2>>(entity);
    };
    // One frame runs before the count starts, which keeps the first growth of the lists out of it.
    frame();
    const int64_t before = Allocations();
    for (auto _ : state)
        frame();
    // A total over all iterations, not a figure per frame: one allocation in each of 1000 frames
    // shows as 1000.
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
    IGEntityManager::Dispose();
}
BENCHMARK(RecordsOfABusyFrame);

void LendAndReleaseAList(benchmark::State& state)
{
    IGIndexBuffer buffer(162);
    const int cells[] = {1, 2, 3, 4, 5};
    FixedArray<int> list;
    const int64_t before = Allocations();
    for (auto _ : state)
    {
        const uint32_t id = buffer.Create(list, cells);
        benchmark::DoNotOptimize(buffer.Get(id));
        // The list goes back in the same round, so the lists on loan don't add up with the
        // iterations.
        buffer.Release(id);
    }
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
}
BENCHMARK(LendAndReleaseAList);

void NeighboursOfAllCells(benchmark::State& state)
{
    IGData::SetStageData(
        ReadStageText(*platform::Files::Read("resources/stages/26-washing-day.stage"), 26).stage);
    IGData::SetStageViewNum(0);
    const int cells = IGData::CurrentStageViewData()->TileCount();
    // One iteration is four questions for each cell, those at the edges included.
    for (auto _ : state)
        for (int cell = 0; cell < cells; ++cell)
            for (uint32_t side : {EDirection::TOP, EDirection::BOTTOM, EDirection::LEFT, EDirection::RIGHT})
                benchmark::DoNotOptimize(IGData::Coordinate::GetWorldIndexByDirection(cell, side));
    IGData::Clear();
}
BENCHMARK(NeighboursOfAllCells);

// One pattern held against one colour at every place of the board.
void PatternOverABoard(benchmark::State& state)
{
    const BitField128 pattern = BitField128::FromBinString("1 1 1");
    BitBoard board(1, 9, 9);
    // Sets cells 0, 5, 10 and so on to 80, 17 in all, so no two set cells are side by side.
    for (int cell = 0; cell < 81; cell += 5)
        board.Set(cell);
    for (auto _ : state)
    {
        // Makes the compiler assume that the board may have changed, or it could work out the
        // result once for all iterations.
        benchmark::DoNotOptimize(board);
        int found = 0;
        for (int cell = 0; cell < 81; ++cell)
        {
            const BitField128 placed = pattern << cell;
            // The mask drops what else is set, and the comparison then asks for every bit of the
            // pattern: two out of three don't count.
            found += (board.Value & placed) == placed;
        }
        benchmark::DoNotOptimize(found);
    }
}
BENCHMARK(PatternOverABoard);
}
}
