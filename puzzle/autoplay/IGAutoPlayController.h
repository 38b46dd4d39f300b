#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/match/MatchedTileData.h"
#include "puzzle/model/containers/CellList.h"

#include <span>
#include <vector>

namespace game
{
class AutoPlayScore;
class BlockObject;

// Plays by itself, in test scenes and while the harness runs. Whenever the board has rested for a while
// it does what is worth most, through the touch controller: the game can't tell it from a player.
class IGAutoPlayController : public IGRuleController
{
public:
    static constexpr float AUTO_TIME = 0.3f;

    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    // A swap, or a tap when it leads nowhere.
    struct AutoPlayResultData
    {
        int Score = 0;
        int FromIndex = -1;
        int ToIndex = -1;

        bool IsNone() const { return FromIndex == -1; }
    };
    AutoPlayResultData ChooseAction(const std::vector<MatchableTileData>& moves);
    // What it has done in this game.
    const std::vector<AutoPlayResultData>& History() const { return _history; }

private:
    void Perform(const AutoPlayResultData& action);
    static AutoPlayResultData ChooseMove(const std::vector<MatchableTileData>& moves,
                                         const AutoPlayScore& score);
    AutoPlayResultData ChooseCasually(const std::vector<MatchableTileData>& moves,
                                      const AutoPlayScore& score);
    // Uses whatever special block there is.
    AutoPlayResultData UseAnySpecialBlock();

    // AutoPlaySpecials.cpp
    AutoPlayResultData CheckSpecialBlock(const AutoPlayScore& score);
    int ScoreSwap(const AutoPlayScore& score, const BlockObject& special, const BlockObject& neighbour,
                  uint8_t combination);
    AutoPlayResultData CheckSpecialSingleBlock(const AutoPlayScore& score, int special);
    int ScoreRange(const AutoPlayScore& score, const BlockObject& shooter, uint8_t range, int center,
                   uint8_t combination, std::span<const int> swapped);
    std::vector<int> SwapPartners(int cell) const;

    // AutoPlayWisdom.cpp
    AutoPlayResultData MakeableCombineSpecialBlock(int special) const;

    float _timer = 0;
    std::vector<AutoPlayResultData> _history;
};
}
