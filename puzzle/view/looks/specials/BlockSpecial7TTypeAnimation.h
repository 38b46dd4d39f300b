#pragma once

#include "puzzle/view/looks/specials/BlockSpecialTypeAnimation.h"

namespace game
{
// Made of seven: the big bang, which clears the whole board.
class BlockSpecial7TTypeAnimation : public BlockSpecialTypeAnimation
{
public:
    BlockSpecial7TTypeAnimation()
        : BlockSpecialTypeAnimation(
              {.stem = "FX1_BigExplosion", .creationSound = "sfx_sb_5_match", .hidesInWarp = false})
    {
    }

    void OnCreatedObject(TileObject& object) override;
};
}
