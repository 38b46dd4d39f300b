#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// A bubble around a block, whether the block carries it or it stands over the cell as an obstacle.
class BlockBubbleSubTypeAnimation : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;
};
}
