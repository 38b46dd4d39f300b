/*
 * Turns the kind of an object into the text under which its count is kept. Targets and removed
 * objects both pass through here, so a change to a key reaches both sides at once.
 */
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"

namespace game
{
namespace
{
// The order of the tests decides. A macaron goes by its sub type value before what it carries is
// looked at, and a carried sub type hides the block: SUB_5 comes out, not NORMAL_3.
std::string BlockKey(uint8_t type, uint8_t typeValue, uint8_t subType, uint8_t subTypeValue)
{
    if (EBlockObjectType::IsMacaron(type))
        return "MACARON_" + std::to_string(subTypeValue);
    if (EBlockObjectSubType::IsLocateOnBlock(subType))
        return "SUB_" + std::to_string(subType);
    if (EBlockObjectType::IsNormal(type))
        return "NORMAL_" + std::to_string(typeValue);
    if (EBlockObjectType::IsSpecial(type))
        return "SPECIAL_" + std::to_string(typeValue);
    // Other types share one count per type: type 12 ends as COLLECT_BLOCK_12 whatever its value.
    return std::to_string(type);
}
}

std::string IGMissionController::GetMissionItemSecurityKey(int layer, uint8_t type, uint8_t typeValue,
                                                           uint8_t subType, uint8_t subTypeValue)
{
    switch (layer)
    {
    case ETileObjectAttr::BLOCK:
        return "COLLECT_BLOCK_" + BlockKey(type, typeValue, subType, subTypeValue);
    case ETileObjectAttr::BOARD:
        return "COLLECT_BOARD_" + std::to_string(type);
    case ETileObjectAttr::OBSTACLE:
        return "COLLECT_OBSTACLE_" + std::to_string(type);
    case ETileObjectAttr::CHARACTER:
        return "COLLECT_CHARACTER";
    default:
        return "";
    }
}
}
