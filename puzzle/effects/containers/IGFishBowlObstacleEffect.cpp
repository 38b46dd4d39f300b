/*
 * Takes one fish out of a bowl that spans several cells. The cell that was hit leads through its
 * group data to the parent obstacle, which holds the values and the look of the whole bowl.
 * Co_Remove draws the hit on the parent, waits for its trigger, hides the fish of the hit cell,
 * and only then posts what was collected and the trigger.
 */
#include "puzzle/effects/containers/IGFishBowlObstacleEffect.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/collecting/ObstacleFishBowlTypeAnimation.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;
using Clip = ETileObjectAnimation;

namespace
{
// The parent's own cell gives 1, its right neighbour 2, the one below 3 and the diagonal one 4. A
// cell that matches none of the three directions also counts as 1.
int FishAt(int cell, int parent)
{
    constexpr uint32_t OTHER_FISH[] = {EDirection::RIGHT, EDirection::BOTTOM, EDirection::BOTTOM_RIGHT};
    for (int i = 0; i < std::ssize(OTHER_FISH); ++i)
    {
        if (cell == IGData::Coordinate::GetIndexByDirRange(parent, 1, OTHER_FISH[i]))
            return i + 2;
    }
    return 1;
}
}

Routine IGFishBowlObstacleEffect::Co_Remove()
{
    const int cell = Target().Index();
    const TileObjectSubData* group = Target().Look().SubData();
    auto* bowl = group ? SharedBoard().Get<ObstacleObject>(group->GroupData.ParentIndex) : nullptr;
    if (!bowl)
        co_return Dismiss();
    if (bowl->TypeValue() == 0 || ETileObjectState::IsIgnoreState(bowl->State()))
        co_return Free(*bowl);

    bowl->Look().Draw(ETileDrawType::REMOVE);
    co_await Seconds(bowl->Look().TypeTimes().trigger);
    // The bowl can leave the board during the wait, so this comes before its look and values are
    // used again.
    if (!IsOnBoard(*bowl))
        co_return;
    if (auto* look = bowl->Look().GetRendererComponent<ObstacleFishBowlTypeAnimation>(
            IGResources::OBSTACLE_TYPE_FISH_BOWL))
        look->SetFishActive(false, FishAt(cell, bowl->Index()));
    // Read afresh after the wait, since the value tested above may have changed.
    if (bowl->TypeValue() != 0)
        PostCollected(*bowl, cell, bowl->TypeValue(), bowl->SubTypeValue());
    PostTrigger(*bowl);

    const Vec2 surface = CellPosition(bowl->Index()) + Vec2{EConfig::TileObject::HALF_WIDTH, 0};
    co_await Co_PlayOnce(DequeueAt(IGResources::FX_OBSTACLE_TYPE_FISH_BULLET_EFFECT, surface),
                         Clip::OB_FISHBOWL_BULLET_EFFECT);
}
}
