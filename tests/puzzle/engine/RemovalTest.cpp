/*
 * Checks the core of the removal controller: which object of a cell is taken, when, and what state
 * the cell is left in. Tests post requests or set up object states and reservations by hand, run
 * the fixture's frames, and then look at hits, records and the busy flags of the board. Many of
 * them look after a single frame, while the objects are still being destroyed, because the
 * decision falls there and the board is changed later. Index buffers travel with the requests by
 * number, so several tests also check that all of them have been returned.
 */
#include "RemovalFixture.h"

#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/view/ETileDrawType.h"

namespace game
{
namespace
{
using Special = EBlockObjectTypeValue::Special;
using RemovalTest = RemovalFixture;
constexpr int BLOCK = ETileObjectAttr::BLOCK;
constexpr int OBSTACLE = ETileObjectAttr::OBSTACLE;

TEST_F(RemovalTest, AMatchedBlockLeavesTheBoardAndItsCellIsFree)
{
    Build();
    // The pointer is kept because the board forgets the block, while the object itself lives on in
    // its pool and can still be asked whether it is active.
    BlockObject* block = Block(At(3, 3));
    Match({At(3, 3), At(4, 3), At(5, 3)});
    EXPECT_EQ(TakeHits(), (std::vector<Place>{{At(3, 3), BLOCK}, {At(4, 3), BLOCK}, {At(5, 3), BLOCK}}));
    // After one frame the block is on its way out but still there, and its cell is reserved so
    // that nothing else can claim it.
    EXPECT_TRUE(ETileObjectState::IsDestroyingState(block->State(), ETileObjectState::DESTROYING));
    EXPECT_TRUE(TheBoard().IsBusyTile(At(3, 3)));

    Settle();
    EXPECT_EQ(Block(At(3, 3)), nullptr);
    EXPECT_FALSE(TheBoard().IsBusyTile(At(3, 3)));
    EXPECT_FALSE(block->IsActive()) << "it is back in its pool";
    EXPECT_EQ(indexBuffer.UsedCount(), 0);
    // Three in a row, with the default pattern, get no outline.
    EXPECT_TRUE(Take<RequestMatchEdgeEffect>().empty());
}

// An outline follows the sides that have no neighbour in the match. The left end lacks three and
// an inner cell two, which face each other; that is what Opposite tells.
TEST_F(RemovalTest, ALargeMatchIsOutlined)
{
    Build();
    Match({At(3, 3), At(4, 3), At(5, 3), At(6, 3)}, 401);
    const auto edges = Take<RequestMatchEdgeEffect>();
    ASSERT_EQ(edges.size(), 4u);
    EXPECT_EQ(edges[0].Directions,
              (std::vector<uint32_t>{EDirection::TOP, EDirection::BOTTOM, EDirection::LEFT}));
    EXPECT_FALSE(edges[0].Opposite);
    EXPECT_EQ(edges[1].Directions, (std::vector<uint32_t>{EDirection::TOP, EDirection::BOTTOM}));
    EXPECT_TRUE(edges[1].Opposite);
}

// One hit takes one object from a cell. An obstacle that can be hit goes first and the block
// survives; one that can't be hit, like the key, lets the hit through to the block.
TEST_F(RemovalTest, TakesTheObstacleBeforeTheBlockThatItShields)
{
    Build(
        [](ViewData& view)
        {
            SetObstacle(view, At(3, 3), EObstacleObjectType::JAIL, 2);
            SetObstacle(view, At(5, 3), EObstacleObjectType::KEY); // It can't be hit.
            SetObstacle(view, At(7, 3), EObstacleObjectType::JAIL);
        });
    // A jail that is already being destroyed neither takes a second hit nor lets it through, so
    // (7, 3) yields nothing.
    Obstacle(At(7, 3))->ChangeStateTo(ETileObjectState::DESTROYING);
    Remove({At(3, 3), At(5, 3), At(7, 3), At(0, 5)});
    EXPECT_EQ(TakeHits(), (std::vector<Place>{{At(3, 3), OBSTACLE}, {At(5, 3), BLOCK}}));
    Settle();
    ASSERT_NE(Obstacle(At(3, 3)), nullptr);
    EXPECT_EQ(Obstacle(At(3, 3))->TypeValue(), 1) << "one layer is off";
    EXPECT_NE(Block(At(3, 3)), nullptr);
}

// A range spreads from its centre, one ring per 0.025 s. The centre goes at once, its two
// neighbours with the second ring, and the outer two would follow after 0.05 s.
TEST_F(RemovalTest, GoesOverTheBoardRingByRing)
{
    Build();
    const std::vector<int> row = {At(2, 5), At(3, 5), At(4, 5), At(5, 5), At(6, 5)};
    Remove(row, {.CenterIndex = At(4, 5), .SequenceRemove = true, .SequenceType = 0.025f});
    EXPECT_EQ(TakeHits(), (std::vector<Place>{{At(4, 5), BLOCK}}));
    Frame(0.006); // 0.0227 s since the first ring
    EXPECT_TRUE(TakeHits().empty());
    // Now 0.0327 s have passed, which is beyond 0.025 but short of the third ring.
    Frame(0.01);
    EXPECT_EQ(TakeHits(), (std::vector<Place>{{At(3, 5), BLOCK}, {At(5, 5), BLOCK}}));

    // Clearing stops the waiting routine. The five frames add 0.083 s, enough for the last ring to
    // show if it were still pending.
    engine.RemoveController()->ClearController();
    for (int frame = 0; frame < 5; ++frame)
        Frame();
    EXPECT_TRUE(TakeHits().empty()) << "the last ring never comes";
    // The buffer with the cells has to come back even though the routine was cut off halfway.
    EXPECT_EQ(indexBuffer.UsedCount(), 0);

    const auto rings = Take<RequestRemoveRangeTileEffect>();
    ASSERT_EQ(rings.size(), 2u);
    EXPECT_EQ(rings[1].Indices, (std::vector<int>{At(3, 5), At(5, 5)}));
}

// Both cells are reserved, but just one block waits to be destroyed. A common removal passes it
// by; the delayed one, sent when a projectile arrives, is meant for it.
TEST_F(RemovalTest, ADelayedHitTakesOnlyWhatIsReserved)
{
    Build();
    const int reserved = At(3, 3);
    const int other = At(5, 3);
    Block(reserved)->ChangeStateTo(ETileObjectState::WAIT_DESTROYING);
    for (const int cell : {reserved, other})
        TheBoard().SetTileAsBusy(cell, true);
    Remove({reserved});
    EXPECT_TRUE(TakeHits().empty()) << "it waits for its projectile";

    // The block that isn't waiting must survive, so its cell gets no hit.
    for (const int cell : {reserved, other})
        EngineExtension::CreateEntityData(RequestSingleRemove{
            .Index = cell, .RemoveInfo = std::make_shared<RemoveInfo>(RemoveInfo{.DelayedRemove = true})});
    Frame();
    EXPECT_EQ(TakeHits(), (std::vector<Place>{{reserved, BLOCK}}));
    // The reservation is lifted even without a hit, otherwise the cell would stay blocked after
    // the projectile has landed.
    EXPECT_FALSE(TheBoard().IsBusyTile(other));
}

// Blocks in a swap are passed over by removals from elsewhere. A removal centred on the swapped
// block itself is the exception and takes it although its cell is reserved.
TEST_F(RemovalTest, SparesBlocksThatAreSwapped)
{
    Build();
    Block(At(3, 3))->ChangeStateTo(ETileObjectState::SWAP_START);
    Block(At(4, 3))->ChangeStateTo(ETileObjectState::SWAP_IDLE);
    TheBoard().SetTileAsBusy(At(4, 3), true);
    Remove({At(3, 3), At(4, 3)}, {.CenterIndex = At(5, 3)});
    EXPECT_TRUE(TakeHits().empty());
    Remove({At(4, 3)}, {.CenterIndex = At(4, 3)});
    EXPECT_EQ(TakeHits(), (std::vector<Place>{{At(4, 3), BLOCK}}));
}

// Swapping two special blocks either merges them into one, which then goes off alone, or sets off
// both. The second and third rows hold the same pair in both orders and show that the result
// doesn't depend on which block stays.
TEST_F(RemovalTest, TwoSpecialBlocksBecomeOne)
{
    struct Case
    {
        uint8_t stays;
        uint8_t other;
        uint8_t result;
        bool bothGoOff;
    };
    const int stays = At(4, 4);
    const int other = At(5, 4);
    for (const Case& pair : {Case{Special::SPECIAL_4L, Special::SPECIAL_5TL, Special::SPECIAL_5TL, false},
                             Case{Special::SPECIAL_22, Special::SPECIAL_5L, Special::SPECIAL_5L, false},
                             Case{Special::SPECIAL_5L, Special::SPECIAL_22, Special::SPECIAL_5L, false},
                             Case{Special::SPECIAL_7T, Special::SPECIAL_5L, Special::SPECIAL_7T, true}})
    {
        SCOPED_TRACE(testing::Message() << int(pair.stays) << " and " << int(pair.other));
        engine.ClearController();
        IGEntityManager::Clear();
        Build(
            [&](ViewData& view)
            {
                SetBlock(view, stays, EBlockObjectType::SPECIAL, pair.stays);
                SetBlock(view, other, EBlockObjectType::SPECIAL, pair.other);
            });
        for (const int cell : {stays, other}) // A swap leaves them like this.
        {
            Block(cell)->ChangeStateTo(ETileObjectState::SWAP_IDLE);
            TheBoard().SetTileAsBusy(cell, true);
        }
        // The block at PrevIndex is the one that remains and takes the resulting type; the one at
        // CurrIndex leaves the board in a merge.
        EngineExtension::CreateEntityData(RequestSpecialBlockCombine{.PrevIndex = stays, .CurrIndex = other});
        // Drops earlier hits, so the count after the frame belongs to this pair.
        TakeHits();
        Frame();
        EXPECT_EQ(Block(stays)->TypeValue(), pair.result);
        // When both go off, the other block is still on the board after one frame, as it has only
        // begun to be destroyed. A merged one is gone at once.
        EXPECT_EQ(Block(other) != nullptr, pair.bothGoOff);
        EXPECT_EQ(TakeHits().size(), pair.bothGoOff ? 2u : 1u);
    }
}

// The new block waits until the old one's effect is triggered, since a cell holds one block at a
// time.
TEST_F(RemovalTest, CreatesASpecialBlockWhereTheMatchedOneLeft)
{
    Build();
    const int cell = At(4, 4);
    // State and reservation are set as a match would leave them.
    Block(cell)->ChangeStateTo(ETileObjectState::DESTROYING);
    TheBoard().SetTileAsBusy(cell, true);
    EngineExtension::CreateEntityData(
        RequestCreateSpecialBlock{.Index = cell, .TypeValue = Special::SPECIAL_22});
    // CreateBlock links this trigger to the request above for the same cell. Both are posted
    // before the frame, so one frame does the exchange.
    EngineExtension::CreateEntityData(TriggerRemoveEffect{.TargetObject = Block(cell), .CreateBlock = true});
    Frame();
    ASSERT_NE(Block(cell), nullptr);
    EXPECT_EQ(Block(cell)->Type(), EBlockObjectType::SPECIAL);
    EXPECT_EQ(Block(cell)->TypeValue(), Special::SPECIAL_22);
    EXPECT_EQ(ClipOf(Block(cell)), "FX1_FlyCross_main_create");
    // The new block must be free to move and match, so the old reservation ends with the exchange.
    EXPECT_FALSE(TheBoard().IsBusyTile(cell));
}

// The change itself is left to the view: the rules reserve the free cell and ask for the effect.
// The block that is being destroyed is skipped.
TEST_F(RemovalTest, AsksForAChangeOfEveryBlockThatIsFree)
{
    Build();
    Block(At(3, 3))->ChangeStateTo(ETileObjectState::DESTROYING);
    auto info = std::make_shared<ChangeInfo>();
    info->ChangeType = EBlockObjectType::SPECIAL;
    info->UseSkill = true;
    const std::vector<int> cells = {At(3, 3), At(4, 3)};
    EngineExtension::CreateEntityData(
        RequestChangeType{.IndexBufferId = indexBuffer.Create(cells).UID(), .ChangeInfo = info});
    Frame();
    const auto changes = Take<RequestChangeEffect>();
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_EQ(changes[0].Index, At(4, 3));
    EXPECT_TRUE(TheBoard().IsBusyTile(At(4, 3)));
    // UseSkill is set, and the skill's finishing record carries the value of the block at (4, 3)
    // along with the new type.
    const auto finished = Take<FinishedSkillEffect>();
    ASSERT_EQ(finished.size(), 1u);
    EXPECT_EQ(finished[0].SelectTypeValue, Block(At(4, 3))->TypeValue());
    EXPECT_EQ(finished[0].ChangeType, EBlockObjectType::SPECIAL);
    EXPECT_EQ(indexBuffer.UsedCount(), 0);
}

TEST_F(RemovalTest, AProjectileFreesItsCellForOthers)
{
    Build();
    // A reference to the controller's own list, so the test can fill it directly and see the
    // change afterwards.
    auto& used = engine.RemoveController()->ProjectileUsedList();
    used = {At(3, 3), At(4, 3)};
    // Neither a negative index nor a cell that isn't listed may disturb the list; the third one is
    // taken out.
    for (const int cell : {-1, At(9, 9), At(3, 3)})
        EngineExtension::CreateEntityData(RemoveProjectileUsedList{.Index = cell});
    Frame();
    EXPECT_EQ(used, std::vector{At(4, 3)});
}
}
}
