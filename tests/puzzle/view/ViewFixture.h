#pragma once

#include "framework/core/files/UserConfig.h"
#include "platform/device/Log.h"
#include "puzzle/autoplay/HeadlessGame.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"
#include "puzzle/model/text/StageText.h"
#include "puzzle/view/TileDisplayObject.h"
#include "tests/platform/FreshStart.h"
#include "tests/puzzle/game/PlainBoard.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace game
{
// A whole game with its looks and effects, undrawn, from a stage's text. An error in the log fails the test.
//
//     Start(PlainBoardWith({{4, 4, 'b'}}) + "key\n  b = box 2\n");
//     Hit(At(4, 4));
//     Settle();
class ViewFixture : public FreshStart
{
protected:
    struct Letter
    {
        int x; // from 1 to 9, as in At
        int y;
        char letter;
    };

    ViewFixture()
    {
        platform::Log::SetConsole(platform::LogType::ERROR);
        UserConfig::Instance().Init();
    }
    ~ViewFixture() override { EXPECT_THAT(errors, testing::IsEmpty()); }

    static constexpr int At(int x, int y) { return x + y * 11; }
    static std::string PlainBoardWith(std::initializer_list<Letter> letters)
    {
        constexpr int ROW = 20; // characters
        std::string board = PLAIN_BOARD;
        for (const auto& [x, y, letter] : letters)
            board.at(board.find('\n') + 1 + (y - 1) * ROW + 2 * x) = letter;
        return board;
    }

    // A board with the key's block in the middle, and a move in a corner, so that nothing is shuffled.
    static std::string BoardAround(const std::string& block = "block 5")
    {
        return PlainBoardWith({{5, 5, 'x'}, {1, 9, '2'}, {2, 8, '3'}, {3, 8, '2'}}) + "key\n  x = " + block +
               '\n';
    }

    // `board` is the view and the key. The board rests when this returns.
    void Start(const std::string& board, const std::string& mission = "collect 999 block 1", int moves = 20)
    {
        const std::string head = "moves " + std::to_string(moves) + "\nstars 1 2 3\ncolours 1 2 3 4\n";
        game.Start(ReadStageText(head + mission + '\n' + board, 1).stage);
        ASSERT_TRUE(game.Settle());
    }
    // Runs until the board rests, with no cell busy and no list lent.
    void Settle()
    {
        Frames(2);
        ASSERT_TRUE(game.Settle());
        EXPECT_TRUE(std::ranges::none_of(game.Board().Tiles(), &Tile::IsBusy));
        EXPECT_EQ(game.Engine().SharedIndexBuffer()->UsedCount(), 0);
    }

    // Layer 0 is the first that has something to lose.
    void Hit(int cell, int layer = 0, RemoveInfo info = {})
    {
        EngineExtension::CreateEntityData(RequestSingleRemove{
            .Index = cell, .Attribute = layer, .RemoveInfo = std::make_shared<RemoveInfo>(std::move(info))});
    }
    // Removes these cells as if they had matched, around the first of them.
    void Match(const std::vector<int>& cells, int pattern = 301)
    {
        EngineExtension::CreateEntityData(
            MatchInfo{.PatternId = pattern,
                      .CenterIndex = cells.front(),
                      .BufferId = game.Engine().SharedIndexBuffer()->Create(cells).UID()});
    }

    BlockObject* Block(int cell) const { return game.Board().Get<BlockObject>(cell); }
    ObstacleObject* Obstacle(int cell) const { return game.Board().Get<ObstacleObject>(cell); }
    BoardObject* Floor(int cell) const { return game.Board().Get<BoardObject>(cell); }
    IGMono& Mono() const { return game.Main().Mono(); }
    IGEffectController& Effects() const { return Mono().EffectController(); }

    HeadlessGame game;
};
}
