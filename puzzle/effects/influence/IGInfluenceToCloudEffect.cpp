/*
 * Forms a cloud at the first cell, flies it to the second and redraws the ground there. The target
 * cell is busy from the forming to the landing. Without ground at the target nothing is started,
 * so no cell stays busy.
 */
#include "puzzle/effects/influence/IGInfluenceToCloudEffect.h"

#include "puzzle/effects/flights/IGBezier.h"
#include "puzzle/model/Board.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

Routine IGInfluenceToCloudEffect::Co_PlayEffect(RequestInfluenceToCloudEffect request)
{
    constexpr float FLIGHT = 0.8f;
    const auto* ground = SharedBoard().Get<BoardObject>(request.ToIndex);
    if (!ground)
        co_return;
    const EffectPiece cloud = DequeueAt(IGResources::FX_BOARD_SUB_TYPE_CLOUD, request.FromIndex);
    cloud.SetLayer(ESortingLayer::L_INGAME_EFFECT);
    SharedBoard().SetTileAsBusy(request.ToIndex, true);
    PlaySfx("object_cloud_hit");
    co_await Seconds(cloud.Play("OB_board_cloud1_create1").length);

    PlaySfx("object_cloud_fly");
    cloud.Play("OB_cloud1_move1");
    // Without an object there is no flight, but the wait below stays the same and the cell is
    // still released.
    if (cloud)
        IGBezier::it().PlayBezier6(
            *cloud.GetObject(),
            {.Duration = FLIGHT, .Start = cloud.Position(), .End = CellPosition(request.ToIndex)});
    co_await Seconds(FLIGHT);
    SharedBoard().SetTileAsBusy(request.ToIndex, false);
    // Redrawn only after the flight, so the ground's look changes as the cloud arrives.
    ground->Look().Draw(ETileDrawType::IDLE);
}
}
