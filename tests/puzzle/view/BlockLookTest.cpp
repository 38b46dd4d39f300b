/*
 * Checks what a block looks like in play: which clip answers a draw code, what it rests in, and
 * how its parts are ordered, faded, squashed and turned. A test starts a board with one block of
 * interest in the middle cell, sends a code through the look or an event through the rules, runs
 * frames, and reads clip names, sprites or transforms. The block, its look and the component for
 * its type are looked up again at each call of the helpers, because a start or a change of type
 * replaces them.
 */
#include "framework/ui/effects/Effector.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/motion/Animator.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/ESortingOrder.h"
#include "puzzle/view/looks/blocks/BlockHoneyTypeAnimation.h"
#include "tests/puzzle/view/ViewFixture.h"

namespace game
{
namespace
{
using Code = ETileDrawType;

class BlockLookTest : public ViewFixture
{
protected:
    // BoardAround puts the block it is given into this cell.
    static constexpr int CELL = At(5, 5);

    TileDisplayObject& Look() const { return Block(CELL)->Look(); }
    // The component goes with the block's present type, so a reference to it should not be kept
    // across ChangeTypeTo.
    IGBaseAnimationObject& TypeLook() const { return *Look().GetRendererComponent(Look().TypeResources()); }
    std::string Clip() const { return std::string(Look().GetTypeAnimatorClipName()); }
    std::string SpriteOf(std::string_view part) const
    {
        return TypeLook().Effector().GetRendererSprite(part)->GetSprite().Name();
    }
    // Clip lengths are in seconds at 60 frames each. A clip of 0.5 seconds takes 30 + 2 frames,
    // the 2 making up for the rounding down and for the step into the next clip.
    void FinishClip() { Frames(static_cast<int>(Look().TypeTimes().length * 60) + 2); }
};

TEST_F(BlockLookTest, AnswersADrawCodeWithAClipAndComesToRest)
{
    // A row holds the block, the code with its data, the clip that has to start, and the clip that
    // runs once the first has ended. Where both names are equal, no other clip may follow. The
    // data chooses between variants: with true, the hint to the right rests in idle2 instead of
    // idle.
    const struct
    {
        const char* block;
        uint8_t code;
        DrawData data;
        const char* first;
        const char* then;
    } cases[] = {
        {"block 5", Code::HINT_LEFT, {}, "FX1_NormalBlock_hint_left", "FX1_NormalBlock_idle"},
        {"block 5", Code::HINT_RIGHT, {true}, "FX1_NormalBlock_hint_right", "FX1_NormalBlock_idle2"},
        {"block 5",
         Code::TENSION_TOP_LEFT,
         {true},
         "FX1_NormalBlock_tension_left_top",
         "FX1_NormalBlock_idle"},
        {"block 5 with note", Code::TOUCH, {}, "FX1_NormalBlock_touch", "FX1_NormalBlock_music"},
        {"block 5 with note",
         Code::COMPLETE_TO_UPDATE_TRANSFORM,
         {},
         "FX1_NormalBlock_idle",
         "FX1_NormalBlock_idle"},
        {"can", Code::SHAKE, {}, "OB_can_shake", "OB_can_idle"},
        {"goto goal", Code::COMPLETE_TO_UPDATE_TRANSFORM, {}, "OB_flower_bounce", "OB_flower_idle"},
        {"pudding 2", Code::TOUCH, {}, "OB_pudding_touch2", "OB_pudding_idle2"},
        {"special 1", Code::REMOVE, {2}, "FX1_FlyCross_main_remove2", "FX1_FlyCross_main_remove2"},
        {"special 2", Code::HINT_CENTER, {}, "FX1_Cross_hint", "FX1_Cross_idle"},
        {"special 3", Code::REMOVE, {true}, "FX1_Round_main_create_combine", "FX1_Round_main_create_combine"},
        {"special 4", Code::THROUGH_WARP, {}, "FX1_Random_idle_hide", "FX1_Random_idle_hide"},
        {"special 5", Code::THROUGH_WARP, {}, "FX1_BigExplosion_idle", "FX1_BigExplosion_idle"},
    };
    for (const auto& [block, code, data, first, then] : cases)
    {
        SCOPED_TRACE(first);
        Start(BoardAround(block));
        Look().Draw(code, data);
        EXPECT_EQ(Clip(), first);
        FinishClip();
        // The animator itself is asked here, and not the look, so that the clip which really runs
        // is compared.
        EXPECT_EQ(TypeLook().Effector().AnimatorAnimationName(), then);
    }
}

TEST_F(BlockLookTest, WhatABlockCarriesLeansWithIt)
{
    Start(BoardAround("block 5 with bubble"));
    Look().Draw(Code::TENSION_BOTTOM_RIGHT);
    // The code names the bottom first and the clip names the right first; the look has to
    // translate the order.
    EXPECT_EQ(Look().GetSubTypeAnimatorClipName(), "OB_washer_bubble_tension_right_bottom");
}

TEST_F(BlockLookTest, WhatABlockCarriesLiesAboveItAlsoAfterAShuffle)
{
    // Collects the sorting orders of the renderers below a root.
    const auto orders = [](const platform::Object& root)
    {
        std::vector<int> orders;
        for (const auto* renderer : root.GetAllInChildren<platform::Renderer>(true))
            orders.push_back(renderer->Order());
        return orders;
    };
    Start(BoardAround("block 5 with note"));
    EngineExtension::CreateEntityData(RequestShuffle{});
    Settle();
    // The lowest part of what is carried must be above the highest part of the block. Both roots
    // need at least one renderer, since min and max of an empty range are undefined.
    EXPECT_GT(std::ranges::min(orders(Look().SubTypeRoot())), std::ranges::max(orders(Look().TypeRoot())));
}

TEST_F(BlockLookTest, AnAnimalKeepsNoPartOfTheOneBefore)
{
    Start(BoardAround("block 1"));
    // The left ear of this animal is drawn with the picture of the right one.
    EXPECT_EQ(SpriteOf("ear_L"), "block_01_ear_R");
    Block(CELL)->ChangeTypeTo(EBlockObjectType::NORMAL, 5, Code::SET_RENDERER);
    EXPECT_EQ(SpriteOf("body"), "block_05_body");
    // The new animal has no picture for this part. The part has to be emptied, or the ear of block
    // 1 would stay on block 5.
    EXPECT_EQ(SpriteOf("ear_L"), "");
}

TEST_F(BlockLookTest, AnimalsThatComeInTheLastTenSecondsAreAfraid)
{
    // The span runs from 1 to 10 with both ends included; 0 lies outside it just as 11 does.
    for (const auto& [seconds, isAfraid] : {std::pair{0, false}, {1, true}, {10, true}, {11, false}})
    {
        Start(BoardAround("block 5"));
        IGData::Result::RoyalLeftTime = seconds;
        Look().Draw(Code::SPAWNED);
        Look().Draw(Code::IDLE);
        EXPECT_EQ(Clip() == "FX1_NormalBlock_idle2", isAfraid) << seconds;
    }
}

TEST_F(BlockLookTest, ANewBlockFadesInOverItsFirstCell)
{
    Start(BoardAround());
    const BlockObject* removed = Block(At(5, 1));
    Hit(At(5, 1));
    std::vector<float> alphas;
    // The frame runs in the loop's increment, so the first sample is taken before time passes. The
    // removed block may still be in the cell for a while and must not be counted.
    for (int frame = 0; frame < 60; ++frame, game.Frame())
    {
        if (BlockObject* block = Block(At(5, 1)); block && block != removed)
            alphas.push_back(
                block->Look().GetRendererComponent(IGResources::BLOCK_TYPE_NORMAL)->Effector().GetAlpha());
    }
    ASSERT_FALSE(alphas.empty());
    EXPECT_LT(alphas.front(), 0.9f);
    // Equal neighbours count as sorted, so the value may stand still but may not fall.
    EXPECT_TRUE(std::ranges::is_sorted(alphas));
    EXPECT_EQ(alphas.back(), 1);
}

TEST_F(BlockLookTest, ALandingSquashesOrRocksTheBlockWithWhatItCarries)
{
    // A landing straight down lowers and widens the block. A diagonal one leaves its width alone
    // and tilts it by 5 degrees, with the sign depending on the side.
    const struct
    {
        uint32_t direction;
        float y, width, rotation;
    } cases[] = {{EDirection::BOTTOM, -5, 1.03f, 0},
                 {EDirection::BOTTOM_RIGHT, -0.1f, 1, -5},
                 {EDirection::BOTTOM_LEFT, -0.1f, 1, 5}};
    Start(BoardAround("block 5 with note"));
    for (const auto& [direction, y, width, rotation] : cases)
    {
        Block(CELL)->ChangeDirectionTo(direction);
        Look().Draw(Code::COMPLETE_TO_UPDATE_TRANSFORM);
        Frames(5); // A tenth of the bounce.
        // What is carried has a root of its own, which must make the same movement or it would
        // come loose from the block.
        for (const platform::Object* root : {&Look().TypeRoot(), &Look().SubTypeRoot()})
        {
            EXPECT_NEAR(root->Position().y, y, 0.1f);
            EXPECT_NEAR(root->Scale().x, width, 0.002f);
            EXPECT_NEAR(root->Rotation(), rotation, 0.1f);
        }
        // This code breaks off the bounce. A frame later the root is back at rest, so the next
        // direction starts from a straight block.
        Look().Draw(Code::CHANGED_TO_UPDATE_TRANSFORM);
        Frames(1);
        EXPECT_EQ(Look().TypeRoot().Position(), platform::Vec3());
        EXPECT_EQ(Look().TypeRoot().Rotation(), 0);
    }
}

TEST_F(BlockLookTest, ALookThatLeavesInItsBounceDoesNotLeaveTheBlockAskew)
{
    Start(BoardAround("block 5"));
    Look().Draw(Code::COMPLETE_TO_UPDATE_TRANSFORM);
    Frames(5);
    // The root stays while the look below it is exchanged. No frame passes before the checks, so
    // the change itself has to undo the squash.
    Block(CELL)->ChangeTypeTo(EBlockObjectType::SPECIAL, 2, Code::IDLE);
    EXPECT_EQ(Look().TypeRoot().Position(), platform::Vec3());
    EXPECT_EQ(Look().TypeRoot().Scale(), platform::Vec2(1, 1));
}

TEST_F(BlockLookTest, NewSpecialBlocksButThe5TLStandAboveTheirNeighboursUntilTheyRest)
{
    for (int kind = 1; kind <= 5; ++kind)
    {
        Start(BoardAround("special " + std::to_string(kind)));
        const platform::SpriteRenderer& part = *TypeLook().Effector().AllSpRenderers().front();
        Look().Draw(Code::CREATED);
        // Kind 3 is the exception: it stays in the order of ordinary blocks from the start. The
        // others come down to that order when their first clip has ended.
        EXPECT_EQ(part.Order(), kind == 3 ? ESortingOrder::OB_BLOCK_1 : ESortingOrder::OB_SPECIAL_BLOCK)
            << kind;
        FinishClip();
        EXPECT_EQ(part.Order(), ESortingOrder::OB_BLOCK_1);
        EXPECT_THAT(Clip(), testing::EndsWith("_idle"));
    }
}

TEST_F(BlockLookTest, HoneyStepsDownToItsNextLayer)
{
    Start(BoardAround("pudding 2"));
    // This look is tested on an object of its own; the pudding on the board only supplies the
    // value 2. So layer 2 is removed, and the look then rests at layer 1.
    platform::Object& object = platform::Object::Create("Honey");
    object.Add<platform::Animator>();
    auto& honey = object.Add<BlockHoneyTypeAnimation>();
    honey.Draw(Code::REMOVE, *Block(CELL), {});
    EXPECT_EQ(honey.Effector().AnimatorAnimationName(), "OB_block_honey1_remove2_2");
    Frames(1);
    EXPECT_EQ(honey.Effector().AnimatorAnimationName(), "OB_block_honey1_idle1_2");
}

TEST_F(BlockLookTest, APuddingThatIsHitInItsFallLandsInShape)
{
    Start(BoardAround("pudding 2"));
    const BlockObject* pudding = Block(CELL);
    // Follows the block itself and not the cell, since the pudding moves down in this test.
    const auto height = [pudding] { return pudding->Look().TypeRoot().Scale().y; };
    Hit(At(5, 6)); // It falls as that block goes.
    // Waits for the first change of height, but for no more than 60 frames, so that a pudding that
    // fails to fall ends the test at the assertion below.
    for (int frame = 0; frame < 60 && height() == 1; ++frame)
        Frames(1);
    Frames(4);
    ASSERT_GT(height(), 1);
    // The pudding has left its first cell, so the hit goes to where it is now.
    Hit(pudding->Index());
    Settle();
    Frames(60);
    // The height has to be exactly 1: a stretch left over from the broken fall would stay visible.
    EXPECT_EQ(height(), 1);
}

TEST_F(BlockLookTest, APuddingThatBurstsWhileItWobblesStaysBurst)
{
    Start(BoardAround("pudding 1"));
    Look().Draw(Code::TOUCH);
    // Stops two frames before the wobble ends. The five frames after REMOVE then pass that end,
    // where a leftover step back to the idle clip would replace the burst.
    Frames(static_cast<int>(Look().GetTypeCurrentSpineLength() * 60) - 2);
    Look().Draw(Code::REMOVE);
    Frames(5);
    EXPECT_EQ(Clip(), "OB_pudding_remove1");
}
}
}
