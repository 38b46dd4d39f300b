#include "puzzle/hud/IGTouchController.h"

#include "puzzle/model/IGDataCoordinate.h"
#include "puzzle/model/IGEntityManager.h"
#include "puzzle/model/records/Swap.h"

namespace game
{
void IGTouchController::Detect() {}

void IGTouchController::ProcessToSwap(int from, int to)
{
    if (IGData::Coordinate::ContainsScreen(from) && IGData::Coordinate::ContainsScreen(to))
        EngineExtension::CreateEntityData(Swap{.LeftIndex = from, .RightIndex = to});
}

void IGTouchController::ProcessToTouch(const TouchResultData&) {}
}
