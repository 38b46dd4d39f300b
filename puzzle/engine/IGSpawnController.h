#pragma once

#include "puzzle/engine/IGRuleController.h"

#include <cstdint>
#include <vector>

namespace game
{
// Puts a new block on every empty spawn cell, and objects where effects ask for them. It owns the
// set of colours that the stage is played with.
class IGSpawnController : public IGRuleController
{
public:
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    const std::vector<uint8_t>& NormalBlockSpawnValues() const { return _normalBlockSpawnValues; }
    // One of them by chance; 0 when there are none.
    uint8_t GetRandomBlockTypeValue() const;
    // Gathers the colours in play and draws others from [min, max) until there are `count`.
    void GenerateRandomBlockTypes(int min, int max, int count);
    // From now on all spawn cells make blocks by chance.
    void ClearSpawnData();

private:
    std::vector<uint8_t> _normalBlockSpawnValues;
};
}
