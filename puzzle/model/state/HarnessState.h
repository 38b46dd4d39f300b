#pragma once

#include "platform/scene/Global.h"

namespace game
{
// What the rules read of the harness that has stages played by themselves. IGAPController writes it.
struct HarnessState
{
    static HarnessState& Current()
    {
        static platform::Global<HarnessState> state;
        return *state;
    }

    bool isRunning = false;
    bool useStaticTurn = false; // Plays with the turns of the stage table.
    int stageNumber = 1;
};
}
