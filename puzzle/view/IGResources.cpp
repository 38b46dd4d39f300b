/*
 * Finds the template entry for a piece by its layer and kind. Each table pairs kinds with entries;
 * ConvertType and ConvertSubType choose the table and Find searches it, answering an empty entry
 * where there is no row. The tables are constexpr, so that the macros set before Kinds.def can
 * check at compile time that kinds have a look. Whoever adds a checked kind there has to add its
 * row here too.
 */
#include "puzzle/view/IGResources.h"

#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ERoadObjectType.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"

#include <algorithm>

namespace game
{
namespace
{
using Block = EBlockObjectType;
using Obstacle = EObstacleObjectType;
using Special = EBlockObjectTypeValue::Special;

// The kind is a type, a sub type or a special block's type value, depending on the table, so a
// number means something only within its own table.
struct Look
{
    uint8_t kind;
    IGResources resources;
};

// COUNTER_BOMB has the same entry as BOMB, so both take their looks from one pool.
constexpr Look BLOCKS[] = {
    {Block::NORMAL, IGResources::BLOCK_TYPE_NORMAL},
    {Block::PUDDING, IGResources::BLOCK_TYPE_PUDDING},
    {Block::MACARON, IGResources::BLOCK_TYPE_MACARON},
    {Block::GOTO_GOAL, IGResources::BLOCK_TYPE_GOTO_GOAL},
    {Block::CAN, IGResources::BLOCK_TYPE_CAN},
    {Block::BOMB, IGResources::BLOCK_TYPE_BOMB},
    {Block::COUNTER_BOMB, IGResources::BLOCK_TYPE_BOMB},
    {Block::GHOST, IGResources::BLOCK_TYPE_GHOST},
};
// Searched by the type value, not by the type.
constexpr Look SPECIAL_BLOCKS[] = {
    {Special::SPECIAL_22, IGResources::BLOCK_TYPE_SPECIAL_22},
    {Special::SPECIAL_4L, IGResources::BLOCK_TYPE_SPECIAL_4L},
    {Special::SPECIAL_5TL, IGResources::BLOCK_TYPE_SPECIAL_5TL},
    {Special::SPECIAL_5L, IGResources::BLOCK_TYPE_SPECIAL_5L},
    {Special::SPECIAL_7T, IGResources::BLOCK_TYPE_SPECIAL_7T},
};
constexpr Look ON_BLOCKS[] = {
    {EBlockObjectSubType::NOTE, IGResources::BLOCK_SUB_TYPE_NOTE},
    {EBlockObjectSubType::BUBBLE, IGResources::BLOCK_SUB_TYPE_BUBBLE},
};
constexpr Look FLOORS[] = {
    {EBoardObjectType::ICE, IGResources::BOARD_TYPE_ICE},
    {EBoardObjectType::GRASS, IGResources::BOARD_TYPE_GRASS},
    {EBoardObjectType::PAINT, IGResources::BOARD_TYPE_PAINT},
};
constexpr Look UNDER_FLOORS[] = {
    {EBoardObjectSubType::CLOUD, IGResources::BOARD_SUB_TYPE_CLOUD},
};
// BUBBLE uses the entry that also stands in ON_BLOCKS, so a bubble on a block and one as an
// obstacle share a pool.
constexpr Look OBSTACLES[] = {
    {Obstacle::SPAWN_BLOCK, IGResources::OBSTACLE_TYPE_SPAWNER},
    {Obstacle::BOX, IGResources::OBSTACLE_TYPE_BOX},
    {Obstacle::NUMBER_BOX, IGResources::OBSTACLE_TYPE_NUMBER_BOX},
    {Obstacle::FIRE_CRACKER, IGResources::OBSTACLE_TYPE_FIRECRACKER},
    {Obstacle::INSTRUMENT, IGResources::OBSTACLE_TYPE_INSTRUMENT},
    {Obstacle::KEY, IGResources::OBSTACLE_TYPE_KEY},
    {Obstacle::KEY_BOX, IGResources::OBSTACLE_TYPE_KEY_BOX},
    {Obstacle::CANDLE, IGResources::OBSTACLE_TYPE_CANDLE},
    {Obstacle::JAIL, IGResources::OBSTACLE_TYPE_JAIL},
    {Obstacle::PRISON, IGResources::OBSTACLE_TYPE_PRISON},
    {Obstacle::ROCKET_BOX, IGResources::OBSTACLE_TYPE_ROCKET_BOX},
    {Obstacle::BUBBLE, IGResources::BLOCK_SUB_TYPE_BUBBLE},
    {Obstacle::CHAIN_POP_BOX, IGResources::OBSTACLE_TYPE_CHAIN_POP_BOX},
    {Obstacle::LUNCH_BOX, IGResources::OBSTACLE_TYPE_LUNCH_BOX},
    {Obstacle::FRUIT_BASKET, IGResources::OBSTACLE_TYPE_FRUIT_BASKET},
    {Obstacle::WASHING_MACHINE, IGResources::OBSTACLE_TYPE_WASHING_MACHINE},
    {Obstacle::COLOR_BOX, IGResources::OBSTACLE_TYPE_COLOR_BOX},
    {Obstacle::FISH_BOWL, IGResources::OBSTACLE_TYPE_FISH_BOWL},
    {Obstacle::TEMP, IGResources::OBSTACLE_TYPE_TEMP},
    {Obstacle::ACCORDION, IGResources::OBSTACLE_TYPE_ACCORDION},
};
constexpr Look ROADS[] = {
    {ERoadObjectType::NORMAL, IGResources::ROAD_TYPE_NORMAL},
    {ERoadObjectType::STAR, IGResources::ROAD_TYPE_STAR},
    {ERoadObjectType::CLOUD, IGResources::ROAD_TYPE_CLOUD},
};
constexpr Look TRIGGERS[] = {
    {ETriggerObjectType::GOAL_POINT, IGResources::TRIGGER_TYPE_GOAL},
    {ETriggerObjectType::WARP_IN, IGResources::TRIGGER_TYPE_WARP_IN},
    {ETriggerObjectType::WARP_OUT, IGResources::TRIGGER_TYPE_WARP_OUT},
};

// The first row with the kind counts. A kind without a row is no error here: the empty entry tells
// the caller that there is nothing to show.
constexpr IGResources Find(std::span<const Look> looks, uint8_t kind)
{
    const auto found = std::ranges::find(looks, kind, &Look::kind);
    return found == looks.end() ? IGResources() : found->resources;
}

constexpr bool HasLook(std::span<const Look> looks, uint8_t kind)
{
    return !Find(looks, kind).IsEmpty();
}

// Without one, a piece would be there unseen.
#define BLOCK(constant, number, ...)                                                                         \
    static_assert(number >= Block::SPECIAL || HasLook(BLOCKS, number), "no look for " #constant);
// BLOCK lets numbers from Block::SPECIAL on pass, because the look of a special block hangs on its
// type value; those values are checked here.
#define SPECIAL_BLOCK(constant, number, ...)                                                                 \
    static_assert(HasLook(SPECIAL_BLOCKS, number), "no look for " #constant);
// Only sub types that lie on a block need a row in ON_BLOCKS; for the others the first half of the
// condition is already true.
#define BLOCK_SUB(constant, number, ...)                                                                     \
    static_assert(!EBlockObjectSubType::IsLocateOnBlock(number) || HasLook(ON_BLOCKS, number),               \
                  "no look for " #constant);
#define BOARD(constant, number, ...) static_assert(HasLook(FLOORS, number), "no look for " #constant);
#define OBSTACLE(constant, number, ...) static_assert(HasLook(OBSTACLES, number), "no look for " #constant);
#define TRIGGER(constant, number, ...) static_assert(HasLook(TRIGGERS, number), "no look for " #constant);
#include "puzzle/model/kinds/Kinds.def"
}

// The type value counts only for special blocks: there SPECIAL_4L gives BLOCK_TYPE_SPECIAL_4L,
// while for a BOX on the obstacle layer it is ignored and the type alone gives OBSTACLE_TYPE_BOX.
IGResources IGResources::ConvertType(int layer, uint8_t type, uint8_t typeValue)
{
    switch (layer)
    {
    case ETileObjectAttr::BLOCK:
        return Block::IsSpecial(type) ? Find(SPECIAL_BLOCKS, typeValue) : Find(BLOCKS, type);
    case ETileObjectAttr::BOARD:
        return Find(FLOORS, type);
    case ETileObjectAttr::OBSTACLE:
        return Find(OBSTACLES, type);
    case ETileObjectAttr::ROAD:
        return Find(ROADS, type);
    case ETileObjectAttr::TRIGGER:
        return Find(TRIGGERS, type);
    default:
        return {}; // Walls have a look for each side.
    }
}

// A block's sub type is looked up in ON_BLOCKS, a floor's in UNDER_FLOORS; on other layers the
// answer is empty.
IGResources IGResources::ConvertSubType(int layer, uint8_t subType)
{
    if (ETileObjectAttr::IsBlock(layer))
        return Find(ON_BLOCKS, subType);
    return ETileObjectAttr::IsBoard(layer) ? Find(UNDER_FLOORS, subType) : IGResources();
}

std::span<const IGResources> IGResources::All()
{
    // Static, so that the span stays valid after the return. ENTRY keeps just the name, which
    // makes the array follow IGResources.inc in content and order.
    static constexpr IGResources ALL[] = {
#define ENTRY(name, path, order, count) name,
#include "puzzle/view/IGResources.inc"
#undef ENTRY
    };
    return ALL;
}
}
