#pragma once

#include "puzzle/view/looks/specials/BlockSpecialTypeAnimation.h"

namespace game
{
// Made of four in a line; it clears its row and its column.
class BlockSpecial4LTypeAnimation : public BlockSpecialTypeAnimation
{
public:
    BlockSpecial4LTypeAnimation()
        : BlockSpecialTypeAnimation({.stem = "FX1_Cross", .creationSound = "sfx_sb_2_match"})
    {
    }

private:
    std::string RemoveClip(const DrawData& data) const override { return CombineOrRemoveClip(data); }
};
}
