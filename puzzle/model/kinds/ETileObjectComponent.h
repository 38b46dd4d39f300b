#pragma once

#include "puzzle/model/containers/BitFlags.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ThingKind.h"

namespace game
{
// What each kind of tile object can do.
struct ETileObjectComponent : private TileObjectComponentData
{
    static constexpr uint64_t UNKNOWN = NONE;
#define PIECE(layer, constant, number, text, abilities, ...) static constexpr uint64_t constant = abilities;
#define SPECIAL_BLOCK(constant, value, abilities) static constexpr uint64_t constant = abilities;
#include "puzzle/model/kinds/Kinds.def"
    // By sub-type.
    static constexpr uint64_t NOTE = KindOf<ETileObjectAttr::BLOCK_SUB>(EBlockObjectSubType::NOTE).abilities;
    static constexpr uint64_t CLOUD =
        KindOf<ETileObjectAttr::BOARD_SUB>(EBoardObjectSubType::CLOUD).abilities;
    // No piece starts with these.
    static constexpr uint64_t STAR = LOCAL_SENSOR | INFLUENCEABLE;
    static constexpr uint64_t GOAL_POINT = INCLUDE_BLOCK;

    // The sets that a new object starts with.
    static uint64_t ToMainComponent(int layer, uint8_t type, uint8_t typeValue);
    static uint64_t GetSpecialTypeComponent(uint8_t typeValue);
    static uint64_t ToSubComponent(int layer, uint8_t subType, uint8_t subTypeValue);

    // Takes the sets of the block on a cell: does it keep a removal from what lies under it?
    static constexpr bool HasObstacleableIndependentSensor(BitFlags main, BitFlags sub)
    {
        return main.Contains(SHIELD | WIDE_SENSOR | DESTROY_AT_GOAL) || sub.Has(IGNORE_SENSOR);
    }
};
}
