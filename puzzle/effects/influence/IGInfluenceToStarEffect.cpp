/*
 * Sends a star to a road piece while the road plays its own clips: combining, changing and at last
 * the idle of a star road. The road's clips set the pace, and the star flies alongside. The target
 * cell stays busy until the change is over.
 */
#include "puzzle/effects/influence/IGInfluenceToStarEffect.h"

#include "puzzle/effects/flights/IGBezier.h"
#include "puzzle/model/Board.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

Routine IGInfluenceToStarEffect::Co_PlayEffect(RequestInfluenceToStarEffect request)
{
    constexpr float FLIGHT = 0.7f;
    // Leaves before the cell is marked busy, so there is nothing to release.
    if (!request.ToObject)
        co_return;
    TileDisplayObject& road = request.ToObject->Look();
    const EffectPiece star = DequeueAt(IGResources::FX_BLOCK_SUB_TYPE_GOTO_GOAL, request.FromIndex);
    SharedBoard().SetTileAsBusy(request.ToIndex, true);
    PlaySfx("object_starroad_fly");
    // Lifts the road to the layer of the effects for both clips; it goes back before the idle
    // starts.
    road.SetLayer(ESortingLayer::L_INGAME_EFFECT);
    road.PlayTypeAnimation("OB_road_star1_combine1");
    star.Play("FX_block_star1_bullet1");
    if (star)
        IGBezier::it().PlayBezier6(
            *star.GetObject(),
            {.Duration = FLIGHT, .Start = star.Position(), .End = CellPosition(request.ToIndex)});
    // Waits for the road's clip, not for the star's 0.7 s, so a change to one length doesn't move
    // the other.
    co_await Seconds(road.TypeTimes().length);

    PlaySfx("object_starroad_create");
    road.PlayTypeAnimation("OB_road_star1_change1");
    // The times are read again, since another clip has started on the road.
    co_await Seconds(road.TypeTimes().length);
    SharedBoard().SetTileAsBusy(request.ToIndex, false);
    road.SetLayer(ESortingLayer::L_INGAME);
    road.PlayTypeAnimation("OB_road_star1_idle2");
}
}
