#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// A lunch box. Once the mission has emptied it, it stays on the board and shrugs off every hit.
class ObstacleLunchBoxTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Clear() override;
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data) override;

    bool IsEmpty() const { return _isEmpty; }

private:
    bool _isEmpty = false;
};
}
