#pragma once

#include "platform/device/Port.h"

namespace game
{
class StageHandPort : public platform::Port<StageHandPort>
{
public:
    virtual void PointAtStageButton() {} // The hand stays until the player presses the button.
};
}
