#pragma once

#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

namespace game
{
// The bouquet that has to be brought down to a goal. It lands with a clip in place of the bounce.
class BlockGoToGoalTypeAnimation : public BlockBaseTypeAnimation
{
public:
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;

private:
    platform::Ref<platform::Object> bee; // Shown when it carries one.
};
}
