#pragma once

#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

namespace game
{
// The can only shakes when a match is made beside it; it takes a blast to open it.
class BlockCanTypeAnimation : public BlockBaseTypeAnimation
{
public:
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;
};
}
