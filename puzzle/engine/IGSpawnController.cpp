/*
 * Takes the stage's colours when it is readied, hands them out by chance and forgets them when the
 * stage is cleared.
 */
#include "puzzle/engine/IGSpawnController.h"

#include "platform/time/Random.h"
#include "puzzle/model/IGData.h"
#include "puzzle/model/stage/ViewData.h"

namespace game
{
void IGSpawnController::ReadyToStartGame(const ControllerData&)
{
    const ViewData* view = IGData::CurrentStageViewData();
    // Without a view the controller stays inactive and its colours are left as they were.
    if (!view)
        return;
    if (view->SpawnData)
        _normalBlockSpawnValues = view->SpawnData->RespawnTypes;
    SetActiveController(true);
}

void IGSpawnController::AdvanceTime(float) {}

void IGSpawnController::ClearController()
{
    IGRuleController::ClearController();
    _normalBlockSpawnValues.clear();
}

uint8_t IGSpawnController::GetRandomBlockTypeValue() const
{
    if (_normalBlockSpawnValues.empty())
        return 0;
    // The upper bound is not drawn: with the colours 2, 4 and 5 the index runs from 0 to 2. The
    // empty list was ruled out above, as it has no index to draw.
    return _normalBlockSpawnValues[platform::Random::Range(0,
                                                           static_cast<int>(_normalBlockSpawnValues.size()))];
}

void IGSpawnController::GenerateRandomBlockTypes(int, int, int) {}

void IGSpawnController::ClearSpawnData() {}
}
