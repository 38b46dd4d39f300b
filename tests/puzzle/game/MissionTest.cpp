/*
 * Checks how a game counts its targets, turns and score, and what follows when the turns run out.
 * The tests create the records that moves would cause, such as CostTurn, Score or
 * CheckCollectMissionObject; these take effect when frames run, so a frame or AwaitNote comes
 * before the counts are read. The counts are read from the statics of IGData::Result, and the
 * offers and reports from the notes of surroundings. Play starts each game with chosen targets and
 * turns and clears the notes of its start.
 */
#include "GameFixture.h"

#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Turn.h"

namespace game
{
namespace
{
using Result = IGData::Result;

class MissionTest : public GameFixture
{
protected:
    // The number of turns comes from the argument, not from the "moves 1" in the text: a game
    // started with 2 has two turns to spend.
    void Play(const std::string& targets, int turns = 10, const std::string& board = PLAIN_BOARD)
    {
        Start("moves 1\nstars 1 2 3\ncolours 1 2 3 4\n" + targets + "\n" + board, turns);
        ASSERT_TRUE(game.Settle());
        surroundings.Take();
    }
    // How many of a target are still to be collected. The key is built from all five values, so a
    // note is asked for with the colour 0 and the subtype value 1, not with the colour of its
    // block.
    static int Left(int layer, uint8_t type, uint8_t typeValue, uint8_t subType = 0, uint8_t subTypeValue = 0)
    {
        return Result::Get(
            IGMissionController::GetMissionItemSecurityKey(layer, type, typeValue, subType, subTypeValue));
    }
    // Reports removed blocks without touching the board. A subtype gets the value 1, so that it
    // matches the key under which Left looks for it.
    static void Collect(uint8_t colour, uint8_t subType = 0, int count = 1)
    {
        EngineExtension::CreateEntityData(
            CheckCollectMissionObject{.Count = count,
                                      .Attribute = ETileObjectAttr::BLOCK,
                                      .Type = EBlockObjectType::NORMAL,
                                      .TypeValue = colour,
                                      .SubType = subType,
                                      .SubTypeValue = static_cast<uint8_t>(subType ? 1 : 0)});
    }
    // Bound once, when the fixture is built, so it relies on the controller staying the same
    // object when Play starts a game.
    IGMissionController& missions = *game.Engine().MissionController();
};

TEST_F(MissionTest, CountsWhatABlockCarriesAndTheBlock)
{
    Play("collect 5 block 1\ncollect 3 note\ndrop 9: any x99, block 1 with note\n");
    // This one block counts twice, for its colour and for its note. With the plain block after it,
    // colour 1 goes from 5 to 3 and the notes from 3 to 2; colour 2 isn't asked for and changes
    // nothing.
    Collect(1, EBlockObjectSubType::NOTE);
    Collect(1);
    Collect(2);
    game.Frame();
    EXPECT_EQ(Left(1, EBlockObjectType::NORMAL, 1), 3);
    EXPECT_EQ(Left(1, EBlockObjectType::NORMAL, 0, EBlockObjectSubType::NOTE, 1), 2);
    // The stage has no target of this mode, and a mode without targets counts as cleared.
    EXPECT_TRUE(missions.IsMissionClear(EMissionMode::TIME_ATTACK));
    EXPECT_FALSE(missions.IsMissionClear(EMissionMode::COLLECT_MISSION_OBJECT));
}

TEST_F(MissionTest, KnowsWhatCounts)
{
    Play("collect 5 block 1\ncollect 3 note\ncollect 1 goto goal\n"
         "drop 9: any x99, block 1 with note, goto goal\n",
         10, PLAIN_BOARD + "key\n  4 = block 4, goal point\n");
    const auto counts = [this](int layer, uint8_t type, uint8_t typeValue, uint8_t subType = 0)
    { return missions.HasMissionItem(layer, type, typeValue, subType, subType ? 1 : 0); };
    constexpr int BLOCK = ETileObjectAttr::BLOCK;
    EXPECT_TRUE(counts(BLOCK, EBlockObjectType::NORMAL, 1));
    EXPECT_FALSE(counts(BLOCK, EBlockObjectType::NORMAL, 2));
    // Colour 2 isn't wanted, but the note that it carries is. The bubble below is the reverse: it
    // isn't wanted itself, so the colour of its block decides.
    EXPECT_TRUE(counts(BLOCK, EBlockObjectType::NORMAL, 2, EBlockObjectSubType::NOTE));
    EXPECT_TRUE(counts(BLOCK, EBlockObjectType::NORMAL, 1, EBlockObjectSubType::BUBBLE));
    EXPECT_FALSE(counts(BLOCK, EBlockObjectType::NORMAL, 2, EBlockObjectSubType::BUBBLE));
    EXPECT_TRUE(counts(BLOCK, EBlockObjectType::GOTO_GOAL, 4)) << "of any colour";
    EXPECT_FALSE(counts(ETileObjectAttr::OBSTACLE, EObstacleObjectType::BOX, 1));
}

TEST_F(MissionTest, SpendsTurnsUntilNoneIsLeft)
{
    Play("collect 5 block 1\n", 2);
    // Three costs for two turns: the count stops at 0, and the third isn't added to the used turns
    // either, which end at -2.
    for (int i = 0; i < 3; ++i)
        EngineExtension::CreateEntityData(CostTurn(-1));
    game.Frame();
    EXPECT_EQ(Result::RemainTurn.Get(), 0);
    EXPECT_EQ(Result::UsedTurn.Get(), -2);
    EXPECT_FALSE(game.Engine().TouchController()->IsActivated());
    EXPECT_TRUE(AwaitNote("continue?"));
}

TEST_F(MissionTest, TheOfferToGoOnCountsWhatHasGrownAfterTheLastMove)
{
    // Notes the first missing count and never answers the offer, so the game stays as it was when
    // the offer was made.
    struct Lobby : LobbyPort
    {
        void OfferContinue(const std::shared_ptr<TileObjectMapData>& missing,
                           const std::function<void(bool)>&) override
        {
            told = missing->Data[0].Count;
        }
        int told = 0;
    };
    const auto lobby = std::make_shared<Lobby>();
    LobbyPort::Use(lobby);
    std::string board = PLAIN_BOARD;
    // Only the first cell of the board changes, so the stage begins with a single patch of grass.
    board.replace(board.find("1 2 3"), 1, "g");
    Start("moves 1\nstars 1 2 3\ncolours 1 2 3 4\ncollect all grass\n" + board +
              "key\n  g = grass, block 1\n",
          1);
    ASSERT_TRUE(game.Settle());
    EngineExtension::CreateEntityData(CostTurn(-1));
    // A count of 0 means that no offer has been made yet; the frame limit ends the wait if none
    // comes.
    for (int frame = 0; frame < 600 && lobby->told == 0; ++frame)
        game.Frame();
    // The one patch has grown to two after the last turn. The offer must come after that growth
    // and agree with the count in the result.
    EXPECT_EQ(lobby->told, 2);
    EXPECT_EQ(Left(ETileObjectAttr::BOARD, EBoardObjectType::GRASS, 1), 2);
}

TEST_F(MissionTest, AClearBeatsAFail)
{
    Play("collect 2 block 1\n", 1);
    EngineExtension::CreateEntityData(CostTurn(-1));
    // Five blocks for a target of two: going past the target must still count as reaching it.
    Collect(1, 0, 5);
    // The fail is created before the clear and still loses, so the order of the two records
    // doesn't matter.
    EngineExtension::CreateEntityData(RequestFail{});
    EngineExtension::CreateEntityData(RequestClear{});
    EXPECT_TRUE(AwaitNote("batch"));
    EXPECT_FALSE(IsNoted("continue?"));
}

TEST_F(MissionTest, GoesOnWithFiveMoreTurns)
{
    Play("collect 90 block 1\n", 1);
    surroundings.goesOn = true;
    EngineExtension::CreateEntityData(CostTurn(-1));
    // Set before the offer appears, so that the accepted offer is counted as the first one.
    surroundings.onPopup = [] { Result::ContinueCount = 1; };
    ASSERT_TRUE(AwaitNote("continue?"));
    Frames(300);
    // The last turn was spent, so these five are exactly the ones added by going on.
    EXPECT_EQ(Result::RemainTurn.Get(), 5);
    EXPECT_TRUE(game.Engine().TouchController()->IsActivated());
    EXPECT_TRUE(game.Main().IsActivated());
}

TEST_F(MissionTest, AfterTheLastMoveItTakesNoTouchesUntilAllThatHeHasBoughtIsThere)
{
    const auto inFirstRow = [](int column) { return IGData::Coordinate::WorldCoordToIndex(column, 1); };
    // Two endings that keep the board busy after the last turn: a swap of two special blocks, and
    // a shuffle requested together with the cost of the turn.
    const std::pair<const char*, std::function<void()>> lastMoves[] = {
        {"two mirror balls", [&] { game.Swap(inFirstRow(1), inFirstRow(2)); }},
        {"a shuffle follows",
         []
         {
             EngineExtension::CreateEntityData(CostTurn(-1));
             EngineExtension::CreateEntityData(RequestShuffle{});
         }},
    };
    std::string board = PLAIN_BOARD;
    // Replaces the three characters "1 2", so the first two cells become the special blocks that
    // the first move swaps.
    board.replace(board.find("1 2 3"), 3, "m m");
    surroundings.goesOn = true;
    surroundings.onPopup = [] { Result::ContinueCount = 1; };
    for (const auto& [name, move] : lastMoves)
    {
        SCOPED_TRACE(name);
        Play("collect 999 block 1", 1, board + "key\n  m = special 4\n");
        move();
        ASSERT_TRUE(AwaitNote("continue?"));
        const auto takesTouches = [this] { return game.Engine().TouchController()->IsActivated(); };
        // Touches must stay off while the turns are on their way, and also in the frame in which
        // they arrive. They are taken only after the further frames below.
        while (Result::RemainTurn < 1)
        {
            ASSERT_FALSE(takesTouches());
            game.Frame();
        }
        EXPECT_FALSE(takesTouches());
        Frames(300);
        EXPECT_TRUE(takesTouches());
    }
}

TEST_F(MissionTest, TurnsAreEndlessAgainstOthers)
{
    surroundings.isVersusPlaying = true;
    Surroundings::Join("quick:1:0:offline");
    Play("collect 5 block 1\n", 2);
    // Against others a cost changes nothing, so the 2 turns passed to Play don't show either: the
    // count stays at 0xFFFF.
    EngineExtension::CreateEntityData(CostTurn(-1));
    game.Frame();
    EXPECT_EQ(Result::RemainTurn.Get(), 0xFFFF);
    EXPECT_EQ(Result::StageNumber.Get(), 0xFFFF);
}

TEST_F(MissionTest, AddsUpScores)
{
    Play("collect 5 block 1\n");
    // Read after the board has settled, so that points from the start don't enter the difference
    // of 300 + 200 = 500.
    const int before = Result::Score;
    EngineExtension::CreateEntityData(Score(300));
    EngineExtension::CreateEntityData(Score(200));
    EngineExtension::CreateEntityData(ChangedScore(9000));
    game.Frame();
    EXPECT_EQ(Result::Score - before, 500) << "a report for the HUD is no score";
}
}
}
