#pragma once

#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

namespace game
{
// The animals. One template serves all colours: their sprites are put onto its parts.
// A bool as the first datum of any draw tells whether time is running out, and the animal is afraid.
class BlockNormalTypeAnimation : public BlockBaseTypeAnimation
{
public:
    void OnCreatedObject(TileObject& object) override;
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;
    void Clear() override;

    void SetBlockRenderer(uint8_t colour);

private:
    std::string_view IdleClip(const TileObject& block) const;
    void Lean(uint8_t drawType, const TileObject& block);

    bool isDangerIdle = false;
};
}
