#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/view/background/SpriteDrawManager.h"

namespace game
{
// Lays the ground under the board: a tile under each cell in play, and the pieces of a rim on the empty
// cells around them. It draws with the SpriteDrawManager below the engine's object, if there is one.
class IGBGTileMaker : public IGRuleController
{
public:
    static constexpr std::string_view T_INNER_ODD = "t_inner_odd";
    static constexpr std::string_view T_INNER_EVEN = "t_inner_even";
    // The sides on which filled cells lie, while the piece isn't turned.
    static constexpr std::string_view S_ROUND = "s_round";           // Has all sides.
    static constexpr std::string_view S_THREE_LINE = "s_three_line"; // Has all but the upper side.
    static constexpr std::string_view S_TWO_LINE = "s_two_line";     // Has the lower and the left side.
    static constexpr std::string_view S_LINE = "s_line";             // Has the lower side.
    static constexpr std::string_view S_CORNER = "s_corner";         // Has the lower left corner.

    struct TileData
    {
        int tileIndex;
        std::string_view type;
        SpriteDrawManager::Sprite* sprite;
    };

    void InitializeController(IMatch3GameController* parent) override;
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void OnSkipController() override {} // What lies on the ground is still seen.
    void ClearController() override;

    // In the order in which they were made.
    const std::vector<TileData>& Pieces() const { return _currEdgeTileList; }

private:
    void Draw(const Board& board);
    void Calc8Direction(const Board& board, int index);
    void Add(int index, std::string_view type, int quarterTurns = 0);

    SpriteDrawManager* _sprites = nullptr;
    std::vector<TileData> _currEdgeTileList;
};
}
