// The effects for hits on obstacles and on the ground.
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/containers/IGChainPopupBoxEffect.h"
#include "puzzle/effects/containers/IGColorBoxObstacleEffect.h"
#include "puzzle/effects/containers/IGFishBowlObstacleEffect.h"
#include "puzzle/effects/containers/IGFruitBasketObstacleEffect.h"
#include "puzzle/effects/containers/IGLunchBoxEffect.h"
#include "puzzle/effects/controllers/IGMonoRemoveController.h"
#include "puzzle/effects/ground/IGGrassBoardEffect.h"
#include "puzzle/effects/ground/IGIceBoardEffect.h"
#include "puzzle/effects/ground/IGPaintBoardEffect.h"
#include "puzzle/effects/ground/IGWallBoundaryEffect.h"
#include "puzzle/effects/influence/IGInfluenceAccordionEffect.h"
#include "puzzle/effects/obstacles/IGBoxObstacleEffect.h"
#include "puzzle/effects/obstacles/IGBubbleObstacleEffect.h"
#include "puzzle/effects/obstacles/IGCandleObstacleEffect.h"
#include "puzzle/effects/obstacles/IGFireCrackerObstacleEffect.h"
#include "puzzle/effects/obstacles/IGJailObstacleEffect.h"
#include "puzzle/effects/obstacles/IGNumberBoxObstacleEffect.h"
#include "puzzle/effects/obstacles/IGPrisonObstacleEffect.h"
#include "puzzle/effects/obstacles/IGRocketBoxEffect.h"
#include "puzzle/effects/spreading/IGInstrumentObstacleEffect.h"
#include "puzzle/effects/spreading/IGWashingMachineObstacleEffect.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"

namespace game
{
void IGMonoRemoveController::RemoveGround(TileObject& ground, RequestRemoveEffect& request)
{
    // Three kinds of ground have an effect of their own. A new kind goes through the default until
    // it gets a case here, so it still leaves, but with nothing to see.
    switch (ground.Type())
    {
    case EBoardObjectType::ICE:
        return Show<IGIceBoardEffect>(ground, request);
    case EBoardObjectType::GRASS:
        return Show<IGGrassBoardEffect>(ground, request);
    case EBoardObjectType::PAINT:
        return Show<IGPaintBoardEffect>(ground, request);
    default:
        return RemoveWithoutEffect(ground, request);
    }
}

void IGMonoRemoveController::RemoveWall(TileObject& wall, RequestRemoveEffect& request)
{
    // The test asks for an attribute of the type, not for one type, so several boundary types can
    // share the wall effect.
    if (EBoundaryObjectType::IsWallAttribute(wall.Type()))
        Show<IGWallBoundaryEffect>(wall, request);
    else
        RemoveWithoutEffect(wall, request);
}

void IGMonoRemoveController::RemoveObstacle(TileObject& obstacle, RequestRemoveEffect& request)
{
    using Type = EObstacleObjectType;
    // Each type leads to one effect class, and every case returns, so a request is handled exactly
    // once. Except for the accordion, the cases hand both obstacle and request straight to Show
    // and keep no state here.
    switch (obstacle.Type())
    {
    // Both types share the box effect.
    case Type::BOX:
    case Type::TEMP:
        return Show<IGBoxObstacleEffect>(obstacle, request);
    case Type::NUMBER_BOX:
        return Show<IGNumberBoxObstacleEffect>(obstacle, request);
    case Type::FIRE_CRACKER:
        return Show<IGFireCrackerObstacleEffect>(obstacle, request);
    case Type::INSTRUMENT:
        return Show<IGInstrumentObstacleEffect>(obstacle, request);
    case Type::CANDLE:
        return Show<IGCandleObstacleEffect>(obstacle, request);
    case Type::JAIL:
        return Show<IGJailObstacleEffect>(obstacle, request);
    case Type::PRISON:
        return Show<IGPrisonObstacleEffect>(obstacle, request);
    case Type::ROCKET_BOX:
        return Show<IGRocketBoxEffect>(obstacle, request);
    case Type::BUBBLE:
        return Show<IGBubbleObstacleEffect>(obstacle, request);
    case Type::CHAIN_POP_BOX:
        return Show<IGChainPopupBoxEffect>(obstacle, request);
    case Type::LUNCH_BOX:
        return Show<IGLunchBoxEffect>(obstacle, request);
    case Type::FRUIT_BASKET:
        return Show<IGFruitBasketObstacleEffect>(obstacle, request);
    case Type::WASHING_MACHINE:
        return Show<IGWashingMachineObstacleEffect>(obstacle, request);
    case Type::COLOR_BOX:
        return Show<IGColorBoxObstacleEffect>(obstacle, request);
    case Type::FISH_BOWL:
        return Show<IGFishBowlObstacleEffect>(obstacle, request);
    // Goes through a method of its own because a hit here may have to end without an effect, which
    // depends on the state of another part.
    case Type::ACCORDION:
        return FoldAccordion(obstacle, request);
    // Types without a case are still removed. Leaving the default out would drop their requests
    // without a trace.
    default:
        return RemoveWithoutEffect(obstacle, request);
    }
}

// Whichever part is hit, the last one folds, and only once however many hits reach it.
void IGMonoRemoveController::FoldAccordion(TileObject& part, RequestRemoveEffect& request)
{
    Board& board = *CreatedBoard();
    // The hit part is released and loses its DESTROYING state before the test below can return.
    // Otherwise a hit that folds nothing would leave the part busy and marked as being destroyed.
    board.SetTileAsBusy(part.Index(), false);
    part.RemoveStateTo(ETileObjectState::DESTROYING);

    // The hit part's ExtraId serves as the board index of the last part, so hits on different
    // parts that carry the same ExtraId reach the same object.
    auto* last = board.Get<ObstacleObject>(part.ExtraId);
    // COMMUNITY on the last part means that a fold is still to come. If two hits arrive, the first
    // finds the flag and clears it, and the second returns here. It also returns when no obstacle
    // is found under the index.
    if (!last || !last->MainComponent().Has(TileObjectComponentData::COMMUNITY))
        return;
    // The mask takes off this one flag and keeps the other components. It comes before the effect,
    // so that a hit during the folding already finds the flag gone.
    last->ChangeTypeComponents(last->MainComponent().Value() & ~TileObjectComponentData::COMMUNITY);
    // The effect gets the part that was hit, along with its request, while the flag was kept on
    // the last part.
    Show<IGInfluenceAccordionEffect>(part, request);
}
}
