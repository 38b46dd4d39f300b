#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// The note that a music box has put onto a block. It leans as the block does.
class BlockNoteSubTypeAnimation : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;
};
}
