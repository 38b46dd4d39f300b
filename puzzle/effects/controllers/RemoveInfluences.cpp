// What a removal does to others: clouds drift, stars fly to their roads, candles leave together.
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/controllers/IGMonoRemoveController.h"
#include "puzzle/effects/influence/IGInfluenceToCandleEffect.h"
#include "puzzle/effects/influence/IGInfluenceToCloudEffect.h"
#include "puzzle/effects/influence/IGInfluenceToStarEffect.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ERoadObjectType.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/TileDisplayObject.h"

#include <algorithm>

namespace game
{
namespace
{
// A candle without sub data falls back on its own index, so one that stands at 12 lands in the
// same group as those whose ParentIndex is 12.
int GroupOf(const TileObject& candle)
{
    const TileObjectSubData* data = candle.Look().SubData();
    return data ? data->GroupData.ParentIndex : candle.Index();
}

bool IsOut(const TileObject* candle)
{
    return EObstacleObjectTypeValue::Candle::IsLightOff(candle->TypeValue());
}
}

void IGMonoRemoveController::ProcessToRequestInfluenceToCloudEffect(
    const RequestInfluenceToCloudEffect& request)
{
    // Built before the effect starts and copied into the callback, which therefore doesn't depend
    // on the request once the cloud has arrived.
    const FinishedInfluenceToCloudEffect finished(request.FromIndex, request.ToIndex);
    Effects().ShowEffect<IGInfluenceToCloudEffect>(
        nullptr, [finished] { EngineExtension::CreateEntityData(finished); }, request);
}

void IGMonoRemoveController::ProcessToFinishedInfluenceToCloudEffect(
    const FinishedInfluenceToCloudEffect& finished)
{
    // If the target has no ground when the cloud arrives, only the busy mark is taken off.
    if (auto* ground = CreatedBoard()->Get<BoardObject>(finished.ToIndex))
    {
        // The subtype stays and only its value changes. NONE leaves the drawing to the call below.
        ground->ChangeSubTypeTo(ground->SubType(), EBoardObjectSubTypeValue::Cloud::ACTIVE,
                                ETileDrawType::NONE);
        ground->Look().Draw(ETileDrawType::IDLE);
    }
    // Stands outside the condition, or a tile without ground would stay busy.
    CreatedBoard()->SetTileAsBusy(finished.ToIndex, false);
}

void IGMonoRemoveController::ProcessToRequestInfluenceToStarEffect(
    const RequestInfluenceToStarEffect& request)
{
    FinishedInfluenceToStarEffect finished(request.FromIndex, request.ToIndex);
    // Must be set before the lambda copies the record, as the road is later taken from that copy
    // and not looked up by index.
    finished.ToObject = request.ToObject;
    Effects().ShowEffect<IGInfluenceToStarEffect>(
        nullptr, [finished] { EngineExtension::CreateEntityData(finished); }, request);
}

void IGMonoRemoveController::ProcessToFinishedInfluenceToStarEffect(
    const FinishedInfluenceToStarEffect& finished)
{
    CreatedBoard()->SetTileAsBusy(finished.ToIndex, false);
    // Without a road there is nothing to switch on, but the tile has already been released.
    if (TileObject* road = finished.ToObject)
        road->ChangeTypeTo(road->Type(), ERoadObjectTypeValue::Star::ACTIVE, ETileDrawType::NONE);
}

void IGMonoRemoveController::ProcessToRequestInfluenceToCandle(const RequestInfluenceToCandle& request)
{
    // The type test is needed because GroupOf returns a number for other obstacles too, and that
    // number could match.
    const auto isOfGroup = [group = GroupOf(*request.ToObject)](TileObject& object)
    { return EObstacleObjectType::IsCandle(object.Type()) && GroupOf(object) == group; };
    std::vector<TileObject*> candles =
        CreatedBoard()->GetTileObjectsListInLayer<TileObject>(ObstacleObject::LAYER, isOfGroup);
    // all_of is true for an empty list, hence the first test. With two of three candles out
    // nothing is shown; the request that finds the third one out as well starts the effect for the
    // whole list.
    if (!candles.empty() && std::ranges::all_of(candles, IsOut))
        Effects().ShowEffect<IGInfluenceToCandleEffect>(nullptr, {}, std::move(candles));
}
}
