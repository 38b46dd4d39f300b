#pragma once

#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

namespace game
{
// The macaron wears the colour that is its sub-type value.
class BlockMacaronTypeAnimation : public BlockBaseTypeAnimation
{
public:
    void OnCreatedObject(TileObject& object) override;
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;

    void SetBlockRenderer(uint8_t colour);

private:
    void PlayIdleAnimation(const TileObject& block);
};
}
