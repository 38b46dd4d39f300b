#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/match/MatchWindow.h"
#include "puzzle/match/MatchedTileData.h"
#include "puzzle/model/containers/FixedArray.h"

#include <array>
#include <vector>

namespace game
{
// Finds the matches in the window and posts a MatchInfo for each. It searches in the frames in which
// other blocks have come to rest than before.
class IGMatchController : public IGRuleController
{
public:
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;

private:
    static constexpr int COLOURS = EConfig::Balance::RESPAWN_NORMAL_BLOCK_MAX_COUNT;
    using Layers = std::array<BitField128, COLOURS>; // Colour 1 comes first.

    void UpdateLayers(const Board& board, const MatchWindow& window);
    void Post(const Board& board, const MatchWindow& window, const MatchedTileData& match);
    // The cell for the special block: where the player's swap put a block, else the pattern's centre,
    // else any that no obstacle covers. -1 when all are covered.
    static int ChooseCenter(const Board& board, const FixedArray<int>& cells, int center);

    Layers _idleLayers;
    Layers _otherLayers; // Blocks that still move.
    Layers _searchedLayers;
    std::vector<MatchedTileData> _matches;
};
}
