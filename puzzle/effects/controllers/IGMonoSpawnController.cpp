/*
 * Takes the SpawnEventData records and draws the objects listed in them as spawned, without asking
 * for a board.
 */
#include "puzzle/effects/controllers/IGMonoSpawnController.h"

#include "puzzle/model/TileObject.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
void IGMonoSpawnController::AdvanceTime(float)
{
    ConsumeRecords<SpawnEventData>(
        [](const SpawnEventData& event)
        {
            for (const SpawnEventData::Spawn& spawn : event.Data)
            {
                // An entry may carry no object; it is skipped and the rest are still drawn.
                if (spawn.TileObject)
                    spawn.TileObject->Look().Draw(ETileDrawType::SPAWNED);
            }
        });
}
}
