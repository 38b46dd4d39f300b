/*
 * Checks how the automatic player chooses among matches, special blocks and doing nothing, how
 * cells are scored for it, and which taps the engine accepts. The tests build a small board,
 * change single cells, and then ask ChooseAction, AutoPlayScore or the touch controller. The
 * matches are handed in by the test instead of being searched for, so that a choice depends on the
 * listed moves and the state of the board.
 */
#include "tests/puzzle/engine/EngineFixture.h"

#include "puzzle/autoplay/AutoPlayScore.h"
#include "puzzle/autoplay/IGAPController.h"
#include "puzzle/autoplay/IGAutoPlayController.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataResult.h"

namespace game
{
namespace
{
using Special = EBlockObjectTypeValue::Special;

class AutoPlayTest : public EngineFixture
{
protected:
    // `player` is declared at the end of the class, but its initializer has run by the time this
    // body starts.
    AutoPlayTest() { player.InitializeController(&engine); }

    static void Want(TileObjectMapData::ObjectData target)
    {
        target.Count = 3;
        IGData::StageData()->FindData<MissionObjectMapData>()->Data.push_back(target);
        // The mission is entered twice, as the stage's demand and as the count in the result,
        // under a key made of the target's kind without its Count. Both have to say 3.
        IGData::Result::Set(IGMissionController::GetMissionItemSecurityKey(target.Attribute, target.Type,
                                                                           target.TypeValue, target.SubType,
                                                                           target.SubTypeValue),
                            3);
    }
    // Changes the block that lies there, so the board has to be built first and the cell must hold
    // a block.
    void SetSpecial(int cell, uint8_t kind) { Block(cell)->ChangeTypeTo(EBlockObjectType::SPECIAL, kind, 0); }

    // In cells of the window, as the search lists moves.
    static MatchableTileData Move(int from, int to, std::initializer_list<int> fixed, int pattern = 301)
    {
        // The window begins one cell in from both edges: column 1, row 1 becomes 0, and column 1,
        // row 2 becomes WIDTH. Cells in column or row 0 have no place in it.
        const auto area = [](int cell) { return cell % SIZE - 1 + (cell / SIZE - 1) * MatchArea::WIDTH; };
        MatchableTileData move{.Type = 1, .From = area(from), .To = area(to), .PatternId = pattern};
        for (const int cell : fixed)
            move.FixedIndices.Add(area(cell));
        return move;
    }

    IGAutoPlayController& player =
        platform::Object::Create("player", &engine.GetObject()).Add<IGAutoPlayController>();
};

TEST_F(AutoPlayTest, PrefersTheMoveThatHelps)
{
    Build([](ViewData& view) { view.SetObstacleType(At(8, 8), EObstacleObjectType::BOX); });
    // Three cells far from the box, five cells far from it, and three cells along row 8 that end
    // at (7, 8), right beside the box at (8, 8).
    const std::vector moves{Move(At(1, 1), At(1, 2), {At(2, 2), At(3, 2)}),
                            Move(At(5, 5), At(5, 6), {At(4, 6), At(6, 6), At(7, 6), At(3, 6)}, 522),
                            Move(At(7, 7), At(7, 8), {At(6, 8), At(5, 8)})};
    const auto chosen = [&] { return player.ChooseAction(moves).FromIndex; };
    EXPECT_EQ(chosen(), At(5, 5)) << "nothing to do: the largest match";

    // As built, the box has no type value and doesn't sway the choice. With the value 2 it does,
    // and the three cells beside it beat the five elsewhere.
    engine.SharedBoard()->Get<ObstacleObject>(At(8, 8))->ChangeTypeTo(EObstacleObjectType::BOX, 2, 0);
    EXPECT_EQ(chosen(), At(7, 7)) << "beside the box";
    engine.SharedBoard()->ClearTileObject(ETileObjectAttr::OBSTACLE, At(8, 8));
    EXPECT_EQ(chosen(), At(5, 5));
    // With no matches and no special blocks on the board there is nothing to choose.
    EXPECT_TRUE(player.ChooseAction({}).IsNone());
}

TEST_F(AutoPlayTest, ACasualHandMissesWhatHelpsAndForgetsSpecialBlocks)
{
    Build([](ViewData& view) { view.SetObstacleType(At(8, 8), EObstacleObjectType::BOX); });
    engine.SharedBoard()->Get<ObstacleObject>(At(8, 8))->ChangeTypeTo(EObstacleObjectType::BOX, 2, 0);
    SetSpecial(At(4, 4), Special::SPECIAL_4L);
    const std::vector moves{Move(At(1, 1), At(1, 2), {At(2, 2), At(3, 2)}),
                            Move(At(7, 7), At(7, 8), {At(6, 8), At(5, 8)})};
    IGAPController::it().SetHand(IGAPController::EHand::CASUAL);
    // Enough turns for the tolerance: a share near 0.48 has a standard deviation of about 0.008
    // over 4000 turns, so 0.04 is some five of them.
    constexpr int TURNS = 4000;
    std::map<int, float> shares; // Keyed by the cell that he touches.
    for (int turn = 0; turn < TURNS; ++turn)
        shares[player.ChooseAction(moves).FromIndex] += 1.0f / TURNS;
    // The special block takes 0.4 of the turns, which leaves 0.6 for matches. In six of ten he
    // sees the helpful one, 0.36; the other 0.24 is split evenly by chance. That makes 0.36 + 0.12
    // = 0.48 for it and 0.12 for the other.
    EXPECT_NEAR(shares[At(4, 4)], 0.4f, 0.04f);
    EXPECT_NEAR(shares[At(7, 7)], 0.48f, 0.04f) << "he sees six in ten, and finds it by chance, too";
    EXPECT_NEAR(shares[At(1, 1)], 0.12f, 0.04f);
}

TEST_F(AutoPlayTest, CountsWhatTheMissionAsksFor)
{
    Build(
        [](ViewData& view)
        {
            view.SetObstacleType(At(3, 3), EObstacleObjectType::BOX);
            view.SetObstacleTypeValue(At(3, 3), 1);
            view.SetObstacleType(At(6, 6), EObstacleObjectType::INSTRUMENT);
            view.SetBoardType(At(8, 2), EBoardObjectType::ICE);
            view.SetBoardTypeValue(At(8, 2), 1);
        });
    const auto worth = [this](int cell, bool bySpecial = false)
    {
        // A new AutoPlayScore for each question, so that one answer doesn't carry over into the
        // next.
        CellList cells;
        cells.Add(cell);
        return AutoPlayScore(engine).CalcObjectPriority(cells, bySpecial);
    };
    // A match scores for the box next to it, but not from two cells away. Ice scores when the
    // match lies on it. With no mission set, the instrument gives nothing.
    EXPECT_EQ(worth(At(3, 4)), AutoPlayScore::MINOR_SCORE);
    EXPECT_EQ(worth(At(3, 5)), 0);
    EXPECT_EQ(worth(At(6, 5)), 0);
    EXPECT_EQ(worth(At(8, 2)), AutoPlayScore::BASE_SCORE);
    EXPECT_EQ(worth(At(3, 4), true), 0) << "a special block hits its own cells only";
    EXPECT_EQ(worth(At(3, 3), true), AutoPlayScore::MINOR_SCORE);

    Want({.Attribute = ETileObjectAttr::OBSTACLE, .Type = EObstacleObjectType::BOX});
    Want({.Attribute = ETileObjectAttr::BLOCK,
          .Type = EBlockObjectType::NORMAL,
          .SubType = EBlockObjectSubType::NOTE});
    // The same cells as above, now with missions: the box rises from MINOR_SCORE to BASE_SCORE,
    // and the instrument from 0, because notes are wanted.
    EXPECT_EQ(worth(At(3, 4)), AutoPlayScore::BASE_SCORE);
    EXPECT_EQ(worth(At(6, 5)), AutoPlayScore::BASE_SCORE) << "it makes notes";
}

TEST_F(AutoPlayTest, UsesSpecialBlocksAndLeavesTheBoardAsItWas)
{
    Build(
        [](ViewData& view)
        {
            // Ice under the whole board gives the cells that a special block hits something to
            // score.
            std::ranges::fill(view.TileObjectTypeData[ETileObjectAttr::BOARD], EBoardObjectType::ICE);
            std::ranges::fill(view.TileObjectValueData[ETileObjectAttr::BOARD], 1);
        });
    SetSpecial(At(4, 4), Special::SPECIAL_4L);
    SetSpecial(At(5, 4), Special::SPECIAL_5TL);
    std::vector<const BlockObject*> before;
    for (int cell = 0; cell < SIZE * SIZE; ++cell)
        before.push_back(Block(cell));
    const auto combined = player.ChooseAction({});
    // The sum leaves open which of the two blocks is dragged onto the other.
    EXPECT_EQ(combined.FromIndex + combined.ToIndex, At(4, 4) + At(5, 4));
    for (int cell = 0; cell < SIZE * SIZE; ++cell)
        ASSERT_EQ(Block(cell), before[cell]);

    SetSpecial(At(8, 8), Special::SPECIAL_7T);
    // This one alone is now preferred to combining the other two.
    EXPECT_EQ(player.ChooseAction({}).FromIndex, At(8, 8));
    EXPECT_EQ(player.ChooseAction({}).ToIndex, -1) << "a tap";
}

TEST_F(AutoPlayTest, TapsSpendATurnOnSpecialBlocksOnly)
{
    Build([](ViewData& view) { view.SetObstacleType(At(3, 3), EObstacleObjectType::JAIL); });
    SetSpecial(At(3, 3), Special::SPECIAL_4L);
    SetSpecial(At(4, 4), Special::SPECIAL_5L);
    SetSpecial(At(5, 5), Special::SPECIAL_4L);
    // One turn to spend, so that a tap which wrongly costs one would show in the counts below.
    IGData::Result::PrivateTurn = 1;
    const auto tap = [this](int cell)
    { engine.TouchController()->ProcessToTouch({.StartTouchIndex = cell, .EndTouchIndex = cell}); };
    // A plain cell, a special block in a jail, one of the kind 5L, a corner, and -1 for no cell:
    // none of them may ask for a removal.
    for (const int cell : {At(2, 2), At(3, 3), At(4, 4), At(0, 0), -1})
        tap(cell);
    EXPECT_FALSE(IGEntityManager::HasData<RequestSingleRemove>());
    tap(At(5, 5));
    // The second tap on the same block must add neither a removal nor a cost.
    tap(At(5, 5));
    ASSERT_EQ(IGEntityManager::GetDataList<RequestSingleRemove>().size(), 1u);
    EXPECT_EQ(IGEntityManager::GetDataList<RequestSingleRemove>()[0]->Index, At(5, 5));
    EXPECT_EQ(IGEntityManager::GetDataList<CostTurn>().size(), 1u);
    EXPECT_EQ(IGData::Result::PrivateTurn, 0);
}
}
}
