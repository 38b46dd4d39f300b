// Gravity and new blocks on a 9 x 9 board: at rest, and while the blocks of half the board come down.

#include "platform/data/Files.h"
#include "platform/scene/World.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGData.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/text/StageText.h"

#include <benchmark/benchmark.h>

namespace game
{
namespace
{
// An iteration times one step of the two controllers, not a whole fall. The steps in between, such
// as world.Step, run while the timer is paused.
void Fall(benchmark::State& state, int emptiedRows)
{
    platform::World world;
    IGEntityManager::Initialize();
    auto& engine = platform::Object::Create("IGMain").Add<IGEngine>();
    engine.InitializeController(nullptr);
    IGData::SetStageData(
        ReadStageText(*platform::Files::Read("resources/stages/26-washing-day.stage"), 26).stage, 26);
    IGData::SetStageViewNum(0);
    // Reads the view that the line before has chosen, so it has to come after it.
    IGData::SetLeftTopWorldCoord(IGData::CurrentStageViewData()->LeftTopWorldCoord);
    engine.ReadyToStartGame();

    Board& board = *engine.SharedBoard();
    const int columns = IGData::CurrentStageViewData()->Col;
    for (auto _ : state)
    {
        state.PauseTiming();
        // Blocks are taken away only once the board is at rest, so a fall goes on over as many
        // iterations as it needs. With 0 rows nothing is ever taken.
        if (emptiedRows && engine.MovementController()->IsStabled())
        {
            // For 5 on a board of 81 tiles in 9 columns, the loop starts at 81 - 6 * 9 = 27 and
            // ends at 80.
            for (int cell = board.TileCount() - (emptiedRows + 1) * columns; cell < board.TileCount(); ++cell)
                board.RmoveTileObjectIfValid(BlockObject::LAYER, cell);
        }
        IGEntityManager::RemoveDataToType<SpawnEventData>();
        world.Step();
        state.ResumeTiming();
        engine.SpawnController()->AdvanceTime(0);
        engine.MovementController()->AdvanceTime(0);
    }
    engine.ClearController();
    IGData::Clear();
    IGEntityManager::Clear();
}

BENCHMARK_CAPTURE(Fall, at_rest, 0);
BENCHMARK_CAPTURE(Fall, falling, 5);
}
}
