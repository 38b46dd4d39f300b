/*
 * Pins the static lookups of the puzzle catalogue to fixed answers: ability masks, state
 * predicates, pattern conversion, scores, names, colours and resources. The calls take plain
 * numbers or enum constants and the tests share no data of their own, so one does not prepare
 * anything for the next. Many expected values are written as literals, which makes a renumbered
 * kind or a moved flag show up as a failure.
 */
#include "puzzle/model/kinds/Catalogue.h"
#include "puzzle/view/IGResources.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
using Attr = ETileObjectAttr;
using Component = ETileObjectComponent;
using Special = EBlockObjectTypeValue::Special;

TEST(Catalogue, GivesEachKindItsAbilities)
{
    struct Case
    {
        int layer;
        uint8_t type, typeValue;
        uint64_t expected;
    };
    // Expected masks are sums of single bits: 380 is 256+64+32+16+8+4, and 20856 is
    // 16384+4096+256+64+32+16+8. Zero means no ability at all, which is also the answer for
    // obstacle number 250, a type that ToString calls NONE.
    const Case cases[] = {
        {Attr::BLOCK, EBlockObjectType::NORMAL, 3, 65598},
        {Attr::BLOCK, EBlockObjectType::COUNTER_BOMB, 0, 380},
        {Attr::BLOCK, EBlockObjectType::SPECIAL, Special::SPECIAL_5L, 32828},
        {Attr::BLOCK, EBlockObjectType::SPECIAL, Special::SPECIAL_22_22, 0},
        {Attr::BLOCK, EBlockObjectType::SPECIAL, Special::ITEM_HORIZONTAL, 0},
        {Attr::BLOCK, EBlockObjectType::RANDOM, 0, 0},
        {Attr::BOARD, EBoardObjectType::PAINT, 0, 8388680},
        {Attr::OBSTACLE, EObstacleObjectType::SPAWN_BLOCK, 0, 512},
        {Attr::OBSTACLE, EObstacleObjectType::CANDLE, 1, 20856},
        {Attr::OBSTACLE, EObstacleObjectType::COLOR_BOX, 0, 2232696},
        {Attr::OBSTACLE, EObstacleObjectType::ACCORDION, 0, 33558840},
        {Attr::OBSTACLE, 250, 0, 0},
        {Attr::BOUNDARY, EBoundaryObjectType::STEEL_WALL, 2, 4096},
        {Attr::ROAD, ERoadObjectType::STAR, 1, 0},
        {Attr::TRIGGER, ETriggerObjectType::GOAL_POINT, 0, 0},
    };
    // The type is cast to int for the failure text because a uint8_t would be streamed as a
    // character.
    for (const Case& one : cases)
        EXPECT_EQ(Component::ToMainComponent(one.layer, one.type, one.typeValue), one.expected)
            << one.layer << " " << int(one.type);

    EXPECT_EQ(Component::ToSubComponent(Attr::BLOCK, EBlockObjectSubType::BEE, 1), 0u);
    EXPECT_EQ(Component::ToSubComponent(Attr::BLOCK, EBlockObjectSubType::BUBBLE, 1), Component::BUBBLE);
    EXPECT_EQ(Component::ToSubComponent(Attr::BOARD, EBoardObjectSubType::CLOUD, 0), 8360u);
    // Either mask can supply the sensor: GOTO_GOAL does it from the main mask, BUBBLE from the sub
    // mask beside a NORMAL that has none itself.
    EXPECT_TRUE(Component::HasObstacleableIndependentSensor(Component::GOTO_GOAL, 0));
    EXPECT_TRUE(Component::HasObstacleableIndependentSensor(Component::NORMAL, Component::BUBBLE));
    EXPECT_FALSE(Component::HasObstacleableIndependentSensor(Component::NORMAL, Component::NOTE));
}

TEST(Catalogue, ReadsClassAndDetailOfAState)
{
    using State = ETileObjectState;
    EXPECT_TRUE(State::IsMoving(State::MOVING));
    EXPECT_TRUE(State::IsMoving(State::WAIT_FOR_IDLE));
    EXPECT_FALSE(State::IsMoving(State::WAIT_FOR_IDLE, State::COMPLETE_UPDATE_TRANSFORM));
    // WAIT_FOR_IDLE counts as moving and as stable at once, so the two predicates are not
    // opposites of each other.
    EXPECT_TRUE(State::IsStableState(State::WAIT_FOR_IDLE));
    EXPECT_FALSE(State::IsStableState(State::UPDATE_TRANSFORM));
    EXPECT_TRUE(State::IsCompleteToUpdateTransformState(State::COMPLETE_UPDATE_TRANSFORM));
    EXPECT_FALSE(State::IsIdle(State::LS_CHARACTER));
    // The number is 2^62 + 8, so a state needs 64 bits; cut down to 32 it would keep just the 8.
    EXPECT_EQ(State::SWAP_IDLE, 4611686018427387912u);
}

TEST(Catalogue, TurnsPatternsIntoSpecialBlocks)
{
    // Pattern numbers do not map in unbroken ranges: 514 gives kind 3, 515 and 520 give 0, and 524
    // gives 3 again.
    for (auto [pattern, kind] : {std::pair{0, 0},
                                 {401, 2},
                                 {403, 1},
                                 {502, 4},
                                 {503, 3},
                                 {514, 3},
                                 {515, 0},
                                 {520, 0},
                                 {524, 3},
                                 {618, 3},
                                 {624, 3},
                                 {711, 5},
                                 {900, 5}})
        EXPECT_EQ(Special::ConvertBlockType(pattern), kind) << pattern;
}

TEST(Catalogue, ScoresAndNames)
{
    EXPECT_EQ(EScore::ToScore(EBlockObjectType::SPECIAL, Special::SPECIAL_5L), 500);
    EXPECT_EQ(EScore::ToScore(EBlockObjectType::CAN, 0), 0);
    // A combination without a score yields 0 even between scored ones, as 103 does between 101 and
    // 105.
    for (auto [kind, score] : {std::pair{100, 0}, {101, 2000}, {103, 0}, {105, 4000}, {111, 6000}, {112, 0}})
        EXPECT_EQ(EScore::ToCombineScore(kind), score) << kind;

    EXPECT_EQ(EObstacleObjectType::ToString(EObstacleObjectType::SPAWN_BLOCK), "SPAWN");
    // The bare 20 ties the name to the number itself, which a test through the enum constant would
    // not do.
    EXPECT_EQ(EObstacleObjectType::ToString(20), "ACCORDION");
    EXPECT_EQ(EObstacleObjectType::ToString(250), "NONE");
    EXPECT_EQ(EBlockObjectType::ToString(EBlockObjectType::RANDOM), "NONE");
    EXPECT_EQ(EBlockObjectType::ToColor(EBlockObjectType::NORMAL, 0), Attr::ToDefaultColor());
    // NONE has no resources of its own and falls back to those of blocks.
    EXPECT_EQ(Attr::ToInGameResources(Attr::NONE), IGResources::BLOCK);
    EXPECT_EQ(Attr::ToInGameResources(Attr::BOUNDARY), IGResources::BOUNDARY);
}
}
}
