/*
 * Hits containers that hold several items and checks which item leaves, from where, and whether
 * the container goes too. ContainerTest places one kind, hits its cells and reads the collected
 * items with Watch. CollectTest takes up the next stage, the flight of a single item to its
 * counter, by showing that effect directly. Effects are shared by the board, so one that doesn't
 * end would keep Settle waiting.
 */
#include "puzzle/effects/flights/IGCollectObjectEffect.h"
#include "puzzle/effects/spreading/IGObstacleRemoveEffect.h"
#include "tests/puzzle/view/ObstacleFixture.h"

namespace game
{
namespace
{
using Type = EObstacleObjectType;
using Item = CheckCollectMissionObject;
using platform::Vec2;
using testing::Field;
using testing::IsEmpty;
using testing::SizeIs;

class ContainerTest : public ObstacleFixture
{
protected:
    // One container covers two by two cells, the ones listed in CELLS.
    void StartLarge(const std::string& kind) { StartWith({"x x", "x x"}, "x = " + kind); }
    // Plays the removal for all containers of a type at once, with no hit and no callback.
    void EmptyAll(uint8_t type) { Effects().ShowEffect<IGObstacleRemoveEffect>(nullptr, {}, type); }

    static constexpr int CELLS[] = {At(5, 1), At(6, 1), At(5, 2), At(6, 2)};
};

TEST_F(ContainerTest, AFruitSetsOffFromWhereItLay)
{
    StartLarge("fruit basket 4");
    // The place is read before the hit, because the part is switched off once its fruit has left.
    const Vec2 place = PartOf(Obstacle(FIRST), "07").WorldPosition();
    // With four fruits, part 06 is already off and 07 is the next to go; 08 must stay on after one
    // hit.
    EXPECT_FALSE(PartOf(Obstacle(FIRST), "06").IsActive());
    Hit(At(6, 2));
    const auto items = Watch<Item>();
    ASSERT_THAT(items, SizeIs(1));
    EXPECT_LT((items[0].EffectPosition - place).Length(), 3);
    EXPECT_FALSE(PartOf(Obstacle(FIRST), "07").IsActive());
    EXPECT_TRUE(PartOf(Obstacle(FIRST), "08").IsActive());
}

TEST_F(ContainerTest, MoreHitsThanItemsGiveNoMoreAndTheContainerLeaves)
{
    for (const char* kind : {"fruit basket 3", "colour box 1 2 5"})
    {
        StartLarge(kind);
        // Four hits meet three items, so the fourth finds the container empty or already gone.
        for (const int cell : CELLS)
            Hit(cell);
        EXPECT_THAT(Watch<Item>(), SizeIs(3)) << kind;
        for (const int cell : CELLS)
            EXPECT_EQ(Obstacle(cell), nullptr) << kind;
    }
}

TEST_F(ContainerTest, ADonutCountsInItsColourAndAnotherColourTakesNone)
{
    StartLarge("colour box 3 5");
    // The box holds colours 3 and 5. Colour 4 takes nothing, colour 5 takes its own donut, and the
    // last hit, which names no colour, takes the 3 that is left.
    Hit(FIRST, 0, {.DstTypeValue = 4});
    EXPECT_THAT(Watch<Item>(), IsEmpty());
    Hit(FIRST, 0, {.DstTypeValue = 5});
    EXPECT_THAT(Watch<Item>(), testing::ElementsAre(Field(&Item::SubTypeValue, 5)));
    Hit(FIRST);
    EXPECT_THAT(Watch<Item>(), testing::ElementsAre(Field(&Item::SubTypeValue, 3)));
}

TEST_F(ContainerTest, TheFishOfTheCellThatWasHitJumpsOut)
{
    StartLarge("fish bowl");
    Hit(At(6, 2));
    EXPECT_THAT(Watch<Item>(), testing::ElementsAre(Field(&Item::Index, At(6, 2))));
    // The lower right cell was hit, which is the place of the fourth fish; the first one stays.
    EXPECT_FALSE(PartOf(Obstacle(FIRST), "fish_4").IsActive());
    EXPECT_TRUE(PartOf(Obstacle(FIRST), "fish_1").IsActive());

    // A value of 0 makes the bowl empty but leaves it standing, so a hit on it gives nothing.
    Obstacle(FIRST)->ChangeTypeTo(Type::FISH_BOWL, 0, ETileDrawType::CREATED);
    Hit(At(6, 1));
    EXPECT_THAT(Watch<Item>(), IsEmpty());
}

TEST_F(ContainerTest, AHitRunsOnceThroughARingOfPopcornMachines)
{
    // Ten of the eleven machines touch: the ring of eight and the two below it. The last one in
    // the top row stands behind a gap and must not answer. A hit that ran round the ring twice
    // would give more than ten items.
    StartWith({"k k k . k", "k . k", "k k k", "k k"}, "k = chain pop box");
    Hit(FIRST);
    EXPECT_THAT(Watch<Item>(), SizeIs(10));
}

TEST_F(ContainerTest, EmptiedLunchBoxesStayAndKeepNobodyWaiting)
{
    StartWith({"l . l"}, "l = lunch box");
    Hit(FIRST);
    EXPECT_THAT(Watch<Item>(), SizeIs(1));
    EmptyAll(Type::LUNCH_BOX);
    Settle();
    Frames(5);
    // This is the box that was not hit; it was emptied by the removal alone.
    EXPECT_EQ(ClipOf(Obstacle(FIRST + 2)), "OB_lunchbox_main_empty");

    // The boxes are already empty, so a second removal and a hit have nothing to play. Neither may
    // leave an effect running that the board would wait for.
    EmptyAll(Type::LUNCH_BOX);
    Hit(FIRST);
    Frames(3);
    EXPECT_TRUE(Effects().IsStabled());
    EXPECT_THAT(Watch<Item>(), IsEmpty());
}

TEST_F(ContainerTest, ThoseThatLeaveWithTheirMissionDoSoAlsoInTheMiddleOfAHit)
{
    const std::pair<const char*, uint8_t> kinds[] = {{"fish bowl", Type::FISH_BOWL},
                                                     {"washing machine", Type::WASHING_MACHINE},
                                                     {"chain pop box", Type::CHAIN_POP_BOX}};
    for (const auto& [kind, type] : kinds)
    {
        // The removal starts first and the hit follows after 0 to 33 frames, so that it falls
        // before, into or after the animation.
        for (int delay = 0; delay < 36; delay += 3)
        {
            StartLarge(kind);
            EmptyAll(type);
            Frames(delay);
            Hit(At(6, 2), ObstacleObject::LAYER);
            Settle();
            for (const int cell : CELLS)
                EXPECT_EQ(Obstacle(cell), nullptr) << kind << delay;
        }
    }
}

class CollectTest : public ContainerTest
{
protected:
    // The flights need a board to run on; the container itself plays no part in them.
    CollectTest() { StartLarge("box"); }

    // Gives the piece that flies.
    platform::Object& Collect(uint8_t type, int cell, Vec2 counter)
    {
        const RequestRemoveMissionCollectEffect item{.Index = cell,
                                                     .Attribute = ObstacleObject::LAYER,
                                                     .Type = type,
                                                     .SubTypeValue = 4,
                                                     .EffectPosition = {400, 500}};
        // The callback reads piece, which is set only after ShowEffect has returned. A flight must
        // therefore not arrive within the call.
        auto& effect = Effects().ShowEffect<IGCollectObjectEffect>(
            nullptr, {}, item, counter, [this] { arrivals.push_back(piece->WorldPosition()); });
        piece = &effect.GetObject().Child(0);
        return *piece;
    }

    static constexpr Vec2 COUNTER{300, 1200};
    // Belongs to the effect; this only points to the piece of the latest flight.
    platform::Object* piece = nullptr;
    std::vector<Vec2> arrivals;
};

TEST_F(CollectTest, EveryItemIsCountedOnceAndAtItsCounter)
{
    for (const uint8_t type :
         {Type::LUNCH_BOX, Type::FISH_BOWL, Type::FRUIT_BASKET, Type::CHAIN_POP_BOX, Type::COLOR_BOX})
    {
        for (const int cell : {At(2, 5), At(8, 5)})
        {
            // Lunch boxes and fish bowls send their item off from the cell's centre and ignore
            // EffectPosition. The other three kinds start at (400, 500).
            const bool startsAtItsCell = type == Type::LUNCH_BOX || type == Type::FISH_BOWL;
            const Vec2 start = Collect(type, cell, COUNTER).WorldPosition();
            EXPECT_EQ(start, startsAtItsCell ? IGBaseEffect::CellPosition(cell) : (Vec2{400, 500}));
            Settle();
            ASSERT_THAT(arrivals, SizeIs(1)) << Type::ToString(type);
            // The exchange empties the list, so the next flight again has to bring exactly one
            // arrival.
            EXPECT_LT((std::exchange(arrivals, {})[0] - COUNTER).Length(), 1) << Type::ToString(type);
        }
    }
}

TEST_F(CollectTest, WithoutACounterAnItemLeavesAtTheTop)
{
    Collect(Type::FRUIT_BASKET, FIRST, {});
    Settle();
    // Without a counter the item flies up to a height of 1280.
    EXPECT_THAT(arrivals, testing::ElementsAre(Field(&Vec2::y, 1280)));
}

TEST_F(CollectTest, AFishLooksAtTheCounterFromEitherSide)
{
    for (const int column : {4, 5})
    {
        const platform::Object& fish = Collect(Type::FISH_BOWL, At(column, 5), COUNTER);
        // The picture's nose points to its left, (-1, 0), before it is turned or mirrored.
        const Vec2 nose = fish.World() * platform::Vec3(-1, 0) - fish.WorldPosition();
        const Vec2 way = COUNTER - fish.WorldPosition();
        // The way is divided by its length, so two directions of length 1 are compared. From
        // column 4 the fish has to be mirrored as well, from column 5 not.
        EXPECT_LT((nose - way * (1 / way.Length())).Length(), 0.01) << column;
        EXPECT_EQ(fish.Scale().x, column == 4 ? -1 : 1);
        Settle();
    }
}

TEST_F(CollectTest, ADonutHasTheTrailOfItsColour)
{
    const platform::Object& donut = Collect(Type::COLOR_BOX, FIRST, COUNTER);
    EXPECT_EQ(donut.FindBelow("block")->Get<platform::SpriteRenderer>()->GetSprite().Name(),
              "OB_DonutBox_block_04");
    // The trails are children named after the colours; SubTypeValue 4 switches on only the
    // matching one of these two.
    EXPECT_TRUE(donut.FindBelow("4")->IsActiveSelf());
    EXPECT_FALSE(donut.FindBelow("1")->IsActiveSelf());
}
}
}
