#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/match/LayerSet.h"
#include "puzzle/match/MatchWindow.h"
#include "puzzle/match/MatchedTileData.h"

#include <optional>
#include <vector>

namespace game
{
class BlockObject;

// Knows whether the player has a move. Each time that the engine has settled it lists the moves, keeps
// the best as the hint, which shows after HINT_TIME, and shuffles the board when there is none.
// It is stable while no search and no shuffle is pending.
class IGMatchableController : public IGRuleController
{
public:
    static constexpr float HINT_TIME = 3;

    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void OnSkipController() override;
    void ClearController() override;
    void OnEnabled() override;
    platform::Routine Co_ReadyToViewChange(ControllerData data = {}) override;

    // Shuffles the blocks, shows it and waits until they have changed. All controllers rest meanwhile.
    platform::Routine Co_Shuffle(bool useSkill);
    void DoShuffle(bool useSkill); // Only announces the shuffle.

    // The block to move and where to; adds nothing when the hint is a single block.
    template <class List>
    void GetHintIndex(List& cells) const
    {
        if (_hintFromIndex <= 0 || _hintToIndex <= 0)
            return;
        cells.Add(_hintFromIndex);
        cells.Add(_hintToIndex);
    }
    void SetHintIndex(int from, int to);

    // All moves of the last search, colour by colour. Kept for the automatic player only; none when he
    // has taken them.
    const std::vector<MatchableTileData>* GetAllMatchableList() const
    {
        return _allMatchableTileData ? &*_allMatchableTileData : nullptr;
    }
    // The moves that the last search has found.
    const std::vector<MatchableTileData>& FoundMoves() const { return _moves; }
    void ResetAllMatchableList() { _allMatchableTileData.reset(); }

private:
    void CheckMatchableState();
    void CheckMatchable();
    bool LacksMoves() const;
    bool CheckBusyTile() const;
    // Picks the hint among the moves and the special blocks; false when there is neither.
    bool ChooseHint(const MatchWindow& window);
    void CheckHintTimer(float deltaTime);
    void ShowHint();
    void StopHint();
    void ClearHint();
    BlockObject* HintBlock() const; // Null while it isn't at rest.

    // SettingLayers.cpp. Both answer false while something in the window isn't at rest.
    bool SettingLayers(const MatchWindow& window, bool isInit);
    bool SetImmovableBlocks(const MatchWindow& window);

    // Shuffling.cpp
    struct Repaint
    {
        BlockObject* block;
        uint8_t colour;
    };
    platform::Routine Co_InitShuffle();
    void PaintWindow(const MatchWindow& window);
    // The normal blocks that lie so many steps around the window's centre whirl, and take their new colours.
    platform::Routine Co_DelayShuffle(int range);
    std::vector<Repaint> Ring(int range) const;

    LayerSet _layers;
    LayerSet _searchedLayers;
    std::vector<MatchableTileData> _moves;
    std::optional<std::vector<MatchableTileData>> _allMatchableTileData;

    // World cells; -1 for none.
    int _hintFromIndex = -1;
    int _hintToIndex = -1;
    std::vector<int> _hintAreaIndices;
    float _hintTimer = HINT_TIME;

    bool _idleState = false; // The engine was stable when last looked at.
    bool _isShuffling = false;
    bool _awaitsInitShuffle = false;
};
}
