#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// A washing machine that runs dry in three steps. A step in the draw data holds from then on, and is the
// last character of the clips that show it.
class ObstacleWashingMachineTypeAnimation final : public IGBaseAnimationObject
{
public:
    // The most of its bubbles that a machine has left at a step, in percent.
    struct EStep
    {
        static constexpr int SECOND_MAX_VALUE = 60;
        static constexpr int THIRD_MAX_VALUE = 30;
    };

    void Clear() override;
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data) override;

private:
    platform::Routine Co_PlayAnimation(ClipNames names) override;

    uint8_t currentStep = 1;
};
}
