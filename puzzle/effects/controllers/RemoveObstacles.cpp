// The effects for hits on obstacles and on the ground.
#include "puzzle/effects/controllers/IGMonoRemoveController.h"

namespace game
{
void IGMonoRemoveController::RemoveGround(TileObject&, RequestRemoveEffect&) {}
void IGMonoRemoveController::RemoveWall(TileObject&, RequestRemoveEffect&) {}
void IGMonoRemoveController::RemoveObstacle(TileObject&, RequestRemoveEffect&) {}
}
