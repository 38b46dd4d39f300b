/*
 * Plays short games on an island of obstacles and checks the clips, sprites and parts that its
 * cells then show. Each test builds a board with StartWith, changes a cell by a hit or by a direct
 * call of Draw, lets frames pass, and reads the look back by name. A hit runs through the rules of
 * the game, while Draw reaches the look alone, so touches can be tried without a move. Settling
 * waits for the board and not for every animation, which is why several checks let 60 more frames
 * go by.
 */
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/view/looks/collecting/ObstacleColorBoxTypeAnimation.h"
#include "tests/puzzle/view/ObstacleFixture.h"

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

class ObstacleLooksTest : public ObstacleFixture
{
protected:
    // The names of the parts that are switched on.
    static std::vector<std::string> Shown(const TileObject* object, std::string_view prefix)
    {
        // With an empty prefix every name matches, so the list then holds all the visible sprites
        // of the object.
        std::vector<std::string> names;
        for (const auto* renderer : object->Look().TypeRoot().GetAllInChildren<platform::SpriteRenderer>())
        {
            if (renderer->GetObject().Name().starts_with(prefix))
                names.push_back(renderer->GetObject().Name());
        }
        return names;
    }
};

TEST_F(ObstacleLooksTest, ALevelledObstacleIdlesOneLevelLowerAfterEachHit)
{
    // The level is the last digit of the clip name: "box 3" begins as OB_box_idle3 and must be at
    // OB_box_idle2 and OB_box_idle1 after one and two hits.
    const std::pair<const char*, const char*> kinds[] = {
        {"box 3", "OB_box_idle"},
        {"temp 3", "OB_box_idle"},
        {"fire cracker 3", "OB_firecracker_idle"},
        {"jail 3, block 5", "OB_prison_idle"},
        {"rocket box 3", "OB_obstacle_rocketbox1_idle"},
    };
    for (const auto& [kind, idle] : kinds)
    {
        StartWith({"x"}, std::string("x = ") + kind);
        // Before the first hit the beginning of the name is enough, so a clip with something after
        // the digit passes too. After a hit the whole name must fit.
        EXPECT_THAT(ClipOf(Obstacle(FIRST)), testing::StartsWith(idle + std::string("3"))) << kind;
        for (const char* level : {"2", "1"})
        {
            // There are two hits for three levels, so the obstacle still stands at level 1 when it
            // is read for the last time.
            HitAndSettle(FIRST);
            Frames(60);
            EXPECT_EQ(ClipOf(Obstacle(FIRST)), idle + std::string(level)) << kind;
        }
    }
}

TEST_F(ObstacleLooksTest, SpritesTellTheLevelOrTheKind)
{
    struct Case
    {
        const char* kind;
        const char* renderer;
        const char* sprite;
        const char* afterAHit;
    };
    // A stone cat carries its level in the sprite, so 03 turns to 02. A prison carries one less:
    // level 3 shows prison2, and a hit leaves prison1. The sprites of the key and the key box tell
    // their kind, so the hit must not change them.
    const Case cases[] = {
        {"temp 3", "body", "OB_stone_cat_03", "OB_stone_cat_02"},
        {"prison 3, block 5", "body3", "obstacle_prison1_prison2", "obstacle_prison1_prison1"},
        {"prison 2, block 5", "body3", "obstacle_prison1_prison1", ""},
        {"key 2", "key1", "obstacle_key2", "obstacle_key2"},
        {"key box 3", "box2", "obstacle_keybox3_2", "obstacle_keybox3_2"},
    };
    for (const Case& each : cases)
    {
        StartWith({"x"}, std::string("x = ") + each.kind);
        EXPECT_EQ(SpriteOf(Obstacle(FIRST), each.renderer), each.sprite);
        HitAndSettle(FIRST);
        EXPECT_EQ(SpriteOf(Obstacle(FIRST), each.renderer), each.afterAHit) << each.kind;
    }
}

TEST_F(ObstacleLooksTest, CandlesBurnOnOneTableAndOnlyLitOnesFeelATouch)
{
    // Both ends of the table share one drawing. The left candle has its neighbour on the right and
    // mirrors the drawing with a scale of -1; the right one shows it as it is.
    StartWith({"c c"}, "c = candle");
    EXPECT_EQ(SpriteOf(Obstacle(FIRST), "table"), "CandleTable_1");
    EXPECT_EQ(PartOf(Obstacle(FIRST), "table").Scale().x, -1);
    EXPECT_EQ(PartOf(Obstacle(FIRST + 1), "table").Scale().x, 1);
    EXPECT_EQ(ClipOf(Obstacle(FIRST)), "OB_candle_idle2");

    // The hit changes the first candle alone. Both are then touched: the one that was hit stays in
    // its idle clip, the other plays the touch.
    HitAndSettle(FIRST);
    for (const int cell : {FIRST, FIRST + 1})
        Obstacle(cell)->Look().Draw(ETileDrawType::TOUCH);
    EXPECT_EQ(ClipOf(Obstacle(FIRST)), "OB_candle_idle1");
    EXPECT_EQ(ClipOf(Obstacle(FIRST + 1)), "OB_candle_touch");
}

TEST_F(ObstacleLooksTest, ANumberBoxLightsUpInItsTurnAndStaysLitUnderQuickTouches)
{
    StartWith({"m . n"}, "m = number box 1\n  n = number box 2");
    const TileObject* second = Obstacle(FIRST + 2);
    EXPECT_EQ(ClipOf(second), "OB_numberBox_off");
    // The first box is two cells away, so the second changes because its turn has come and not
    // because it was hit itself.
    HitAndSettle(FIRST);
    Frames(30);
    EXPECT_TRUE(ETileObjectState::IsIdle(second->State()));

    // The second touch comes two frames after the first and so cuts into its animation. After that
    // the box must still find its way back to the lit clip.
    second->Look().Draw(ETileDrawType::TOUCH);
    Frames(2);
    second->Look().Draw(ETileDrawType::TOUCH);
    Frames(60);
    EXPECT_EQ(ClipOf(second), "OB_numberBox_on");
}

TEST_F(ObstacleLooksTest, AColourBoxClosesItsSlotsWhereTheRulesReadThem)
{
    StartWith({"d d", "d d"}, "d = colour box 3 5 3");
    TileDisplayObject& look = Obstacle(FIRST)->Look();
    // The look hands out its renderer by resource, and the cast gives access to the slots, which
    // the general class does not offer here.
    auto& box =
        *look.GetRendererComponent<ObstacleColorBoxTypeAnimation>(IGResources::OBSTACLE_TYPE_COLOR_BOX);
    const RemoveInfo byThree{.DstTypeValue = 3};
    const RemoveInfo byFour{.DstTypeValue = 4};

    // No slot holds 4, so the box has no place to offer for a donut.
    look.Draw(ETileDrawType::REMOVE, {&byFour});
    EXPECT_FALSE(box.GetDonutPosition());
    // Two slots hold 3, but one hit closes just the first: 3 5 3 becomes 0 5 3, and two hit points
    // are left. It is the drawing that writes this into the sub data, so the numbers are right
    // before the picture is.
    look.Draw(ETileDrawType::REMOVE, {&byThree});
    EXPECT_THAT(look.SubData()->ColorDamageData.ColorValueArr, ElementsAre(0, 5, 3));
    EXPECT_EQ(box.GetCurrentHp(), 2);
    EXPECT_THAT(Shown(Obstacle(FIRST), "color"), testing::SizeIs(3)) << "until the donut has set off";
    // This second drawing brings the picture in line with the data: the first slot is 0, so color1
    // goes and the other two stay.
    look.Draw(ETileDrawType::SET_RENDERER);
    EXPECT_THAT(Shown(Obstacle(FIRST), "color"), testing::UnorderedElementsAre("color2", "color3"));
}

TEST_F(ObstacleLooksTest, OnlyTheParentCellOfALargeObstacleAnswers)
{
    // Each kind covers two by two cells. The upper left one is the parent and carries the whole
    // picture; its right neighbour gets the same touch but must have no visible sprite at all.
    for (const char* kind : {"fruit basket", "colour box 1 2", "washing machine", "fish bowl"})
    {
        StartWith({"x x", "x x"}, std::string("x = ") + kind);
        for (const int cell : {FIRST, FIRST + 1})
            Obstacle(cell)->Look().Draw(ETileDrawType::TOUCH);
        EXPECT_THAT(ClipOf(Obstacle(FIRST)), testing::HasSubstr("touch")) << kind;
        EXPECT_THAT(Shown(Obstacle(FIRST + 1), ""), IsEmpty()) << kind;
    }
}

TEST_F(ObstacleLooksTest, FishDiveAndComeUpAgain)
{
    StartWith({"f f", "f f"}, "f = fish bowl");
    TileObject* bowl = Obstacle(FIRST);
    // Takes the same two steps for either value: first the state, then the new value with its
    // drawing. The bowl has to come back to idle by itself within 60 frames.
    const auto change = [&](uint8_t value)
    {
        bowl->ChangeStateTo(ETileObjectState::IGNORE_CHANGE_STATUS);
        bowl->ChangeTypeTo(bowl->Type(), value, ETileDrawType::CHANGED_TO_STAUS);
        Frames(60);
        EXPECT_TRUE(ETileObjectState::IsIdle(bowl->State()));
    };
    // Asking is not free of effects: it draws a touch first and then looks whether the clip for it
    // has begun.
    const auto answersATouch = [&]
    {
        bowl->Look().Draw(ETileDrawType::TOUCH);
        return ClipOf(bowl) == "OB_fishbowl_exist_touch";
    };
    // After the hit the bowl ignores touches. Value 0 hides all fish, and value 1 brings four of
    // them back and lets the bowl answer again.
    HitAndSettle(FIRST);
    EXPECT_FALSE(answersATouch());
    change(0);
    EXPECT_THAT(Shown(bowl, "fish_"), IsEmpty());
    change(1);
    EXPECT_THAT(Shown(bowl, "fish_"), testing::SizeIs(4));
    EXPECT_TRUE(answersATouch());
}

TEST_F(ObstacleLooksTest, OnlyASpawnerThatDropsSomethingOfItsOwnIsSeen)
{
    StartWith({"5 . 6"}, "x = box", "drop 5: can");
    // Cells count from 1, so row 0 lies just above the board. The 5 stands in column 5 and the 6
    // in column 7; the stage names a drop for the first alone.
    const TileObject* spawner = Obstacle(At(5, 0));
    EXPECT_EQ(SpriteOf(spawner, "block"), "mission_1_5_1");
    EXPECT_TRUE(PartOf(spawner, "block").IsActive());
    EXPECT_THAT(Shown(Obstacle(At(7, 0)), ""), IsEmpty());
}

TEST_F(ObstacleLooksTest, AGhostIsSeenFloatingInItsCell)
{
    StartWith({"g"}, "g = ghost");
    // A ghost lies in the layer of the blocks, so it is fetched with Block and not with Obstacle.
    EXPECT_THAT(Shown(Block(FIRST), ""), ElementsAre("body"));
    EXPECT_EQ(ClipOf(Block(FIRST)), "OB_block_ghost_idle");
}

TEST_F(ObstacleLooksTest, PaintGrowsTowardsANewNeighbourAndFillsTheCornerBetweenFour)
{
    // Three cells of a square are painted and the lower right one is not. The upper left cell
    // therefore rounds off its lower right corner with an edge.
    StartWith({"P P", "P p"}, "P = painted, block 5\n  p = paint, block 6");
    const TileObject* corner = Floor(FIRST);
    const TileObject* below = Floor(At(5, 2));
    EXPECT_THAT(Shown(corner, "edge"), ElementsAre("edge_bottom_right"));
    EXPECT_EQ(SpriteOf(Floor(At(6, 2)), "body1"), "");

    // The hit is aimed at the layer of the floor, so it is the paint that takes it.
    Hit(At(6, 2), BoardObject::LAYER);
    Settle();
    EXPECT_THAT(Shown(corner, "edge"), IsEmpty());
    EXPECT_THAT(Shown(corner, "fill"), ElementsAre("fill_bottom_right"));
    // The board already rests, but the new connection to the right is still on its way. It appears
    // within the next 60 frames and must end at full size.
    EXPECT_THAT(Shown(below, "connection"), ElementsAre("connection_top"));
    Frames(60);
    EXPECT_THAT(Shown(below, "connection"),
                testing::UnorderedElementsAre("connection_top", "connection_right"));
    EXPECT_EQ(PartOf(below, "connection_right").Scale(), (platform::Vec2{1, 1}));
}

TEST_F(ObstacleLooksTest, PaintThatWasGrowingComesBackCleanInTheNextGame)
{
    StartWith({"P p"}, "P = painted, block 5\n  p = paint, block 6");
    // No extra frames follow this hit, so the game ends while the paint is still growing.
    Hit(FIRST + 1, BoardObject::LAYER);
    Settle();
    // In the new board no two paints share a side, so any connection that is seen would be left
    // over from the game before.
    StartWith({"p . p . p", ". p . p"}, "p = paint, block 5");
    Frames(60);
    for (const auto* ground : game.Board().GetTileObjectsListInLayer<BoardObject>(BoardObject::LAYER))
    {
        EXPECT_THAT(Shown(ground, "connection"), IsEmpty());
        EXPECT_THAT(Shown(ground, "0"), IsEmpty());
    }
}
}
}
