#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/scene/Vec.h"

namespace game
{
// What is painted around its middle grows with its object until it covers a screen that is longer or wider
// than the painting. On all others it stays as it is. A painting without a height only widens, for things
// stand on it.
class SceneryScaler final : public QELBehaviour
{
public:
    platform::Vec2 painted{1120, 1600}; // The size of the painting.

    void OnCreated() override;
};
}
