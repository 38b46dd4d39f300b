// What a removal does to others: clouds drift, stars fly to their roads, candles leave together.
#include "puzzle/effects/controllers/IGMonoRemoveController.h"

namespace game
{
void IGMonoRemoveController::ProcessToRequestInfluenceToCloudEffect(const RequestInfluenceToCloudEffect&) {}
void IGMonoRemoveController::ProcessToFinishedInfluenceToCloudEffect(const FinishedInfluenceToCloudEffect&) {}
void IGMonoRemoveController::ProcessToRequestInfluenceToStarEffect(const RequestInfluenceToStarEffect&) {}
void IGMonoRemoveController::ProcessToFinishedInfluenceToStarEffect(const FinishedInfluenceToStarEffect&) {}
void IGMonoRemoveController::ProcessToRequestInfluenceToCandle(const RequestInfluenceToCandle&) {}
}
