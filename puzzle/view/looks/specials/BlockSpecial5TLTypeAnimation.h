#pragma once

#include "puzzle/view/looks/specials/BlockSpecialTypeAnimation.h"

namespace game
{
// Made of five around a corner; it blasts what stands around it.
class BlockSpecial5TLTypeAnimation : public BlockSpecialTypeAnimation
{
public:
    BlockSpecial5TLTypeAnimation()
        : BlockSpecialTypeAnimation(
              {.stem = "FX1_Round_main", .creationSound = "sfx_sb_3_match", .isLifted = false})
    {
    }

private:
    std::string RemoveClip(const DrawData& data) const override { return CombineOrRemoveClip(data); }
};
}
