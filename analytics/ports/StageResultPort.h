#pragma once

#include "platform/device/Port.h"

#include <optional>

namespace game
{
// What reports tell of the stage that is played, or was played last. The puzzle answers.
class StageResultPort : public platform::Port<StageResultPort>
{
public:
    struct Result
    {
        int stageNumber = 0;
        int remainTurn = 0;
        float playTime = 0; // seconds
    };

    virtual Result LastResult() const { return {}; }
    virtual std::optional<int> LoadedStage() const { return std::nullopt; }
    virtual bool IsTopLeaguePlayed() const { return false; }
};
}
