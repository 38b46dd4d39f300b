#pragma once

#include "puzzle/autoplay/IGAPController.h"

#include <array>
#include <cstdint>
#include <functional>
#include <string>

namespace game
{
// Has the harness play its list of stages, as it does in the testers' tools.
class HarnessRun
{
public:
    // One line of the testers' log: how a game went, or how all games of a stage did.
    using WriteLine = std::function<void(const std::array<std::string, 6>&)>;

    // Plays the stages that come with the program. The same seed gives the same log. Throws
    // std::runtime_error when a game gets stuck.
    static void Play(IGAPController::EPlayType type, uint64_t seed, WriteLine write);
};
}
