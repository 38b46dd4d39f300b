#pragma once

#include "puzzle/view/looks/specials/BlockSpecialTypeAnimation.h"

namespace game
{
// Made of a square of four; it flies to a target. REMOVE takes the type of its bullets, an int.
class BlockSpecial22TypeAnimation : public BlockSpecialTypeAnimation
{
public:
    BlockSpecial22TypeAnimation()
        : BlockSpecialTypeAnimation({.stem = "FX1_FlyCross_main", .creationSound = "sfx_sb_1_match"})
    {
    }

    void OnCreatedObject(TileObject& object) override;

private:
    std::string RemoveClip(const DrawData& data) const override;
};
}
