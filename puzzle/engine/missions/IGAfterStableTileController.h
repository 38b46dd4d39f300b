#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/model/store/Entity.h"

#include <memory>
#include <vector>

namespace game
{
class Board;
struct SpreadInfo;

// What the board does by itself once a turn has been played and everything has settled: grass
// spreads to one more cell unless some was removed, fish bowls open and close.
class IGAfterStableTileController : public IGRuleController
{
public:
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

private:
    void CheckSpread();
    void CheckReduce();
    void ProcessToSpreadTile();
    int FindFreeNeighbour(const Board& board, int index) const; // -1 if there is none
    void GrowGrass(Board& board, int index);
    void ProcessToFishBowl();

    // The turns after which grass may spread, refilled each frame.
    std::vector<Entity> _entities;
    std::vector<std::shared_ptr<SpreadInfo>> _turns;

    std::vector<int> _grass;     // The cells of the grass.
    std::vector<int> _fishBowls; // The top left cell of each bowl.
};
}
