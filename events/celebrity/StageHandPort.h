#pragma once

#include "platform/device/Port.h"

namespace game
{
class StageHandPort : public platform::Port<StageHandPort>
{
public:
    virtual void PointAtStageButton() {} // until the player presses it
};
}
