#pragma once

#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

namespace game
{
// A pot of honey with up to three layers.
class BlockHoneyTypeAnimation : public BlockBaseTypeAnimation
{
public:
    void OnCreatedObject(TileObject& object) override;
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;

private:
    void PlayIdleAnimation(const TileObject& block);
    void LoseLayer(uint8_t layers);
};
}
