#pragma once

#include "puzzle/view/looks/specials/BlockSpecialTypeAnimation.h"

namespace game
{
// Made of five in a line: the mirror ball, which beams at all blocks of one colour.
class BlockSpecial5LTypeAnimation : public BlockSpecialTypeAnimation
{
public:
    BlockSpecial5LTypeAnimation()
        : BlockSpecialTypeAnimation({.stem = "FX1_Random", .creationSound = "sfx_sb_4_match"})
    {
    }

private:
    std::string RemoveClip(const DrawData& data) const override;
};
}
