/*
 * Hands the fruit to Co_TakeOut, unless the basket has no look of its kind or no hit points left.
 */
#include "puzzle/effects/containers/IGFruitBasketObstacleEffect.h"

#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/collecting/ObstacleFruitBasketTypeAnimation.h"

namespace game
{
using platform::Routine;
using platform::Vec2;

Routine IGFruitBasketObstacleEffect::Co_Remove()
{
    const auto* basket = Target().Look().GetRendererComponent<ObstacleFruitBasketTypeAnimation>(
        IGResources::OBSTACLE_TYPE_FRUIT_BASKET);
    if (!basket || basket->GetCurrentHp() <= 0)
        co_return Dismiss();
    // Read in its own statement: as an argument it could be evaluated after DrawHit().
    const Vec2 fruit = basket->GetFruitPosition();
    co_await Co_TakeOut(fruit, Target().SubTypeValue(), DrawHit());
}
}
