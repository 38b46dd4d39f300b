/*
 * Follows single blocks of the fixture's default board as they move, change state or kind, and go
 * back to the pool. Motion is driven by hand: the distance for a frame is computed or set, and
 * UpdateTransform then moves the block. No test plays a real turn, so each one has to bring its
 * block into the state it needs.
 */
#include "EngineFixture.h"

#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/view/ETileDrawType.h"

namespace game
{
namespace
{
using TileObjectTest = EngineFixture;

TEST_F(TileObjectTest, FallsFasterUpToTheSpeedLimit)
{
    Build();
    BlockObject& block = *Block(At(3, 3));
    block.ChangeDirectionTo(EDirection::BOTTOM);
    world.Step(1.0 / 60);

    const float start = block.Position().y;
    float last = start;
    std::vector<float> steps;
    for (int frame = 0; frame < 60; ++frame)
    {
        block.UpdateVelocity();
        block.UpdateTransform();
        // The block falls towards smaller y, so the last position minus the new one gives a
        // positive step.
        steps.push_back(last - block.Position().y);
        last = block.Position().y;
    }
    EXPECT_NEAR(steps[0], 5.7878f, 1e-3); // The first frame gains 1.26.
    EXPECT_NEAR(steps[1], 5.25f, 1e-3);
    EXPECT_NEAR(steps[2] - steps[1], 0.7222f, 1e-3);
    // Growing by 0.7222 a frame from 5.25, a step would reach 25 after about 28 frames, so 60 are
    // enough to see it held at the limit.
    EXPECT_NEAR(steps.back(), 25, 1e-3);

    block.ClearVelocity();
    EXPECT_EQ(block.GetMovingCurrentFrameDistance(), 0);
}

TEST_F(TileObjectTest, StandsOnItsTargetOnceItHasPassedIt)
{
    Build();
    const int from = At(5, 5);
    BlockObject& block = *Block(from);
    for (const uint32_t direction :
         {EDirection::TOP, EDirection::BOTTOM, EDirection::LEFT, EDirection::RIGHT, EDirection::TOP_LEFT,
          EDirection::TOP_RIGHT, EDirection::BOTTOM_LEFT, EDirection::BOTTOM_RIGHT})
    {
        SCOPED_TRACE(IGDirectionManager::ToString(direction));
        const platform::Vec2 target = IGData::Coordinate::WorldIndexToPosition(
            IGData::Coordinate::GetWorldIndexByDirection(from, direction));
        // The round before left the block on a neighbouring cell, so it has to go back first.
        block.SetPosition(IGData::Coordinate::WorldIndexToPosition(from));
        block.ChangeDirectionTo(direction);
        block.SetMovingCurrentFrameDistance(60);
        block.UpdateTransform();
        EXPECT_FALSE(block.CheckMoveComplete(target));
        block.SetMovingCurrentFrameDistance(60);
        block.UpdateTransform();
        // One step of 60 stops short of the neighbour, two carry the block past it. The check that
        // succeeds also puts the block on the target, which is why the position can be compared
        // exactly.
        EXPECT_TRUE(block.CheckMoveComplete(target));
        EXPECT_EQ(platform::Vec2(block.Position()), target);
        EXPECT_EQ(block.GetObject().Rotation(), 0);
    }
}

TEST_F(TileObjectTest, NotesWhenItComesToRest)
{
    Build();
    BlockObject& block = *Block(At(3, 3));
    block.ChangeStateTo(ETileObjectState::MOVING);
    // Moves the frame number on. Otherwise the number noted at rest could equal the old one, and
    // the last check would fail.
    world.Step();
    const int before = block.FrameCount;
    block.ChangeStateTo(ETileObjectState::WAIT_FOR_IDLE);
    EXPECT_EQ(block.FrameCount, before);
    EXPECT_EQ(block.PrevState(), ETileObjectState::MOVING);
    block.ChangeStateTo(ETileObjectState::IDLE);
    EXPECT_EQ(block.FrameCount, platform::Time::Frame());
    EXPECT_NE(block.FrameCount, before);
}

TEST_F(TileObjectTest, GetsTheAbilitiesOfItsNewKind)
{
    Build();
    BlockObject& block = *Block(At(3, 3));
    block.ChangeTypeTo(EBlockObjectType::SPECIAL, EBlockObjectTypeValue::Special::SPECIAL_22,
                       ETileDrawType::CREATED);
    EXPECT_TRUE(block.MainComponent().Has(TileObjectComponentData::PROJECTILE));
    EXPECT_FALSE(block.MainComponent().Has(TileObjectComponentData::MATCHABLE));
    EXPECT_EQ(ClipOf(&block), "FX1_FlyCross_main_create");
}

TEST_F(TileObjectTest, ComesBackFromThePoolAsNew)
{
    Build();
    Board& board = *engine.SharedBoard();
    const int cell = At(3, 3);
    BlockObject* old = Block(cell);
    // Both values differ from the fresh ones, -1 and 0, so the checks below can tell a reset from
    // a leftover.
    old->ExtraId = 7;
    old->SetMovingCurrentFrameDistance(3);
    board.ClearTileObject(BlockObject::LAYER, cell);
    EXPECT_EQ(Block(cell), nullptr);
    // The pointer can still be used, because clearing hands the object back to the pool and does
    // not delete it.
    EXPECT_FALSE(old->IsActive());
    board.ClearTileObject(BlockObject::LAYER, cell); // Nothing is there any more.

    auto& block = engine.CreateTileObject<BlockObject>(IGResources::BLOCK, cell, EBlockObjectType::NORMAL, 2);
    EXPECT_EQ(&block, old);
    EXPECT_EQ(block.ExtraId, -1);
    EXPECT_EQ(block.GetMovingCurrentFrameDistance(), 0);
    EXPECT_TRUE(block.IsActive());
}

TEST_F(TileObjectTest, StaysOnItsLayer)
{
    Build();
    Board& board = *engine.SharedBoard();
    const int cell = At(3, 3);
    // The layer does hold a block at this cell; null comes back because the type asked for does
    // not fit.
    EXPECT_EQ(board.GetTileObject<BoardObject>(ETileObjectAttr::BLOCK, cell), nullptr);
    EXPECT_EQ(board.GetTileObject<BlockObject>(ETileObjectAttr::BLOCK, cell), Block(cell));
    board.SetTileObject(ETileObjectAttr::CHARACTER, cell, Block(cell)); // There is no such list.
    EXPECT_EQ(board.GetTileObject(ETileObjectAttr::CHARACTER, cell), nullptr);
    // A negative index is quietly ignored, but one past the last cell throws.
    board.SetTileObject(ETileObjectAttr::BLOCK, -1, Block(cell));
    EXPECT_THROW(board.SetTileObject(ETileObjectAttr::BLOCK, board.TileCount(), nullptr), std::out_of_range);
    EXPECT_FALSE(board.IsUsableTile(board.TileCount()));
}
}
}
