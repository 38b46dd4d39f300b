/*
 * Sets off special blocks, alone or in pairs, and follows the records and pieces they bring forth
 * until the board is at rest. StartWith puts one or two blocks on row 5, and Fire, Combine or a
 * swap sets them off. The waiting helpers of StoryFixture then step the game to the frame under
 * test, so the order in which they are called decides what can still be seen. Many tests end with
 * ExpectAllBack, which finds targets that stay reserved and pieces that did not return to their
 * pool.
 */
#include "platform/draw/Camera.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/model/records/Swap.h"
#include "tests/puzzle/effects/StoryFixture.h"
#include "tests/puzzle/view/VersusGame.h"

#include <cmath>
#include <numbers>
#include <set>

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using Special = EBlockObjectTypeValue::Special;

class SpecialBlockTest : public StoryFixture
{
protected:
    static constexpr int CELL = At(5, 5);

    // A partner of 0 is a normal block.
    void StartWith(int kind, int partner = 0, int x = 5)
    {
        const std::string other = partner ? "special " + std::to_string(partner) : "block 5";
        // StartWith(4, 2) gives "a = special 4" on At(5, 5) and "b = special 2" on At(6, 5).
        Start(PlainBoardWith({{x, 5, 'a'}, {x + 1, 5, 'b'}}) +
              platform::Format("key\n  a = special {0}\n  b = {1}\n", kind, other));
    }
    // Posts the request for a combination directly, without a swap. The column has to be the one
    // given to StartWith, whose block becomes PrevIndex and the partner CurrIndex.
    void Combine(int x = 5)
    {
        EngineExtension::CreateEntityData(
            RequestSpecialBlockCombine{.PrevIndex = At(x, 5), .CurrIndex = At(x + 1, 5)});
    }
    // Without a partner the block is hit by itself. Both ways count on StartWith having used its
    // default column.
    void Fire(int partner) { partner ? Combine() : Hit(CELL); }

    // Nothing is out of its pool but what stands on the board.
    void ExpectAllBack()
    {
        Settle();
        Frames(30); // What flies to the mission's panel holds up nothing.
        EXPECT_THAT(Mono().ProjectileUsedList(), IsEmpty());
        // As many block pieces as there are blocks on the board: neither one left over nor one
        // missing.
        EXPECT_THAT(Shown(IGResources::BLOCK), SizeIs(game.Board()
                                                          .GetTileObjectsListInLayer<BlockObject>(
                                                              BlockObject::LAYER, [](auto&) { return true; })
                                                          .size()));
        // A piece may be out of its pool as long as it hangs below a tile object. An effect that
        // is still about by itself fails here.
        for (const IGBaseObject* piece : IGObjectPoolManager::it().ActiveObjects())
            EXPECT_TRUE(piece->GetObject().GetInParents<TileObject>()) << piece->GetObject().Name();
    }
};

TEST_F(SpecialBlockTest, EachKindAndCombinationAnswersTheRulesInItsOwnSteps)
{
    // Each text stands for one frame: "start range" means that both were posted in the same frame,
    // while "start", "range" takes two.
    const std::vector<std::string> flight{"start range", "trigger", "complete"};
    const std::vector<std::string> blast{"start range", "trigger complete"};
    const std::vector<std::string> beams{"range", "start trigger", "complete"};
    const struct
    {
        int kind;
        int partner;
        std::vector<std::string> story;
    } cases[] = {
        {1, 0, flight}, {2, 0, {"start", "range", "trigger", "complete"}},
        {3, 0, blast},  {4, 0, beams},
        {5, 0, blast},  {1, 1, flight},
        {2, 1, flight}, {1, 3, flight},
        {2, 2, flight}, {2, 3, flight},
        {3, 3, blast},  {1, 4, beams},
        {4, 2, beams},  {3, 4, beams},
        {4, 4, blast},  {5, 2, blast},
    };
    for (const auto& [kind, partner, story] : cases)
    {
        SCOPED_TRACE(platform::Format("{0} with {1}", kind, partner));
        StartWith(kind, partner);
        Fire(partner);
        EXPECT_EQ(StoryOf(CELL), story);
        ExpectAllBack();
    }
}

TEST_F(SpecialBlockTest, EverySwapOfTwoComesToRestAlsoInAVersusGame)
{
    for (const bool isVersus : {false, true})
    {
        // Runs through the kinds 1 to 5 with the partners 0 to 5: pair 13 is kind 3 with partner
        // 1.
        for (int pair = 0; pair < 5 * 6; ++pair)
        {
            SCOPED_TRACE(pair);
            StartWith(pair / 6 + 1, pair % 6);
            // Has to live until the end of the run, as the game is a versus game while this object
            // exists.
            const auto versus = isVersus ? std::make_unique<VersusGame>() : nullptr;
            game.Swap(CELL, CELL + 1);
            Frames(30);
            Settle();
            Frames(60); // Trails outlive their effects.
            ExpectAllBack();
            // A record that stays behind would mean that a combination was begun and not finished.
            EXPECT_FALSE(IGEntityManager::HasData<CombineDoubleMirrorBall>());
        }
    }
}

// An item or another blast may reach one of them any time.
TEST_F(SpecialBlockTest, AHitOnOneOfTwoThatAreSwappedHoldsUpNothing)
{
    for (const int partner : {1, 4})
    {
        for (int delay = 0; delay < 30; ++delay)
        {
            SCOPED_TRACE(platform::Format("{0} after {1}", partner, delay));
            StartWith(4, partner);
            game.Swap(CELL, CELL + 1);
            Frames(delay);
            // Even delays hit the first of the two cells and odd ones the second, so a delay of 7
            // hits CELL + 1.
            Hit(CELL + delay % 2, BlockObject::LAYER, {.UseItem = true});
            Settle();
            EXPECT_FALSE(IGEntityManager::HasData<CombineDoubleMirrorBall>());
        }
    }
}

TEST_F(SpecialBlockTest, BulletsAreAtTheirMarkedTargetsWhenTheseAreHit)
{
    StartWith(1, 1);
    Combine();
    // The pieces are remembered from the frame in which they appear, so that their places can be
    // read again on arrival.
    const std::vector<platform::Object*> bullets = AwaitShown(IGResources::FX_BLOCK_SPECIAL_22_BULLET);
    EXPECT_THAT(Shown(IGResources::FX_BLOCK_SPECIAL_22_FOCUS), SizeIs(bullets.size()));
    const auto arrivals = Await<RemoveProjectileUsedList>();
    ASSERT_THAT(arrivals, SizeIs(bullets.size()));
    // With a single bullet the search below would not show that each one finds its own target.
    EXPECT_GT(bullets.size(), 1u);
    EXPECT_THAT(Shown(IGResources::FX_BLOCK_SPECIAL_22_FOCUS), IsEmpty());
    // The records need not come in the order of the pieces, so for each target some bullet has to
    // be within half a cell's width.
    for (const auto& arrival : arrivals)
        EXPECT_TRUE(std::ranges::any_of(
            bullets, [&](auto* bullet)
            { return Distance(*bullet, PlaceOf(arrival->Index)) < EConfig::TileObject::HALF_WIDTH; }));
}

TEST_F(SpecialBlockTest, A22WithoutATargetStillCompletesOnce)
{
    StartWith(1);
    // Reserves every cell of the board, which leaves the bullet nothing to aim at.
    for (int cell = 0; cell < game.Board().TileCount(); ++cell)
        Mono().ProjectileUsedList().push_back(cell);
    Hit(CELL);
    EXPECT_THAT(StoryOf(CELL), ElementsAre("start range", "trigger", "complete"));
    // The test filled this list itself and has to empty it, as ExpectAllBack wants no target
    // reserved.
    Mono().ProjectileUsedList().clear();
    ExpectAllBack();
}

TEST_F(SpecialBlockTest, ABulletOpensItsLoadWhereItLands)
{
    for (const auto& [load, entry] :
         {std::pair{2, IGResources::FX_BLOCK_SPECIAL_4L}, {3, IGResources::FX_BLOCK_SPECIAL_5TL}})
    {
        // The load is the block on CELL, and its partner is the bullet that carries it.
        StartWith(load, 1);
        Combine();
        const int target = Await<RemoveProjectileUsedList>().at(0)->Index;
        EXPECT_LT(Distance(*AwaitShown(entry).at(0), PlaceOf(target)), 1);
    }
}

TEST_F(SpecialBlockTest, CombinedLinesLieSideBySideAsFarAsTheScreenReaches)
{
    StartWith(2, 3, 2);
    Combine(2);
    // A set keeps equal coordinates once, so it counts lines, however many pieces make up each of
    // them.
    std::set<float> columns;
    std::set<float> rows;
    for (const platform::Object* beam : AwaitShown(IGResources::FX_BLOCK_SPECIAL_4L))
    {
        if (beam->Rotation() == 90)
            columns.insert(beam->Position().x);
        else
            rows.insert(beam->Position().y);
    }
    const auto x = [](int column) { return PlaceOf(At(column, 1)).x; };
    const auto y = [](int row) { return PlaceOf(At(1, row)).y; };
    // The lines reach two cells to each side of At(2, 5): columns 0 to 4, of which 0 is off the
    // board, and rows 3 to 7.
    EXPECT_THAT(columns, ElementsAre(x(1), x(2), x(3), x(4)));
    // The set sorts upwards and y grows towards the top of the screen, so row 7 comes first.
    EXPECT_THAT(rows, ElementsAre(y(7), y(6), y(5), y(4), y(3)));
}

TEST_F(SpecialBlockTest, BeamsEndOnTheirTargetsWhichAllGoOffTogether)
{
    StartWith(4, 2);
    Combine();
    const platform::Object& beam = *AwaitShown(IGResources::FX_BLOCK_SPECIAL_5L_BULLET).at(0);
    const float angle = beam.Rotation() * std::numbers::pi_v<float> / 180;
    // The beam begins at CELL, points to the left when its angle is 0, and is as many cell widths
    // long as its scale says. At angle 0 and scale 3, the tip is three cells to the left of CELL.
    const platform::Vec2 tip = PlaceOf(CELL) - platform::Vec2{std::cos(angle), std::sin(angle)} *
                                                   (beam.Scale().x * EConfig::TileObject::WIDTH);

    // Await returns everything posted in the first frame that has such a record, so a large number
    // proves that the targets go off together.
    const auto hits = Await<RequestSingleRemove>();
    ASSERT_GT(hits.size(), 10u);
    EXPECT_LT((tip - PlaceOf(hits[0]->Index)).Length(), 1);
    for (const auto& hit : hits)
    {
        // By the time they are hit, the targets have already turned into the partner's kind.
        EXPECT_TRUE(EBlockObjectType::IsSpecial(Block(hit->Index)->Type()));
        EXPECT_EQ(Block(hit->Index)->TypeValue(), Special::SPECIAL_4L);
    }
}

TEST_F(SpecialBlockTest, ACombinationOnPaintPaintsTheOtherOfItsCellsAtOnce)
{
    // Each of the two cells is the painted one once, so the paint has to get across in both
    // directions.
    for (const char* key : {"  a = painted, special 2\n  b = paint, special 2\n",
                            "  a = paint, special 2\n  b = painted, special 2\n"})
    {
        Start(PlainBoardWith({{5, 5, 'a'}, {6, 5, 'b'}}) + "key\n" + key);
        Combine();
        Frames(1);
        EXPECT_TRUE(Floor(CELL)->IsPainted());
        EXPECT_TRUE(Floor(CELL + 1)->IsPainted());
        ExpectAllBack();
    }
}

TEST_F(SpecialBlockTest, ABeamChangesNoBlockBehindBars)
{
    Start(PlainBoardWith({{5, 5, 'a'}, {6, 5, 'b'}, {1, 1, 'j'}, {2, 1, '1'}}) +
          "key\n  a = special 4\n  b = special 1\n  j = jail 1, block 1\n");
    Combine();
    const auto hits = Await<RequestSingleRemove>();
    // The caged block is a target like its free neighbour of the same colour, but it is hit as it
    // is, while the neighbour becomes a special block.
    ASSERT_EQ(hits.at(0)->Index, At(1, 1));
    EXPECT_TRUE(EBlockObjectType::IsNormal(Block(At(1, 1))->Type()));
    EXPECT_TRUE(EBlockObjectType::IsSpecial(Block(At(2, 1))->Type()));
    ExpectAllBack();
}

TEST_F(SpecialBlockTest, InAVersusGameAllBeamsLeaveAtOnce)
{
    StartWith(4);
    Hit(CELL);
    EXPECT_THAT(AwaitShown(IGResources::FX_BLOCK_SPECIAL_5L_BULLET), SizeIs(1));

    StartWith(4);
    VersusGame versus;
    Hit(CELL);
    // Counted in the frame in which the first beam shows. If a beam left later, there would be
    // more hits than were counted here.
    const size_t beams = AwaitShown(IGResources::FX_BLOCK_SPECIAL_5L_BULLET).size();
    EXPECT_THAT(Await<RequestSingleRemove>(), SizeIs(beams));
}

TEST_F(SpecialBlockTest, ACombinationAttacksWithBothKindsUnlessAMirrorBallHandsItOn)
{
    const struct
    {
        int kind;
        int partner;
        std::vector<std::string> attacks;
    } cases[] = {{2, 0, {"attack with 2"}},
                 {3, 1, {"attack with 3", "attack with 1"}},
                 {4, 4, {"attack with 4", "attack with 4"}},
                 {4, 2, {}}};
    for (const auto& [kind, partner, attacks] : cases)
    {
        StartWith(kind, partner);
        VersusGame versus;
        Fire(partner);
        Frames(1);
        EXPECT_EQ(versus.notes, attacks);
    }
}

TEST_F(SpecialBlockTest, TheHudGetsItsCameraBackFromTwoMirrorBallsAlsoWhenTheyAreSkipped)
{
    for (const bool isSkipped : {false, true})
    {
        StartWith(4, 4);
        const platform::Camera* own = Mono().UIController().RenderCamera();
        Combine();
        AwaitShown(IGResources::FX_BLOCK_COMBINE);
        const platform::Camera& zooming = *Mono().UIController().RenderCamera();
        ASSERT_NE(&zooming, own);
        // The other camera takes over at the place of the HUD's own, so the picture does not jump.
        EXPECT_LT(Distance(zooming.GetObject(), own->GetObject().WorldPosition()), 1);
        Frames(40);
        // A smaller size shows less of the scene, which means that the camera has moved in.
        EXPECT_LT(zooming.size, own->size);

        if (isSkipped)
            Mono().OnSkipController();
        else
            Await<RequestRemove>();
        Frames(10);
        EXPECT_EQ(Mono().UIController().RenderCamera(), own);
        // The other camera still exists after the effect, and its size has to be restored too, not
        // just the HUD's reference.
        EXPECT_EQ(zooming.size, own->size);
    }
}

TEST_F(SpecialBlockTest, ASkillsRocketComesFromUnderTheBoardEveryTimeAndStaysInSight)
{
    Start(BoardAround());
    // SPECIAL_22 returns after each other load and comes twice at the end, so a rocket reused from
    // its pool must keep nothing of an earlier flight.
    for (const uint8_t range : {Special::SPECIAL_22, Special::SPECIAL_4L, Special::SPECIAL_22,
                                Special::SPECIAL_5TL, Special::SPECIAL_22, Special::SPECIAL_22})
    {
        // The rocket belongs to no block, so its start index of -1 names no cell.
        EngineExtension::CreateEntityData(RequestRemoveRangeEffect{.StartIndex = -1,
                                                                   .TargetIndex = CELL,
                                                                   .TypeValue = Special::SPECIAL_22,
                                                                   .CombineTypeValue = range});
        const platform::Object& rocket = *AwaitShown(IGResources::FX_BLOCK_SPECIAL_22_BULLET).at(0);
        EXPECT_LT(rocket.Position().y, PlaceOf(At(5, 9)).y - EConfig::TileObject::HEIGHT);
        // Looks before each step, so the frame in which the rocket appears is checked as well.
        for (int frame = 0; frame < 40; ++frame, game.Frame())
            ASSERT_GT(rocket.Position().y, 0);
        EXPECT_EQ(Await<RequestSingleRemove>().at(0)->Index, CELL);
        // A load other than SPECIAL_22 opens a range of its own in the frame of the hit.
        EXPECT_EQ(IGEntityManager::HasData<SpecialBlockRemoveEffect>(), range != Special::SPECIAL_22);
        ExpectAllBack();
    }
}

TEST_F(SpecialBlockTest, ARangeLightsUpTheCellsOfTheBoardOnly)
{
    // At(5, 9) is a gap in the board, so two of the three cells below can light up.
    Start(PlainBoardWith({{5, 9, '.'}}));
    EngineExtension::CreateEntityData(
        RequestRemoveRangeTileEffect{.Indices = {At(4, 9), At(5, 9), At(6, 9)}});
    EXPECT_THAT(AwaitShown(IGResources::FX_BLOCK_SPECIAL_TARGET), SizeIs(2));
    ExpectAllBack();
}
}
}
