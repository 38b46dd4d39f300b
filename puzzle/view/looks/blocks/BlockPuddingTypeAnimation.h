#pragma once

#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

namespace game
{
// The pudding takes two hits while it is under its cover. Its skeleton wobbles beside its clips.
class BlockPuddingTypeAnimation : public BlockBaseTypeAnimation
{
public:
    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;

private:
    void DrawCovered(uint8_t drawType);
    void DrawBare(uint8_t drawType);
    void Wobble(std::string_view skeletonClip, bool thenIdleBare);

    platform::RoutineHandle _wobble;
};
}
