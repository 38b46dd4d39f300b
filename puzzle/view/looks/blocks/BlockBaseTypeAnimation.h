#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
class TileDisplayObject;

// What the looks of all blocks share: they fade in while they fall onto the board, and bounce when
// they land. Each kind answers the draw codes that it knows better and leaves the others to this class.
class BlockBaseTypeAnimation : public IGBaseAnimationObject
{
public:
    // The landing bounce.
    struct Config
    {
        // Its swings, in pixels; in degrees after a diagonal slide.
        static constexpr float CUTION_HEIGHT_1 = -5;
        static constexpr float CUTION_HEIGHT_2 = 2;
        static constexpr float CUTION_HEIGHT_3 = -1;
        static constexpr float CUTION_HEIGHT_4 = 0.5f;
        static constexpr float CUTION_SCALE = 0.03f; // The share by which it is squashed and stretched.
        static constexpr float CUTION_TIME = 0.8f;
    };

    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;
    void Clear() override;

protected:
    // Both fade over the height of one cell.
    void FadeIn(const TileObject& block);
    void FadeOut(const TileObject& block);
    // Stretches it while it falls, until the bounce.
    void Stretch(const TileObject& block);

    // The bounce moves the block's whole look, with what the block carries.
    void StartBounce(const TileObject& block);
    void StopBounce();
    void StopStretch(); // Leaves a bounce to its end.

    // The pose stands still, until the block lands or another clip is played.
    void SamplingDefaultAnimation();
    void EnableAnimation();

private:
    platform::Routine Co_PlayMoveCompleteAnimation(uint32_t direction);

    platform::RoutineHandle _bounce;
    const TileDisplayObject* _bouncing = nullptr;
};
}
