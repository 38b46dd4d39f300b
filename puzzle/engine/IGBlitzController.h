#pragma once

#include "puzzle/engine/IGRuleController.h"

#include <functional>

namespace game
{
// The clock and the attacks of a game against others. On its own it does nothing; the versus mode
// puts its controller here.
class IGBlitzController : public IGRuleController
{
public:
    using Maker = std::function<IGBlitzController&(platform::Object& object)>;
    static inline Maker Make = [](platform::Object& object) -> IGBlitzController&
    { return object.Add<IGBlitzController>(); };

    // Activates itself only in a game against others.
    void ReadyToStartGame(const ControllerData& data = {}) override {}
};
}
