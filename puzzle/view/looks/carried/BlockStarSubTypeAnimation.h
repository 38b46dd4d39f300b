#pragma once

#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

namespace game
{
// A star on a block. It fades in with the block.
class BlockStarSubTypeAnimation : public BlockBaseTypeAnimation
{
public:
    void OnCreatedObject(TileObject& object) override;
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;
};
}
