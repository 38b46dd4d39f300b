/*
 * Removes, matches and changes blocks on a small board and follows what the effects answer to the
 * rules. A test starts a board with the piece in question at CELL, raises a hit, a match or a
 * request entity, and then awaits answer entities or pictures while frames pass. StoryOf gives the
 * answers for one cell in their order. Settle lets the board come to rest, so what is meant for
 * the middle of an effect must be read before it.
 */
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/state/IGDataGame.h"
#include "tests/puzzle/effects/StoryFixture.h"
#include "tests/puzzle/view/VersusGame.h"

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;
using Special = EBlockObjectTypeValue::Special;

class BlockRemovalTest : public StoryFixture
{
protected:
    static constexpr int CELL = At(5, 5);
    static constexpr int FOUR_IN_A_ROW = 401;

    // CELL comes first in the list, and it is where the tests expect the special block; the other
    // three cells lie on both sides of it.
    void MatchFour() { Match({CELL, At(4, 5), At(6, 5), At(7, 5)}, FOUR_IN_A_ROW); }
};

TEST_F(BlockRemovalTest, EachKindAnswersTheRulesInItsOwnSteps)
{
    // Strings in a list are steps that follow one another. Where one string holds two words, as
    // for the can, both answers come in the same step.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"block 5", {"start", "trigger", "complete"}},
        {"ghost", {"start", "trigger", "complete"}},
        {"pudding 1", {"trigger", "complete"}},
        {"macaron 2", {"trigger", "complete"}},
        {"bomb", {"trigger", "complete"}},
        {"can", {"trigger complete"}},
        {"goto goal", {"trigger complete"}},
    };
    for (const auto& [block, story] : cases)
    {
        SCOPED_TRACE(block);
        Start(BoardAround(block));
        Hit(CELL);
        EXPECT_EQ(StoryOf(CELL), story);
        Settle();
        // Whatever stood in CELL is gone by now, and a normal block has taken its place.
        EXPECT_TRUE(EBlockObjectType::IsNormal(Block(CELL)->Type()));
    }
}

TEST_F(BlockRemovalTest, AKindWithoutAnEffectIsLoggedAndHoldsUpNothing)
{
    constexpr uint8_t UNKNOWN = 99;
    Start(BoardAround());
    Block(CELL)->ChangeTypeTo(UNKNOWN, 1, ETileDrawType::NONE);
    // The unknown type is given its components by hand, so that the hit can damage and destroy it
    // like a known one.
    Block(CELL)->ChangeTypeComponents(TileObjectComponentData::DAMAGE | TileObjectComponentData::DESTROYABLE);
    Hit(CELL);
    EXPECT_THAT(StoryOf(CELL), ElementsAre("start", "trigger", "complete"));
    Settle();
    // The exchange takes the expected error out of the list and leaves the list empty.
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(testing::HasSubstr("type 99")));
}

TEST_F(BlockRemovalTest, ACoveredPuddingStaysAndIsSeenBare)
{
    Start(BoardAround("pudding 2"));
    Hit(CELL);
    // The effect completes, but says that the block may not be removed: the pudding only goes from
    // 2 to 1.
    EXPECT_FALSE(Await<CompleteRemoveEffect>().at(0)->AvailableRemove);
    Settle();
    EXPECT_EQ(Block(CELL)->TypeValue(), 1);
    EXPECT_EQ(Block(CELL)->Look().GetTypeAnimatorClipName(), "OB_pudding_idle1");
}

TEST_F(BlockRemovalTest, TheBlocksOfALargeMatchGatherWhereTheSpecialOneAppears)
{
    Start(BoardAround());
    // This block stands two cells to the right of CELL, so it has to stretch to the left. The
    // reference is taken before the match, while the block can still be found by its cell.
    const BlockObject& outer = *Block(At(7, 5));
    MatchFour();
    Await<StartRemoveEffect>();
    EXPECT_EQ(outer.Look().GetTypeAnimatorClipName(), "FX1_NormalBlock_stretch_left");
    EXPECT_THAT(StoryOf(CELL), ElementsAre("trigger create complete"));
    // The outer block has to be at CELL by the time the special one is created, or the new block
    // would appear before the others have gathered.
    EXPECT_LT(Distance(outer.GetObject(), PlaceOf(CELL)), 10);
    Frames(1);
    EXPECT_EQ(Block(CELL)->TypeValue(), Special::SPECIAL_4L);
    Settle();
}

TEST_F(BlockRemovalTest, AllOfALargeMatchWaitForABubbleToBurst)
{
    Start(BoardAround("block 5 with bubble"));
    MatchFour();
    Frames(10);
    // Ten frames on, a neighbour without a bubble is still idle, while the bubble on CELL is
    // playing its hit.
    EXPECT_EQ(Block(At(4, 5))->Look().GetTypeAnimatorClipName(), "FX1_NormalBlock_idle");
    EXPECT_EQ(Block(CELL)->Look().GetSubTypeAnimatorClipName(), "OB_washer_bubble_hit");
    Settle();
}

TEST_F(BlockRemovalTest, ANoteClearsTheCellsBesideItInAnyMatch)
{
    // Both a plain match of three and one that makes a special block are tried. The note lies on
    // the second cell of the match, not on the first.
    for (const int pattern : {301, FOUR_IN_A_ROW})
    {
        Start(BoardAround("block 5 with note"));
        Match({At(4, 5), CELL, At(6, 5)}, pattern);
        const auto ranges = Await<SpecialBlockRemoveEffect>();
        // One range for the whole match, although three blocks leave; it belongs to the cell with
        // the note.
        ASSERT_EQ(ranges.size(), 1u);
        EXPECT_EQ(ranges[0]->Index, CELL);
        EXPECT_EQ(ranges[0]->TypeValue, Special::SPECIAL_22);
        Settle();
    }
}

TEST_F(BlockRemovalTest, InAVersusGameALargeMatchSendsTimeToThePortrait)
{
    Start(BoardAround());
    VersusGame versus;
    versus.tutorial = TutorialPort::VERSUS_LESSON;
    MatchFour();
    const platform::Object& trail = *AwaitShown(IGResources::FX_ROYAL_TRAIL_ME).at(0);
    EXPECT_TRUE(IGEntityManager::HasData<TimeIncrease>());
    EXPECT_LT(Distance(trail, PlaceOf(CELL)), 1);
    // The trail may take up to 120 frames. The loop stops as soon as it is put away, and its last
    // position is then compared with the portrait.
    for (int frame = 0; frame < 120 && trail.IsActive(); ++frame)
        game.Frame();
    EXPECT_LT(Distance(trail, VersusGame::PORTRAIT), 1);
    EXPECT_THAT(versus.notes, ElementsAre("step done", "healed"));
}

TEST_F(BlockRemovalTest, TheBlockThatWinsTimeDoesNotCoverTheSpecialOneMeanwhile)
{
    Start(BoardAround());
    VersusGame versus;
    const platform::Object& body = *Block(CELL)->GetObject().FindBelow("body");
    MatchFour();
    Await<TimeIncrease>();
    EXPECT_TRUE(body.IsActive());
    // The body is still seen when the time is won, but six frames later it must be out of the way
    // of the special block.
    Frames(6);
    EXPECT_FALSE(body.IsActive());
}

TEST_F(BlockRemovalTest, InBonusTimeOnlySpecialBlocksScoreAndGiveACoin)
{
    const struct
    {
        const char* block;
        bool isBonusTime;
        int score;
    } cases[] = {
        {"block 5", false, 100}, {"special 3", false, 500}, {"block 5", true, 0}, {"special 3", true, 500}};
    for (const auto& [block, isBonusTime, score] : cases)
    {
        Start(BoardAround(block));
        if (isBonusTime)
            IGData::State::AddState(IGData::State::BONUS_TIME);
        EngineExtension::CreateEntityData(
            RequestRemoveEffect{.Index = CELL, .Attribute = BlockObject::LAYER});
        // Advancing by 0 lets the rules handle the request without any time passing, so the score
        // and the coin can be read before later steps take them away.
        Mono().AdvanceTime(0);
        const auto scores = IGEntityManager::GetDataList<Score>();
        // No Score entity at all counts as 0.
        EXPECT_EQ(scores.empty() ? 0 : scores[0]->Amount, score);
        EXPECT_EQ(IGEntityManager::HasData<CreateBonusCoinEffect>(), isBonusTime && score > 0);
    }
}

TEST_F(BlockRemovalTest, ARequestForWhatIsGoneGivesItsListBack)
{
    Start(BoardAround());
    // The request names the obstacle layer, where CELL has nothing to remove, yet it comes with an
    // index list made for it. The list has to be given back although no removal takes place.
    EngineExtension::CreateEntityData(
        RequestRemoveEffect{.Index = CELL,
                            .Attribute = ObstacleObject::LAYER,
                            .ProjTargetIndexBufferId = Mono().SharedIndexBuffer().Create().UID()});
    Settle();
}

TEST_F(BlockRemovalTest, ABeeStingsWhatTheMissionNeeds)
{
    Start(PlainBoardWith({{1, 9, 'f'}, {9, 2, 'p'}}) + "key\n  f = goto goal with bee\n  p = pudding 2\n",
          "collect all pudding");
    Hit(At(1, 9));
    const platform::Object& bee = *AwaitShown(IGResources::FX_BLOCK_SUB_TYPE_GOTO_GOAL).at(0);
    // The bee starts in column 1 and its target is in column 9, so its picture is mirrored.
    EXPECT_LT(bee.Scale().x, 0); // It turns to the right.
    // The target is reserved while the bee is still on its way.
    EXPECT_TRUE(game.Board().IsBusyTile(At(9, 2)));
    EXPECT_EQ(Await<RemoveProjectileUsedList>().at(0)->Index, At(9, 2));
    EXPECT_LT(Distance(bee, PlaceOf(At(9, 2))), 1);
    Frames(30);
    // One sting takes one layer: pudding 2 becomes 1 and stays in its cell.
    EXPECT_EQ(Block(At(9, 2))->TypeValue(), 1);
    Settle();
}

TEST_F(BlockRemovalTest, WithoutATargetNoBeeFlies)
{
    Start(BoardAround("goto goal with bee"));
    // With all cells entered as targets of other projectiles, none is left for the bee to choose.
    for (int cell = 0; cell < game.Board().TileCount(); ++cell)
        Mono().ProjectileUsedList().push_back(cell);
    Hit(CELL);
    Await<CompleteRemoveEffect>();
    EXPECT_THAT(Shown(IGResources::FX_BLOCK_SUB_TYPE_GOTO_GOAL), IsEmpty());
    Settle();
}

TEST_F(BlockRemovalTest, AChangedBlockKeepsWhatItCarriesOnlyWithinItsType)
{
    for (const uint8_t type : {EBlockObjectType::NORMAL, EBlockObjectType::SPECIAL})
    {
        Start(BoardAround("block 1 with note"));
        const ChangeInfo change{.ChangeType = type, .ChangeTypeValue = 5, .IsRoyal = true};
        EngineExtension::CreateEntityData(
            RequestSingleChangeType{.Index = CELL, .ChangeInfo = std::make_shared<ChangeInfo>(change)});
        EXPECT_LT(Distance(*AwaitShown(IGResources::FX_ROYAL_SPECIAL_CREATE).at(0), PlaceOf(CELL)), 1);
        Settle();
        EXPECT_EQ(Block(CELL)->Type(), type);
        EXPECT_EQ(Block(CELL)->TypeValue(), 5);
        // A block that stays normal keeps its note, which makes two renderers. Once it is special
        // the note is gone and one remains.
        EXPECT_EQ(Block(CELL)->Look().RendererCount(), type == EBlockObjectType::NORMAL ? 2 : 1);
    }
}

// Candles leave as a group, a bubble without room has never had a cell of its own, and the panel shows the
// first of the numbered boxes.
TEST_F(BlockRemovalTest, WhatIsCollectedFliesFromWhereItWas)
{
    struct Case
    {
        const char* piece;
        const char* mission;
        std::function<void()> collect;
    };
    const auto blowBubble = []
    {
        EngineExtension::CreateEntityData(SpawnTileObject{.Index = CELL,
                                                          .TileObjectAttr = ETileObjectAttr::BLOCK_SUB,
                                                          .TileObjectSubType = EBlockObjectSubType::BUBBLE,
                                                          .TileObjectSubTypeValue = 1});
    };
    for (const Case& given :
         {Case{"candle", "collect all candle", [this] { Hit(CELL); }},
          Case{"number box 3", "collect all number box", [this] { Hit(CELL); }},
          Case{"pudding 2", "drop 9: any x99, block 1 with bubble\ncollect 9 bubble", blowBubble}})
    {
        SCOPED_TRACE(given.piece);
        // The goal of 999 blocks stays out of reach, so collecting the piece doesn't finish the
        // stage while its picture flies. The goal under test comes second.
        Start(BoardAround(given.piece), std::string("collect 999 block 1\n") + given.mission);
        given.collect();
        const auto pictures = AwaitShown(IGResources::FX_BLOCK_COLLECT);
        ASSERT_EQ(pictures.size(), 1u);
        // The picture has to be within one cell's width of CELL; it need not start exactly at its
        // centre.
        EXPECT_LT(Distance(*pictures[0], PlaceOf(CELL)), EConfig::TileObject::WIDTH);
        Settle();
    }
}
}
}
