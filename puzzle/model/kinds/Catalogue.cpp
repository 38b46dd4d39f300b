#include "puzzle/model/kinds/Catalogue.h"

#include "puzzle/view/IGResources.h"

namespace game
{
namespace
{
using platform::Color;

constexpr Color DEFAULT_COLOR = Color::Of255(71, 149, 201);
constexpr Color SPECIAL_COLOR = Color::Of255(250, 110, 205);
constexpr Color BLOCK_COLORS[] = {
    DEFAULT_COLOR,
    Color::Of255(244, 201, 175),
    Color::Of255(191, 245, 255),
    Color::Of255(254, 238, 62),
    Color::Of255(255, 159, 184),
    Color::Of255(51, 190, 255),
    Color::Of255(200, 244, 96),
    Color::Of255(255, 104, 100),
};

// The text at `number`, "NONE" beyond the list.
std::string_view NameAt(std::span<const std::string_view> names, int number)
{
    return number < std::ssize(names) ? names[number] : "NONE";
}

using Component = ETileObjectComponent;

constexpr uint64_t OBSTACLE_COMPONENTS[] = {
    Component::UNKNOWN,         Component::SPAWN_BLOCK,   Component::BOX,       Component::NUMBER_BOX,
    Component::FIRE_CRACKER,    Component::INSTRUMENT,    Component::KEY,       Component::KEY_BOX,
    Component::CANDLE,          Component::JAIL,          Component::PRISON,    Component::ROCKET_BOX,
    Component::BUBBLE,          Component::CHAIN_POP_BOX, Component::LUNCH_BOX, Component::FRUIT_BASKET,
    Component::WASHING_MACHINE, Component::COLOR_BOX,     Component::FISH_BOWL, Component::TEMP,
    Component::ACCORDION,
};

uint64_t BlockComponent(uint8_t type, uint8_t typeValue)
{
    switch (type)
    {
    case EBlockObjectType::NORMAL:
        return Component::NORMAL;
    case EBlockObjectType::PUDDING:
        return Component::PUDDING;
    case EBlockObjectType::MACARON:
        return Component::MACARON;
    case EBlockObjectType::GOTO_GOAL:
        return Component::GOTO_GOAL;
    case EBlockObjectType::CAN:
        return Component::CAN;
    case EBlockObjectType::BOMB:
    case EBlockObjectType::COUNTER_BOMB:
        return Component::BOMB;
    case EBlockObjectType::GHOST:
        return Component::GHOST;
    case EBlockObjectType::SPECIAL:
        return Component::GetSpecialTypeComponent(typeValue);
    default:
        return Component::UNKNOWN;
    }
}

uint64_t BoardComponent(uint8_t type)
{
    switch (type)
    {
    case EBoardObjectType::ICE:
        return Component::ICE;
    case EBoardObjectType::GRASS:
        return Component::GRASS;
    case EBoardObjectType::PAINT:
        return Component::PAINT;
    default:
        return Component::UNKNOWN;
    }
}

uint64_t BoundaryComponent(uint8_t type)
{
    switch (type)
    {
    case EBoundaryObjectType::WOOD_WALL:
        return Component::WOOD_WALL;
    case EBoundaryObjectType::STEEL_WALL:
        return Component::STEEL_WALL;
    default:
        return Component::UNKNOWN;
    }
}
}

const IGResources& ETileObjectAttr::ToInGameResources(int layer)
{
    switch (layer)
    {
    case BOARD:
        return IGResources::BOARD;
    case OBSTACLE:
        return IGResources::OBSTACLE;
    case TRIGGER:
        return IGResources::TRIGGER;
    case ROAD:
        return IGResources::ROAD;
    case BOUNDARY:
        return IGResources::BOUNDARY;
    case CHARACTER:
        return IGResources::CHARACTER;
    default:
        return IGResources::BLOCK;
    }
}

Color ETileObjectAttr::ToDefaultColor()
{
    return DEFAULT_COLOR;
}

Color ETileObjectAttr::ToColor(int layer, uint8_t typeValue)
{
    if (layer == BLOCK && typeValue == 7)
        return Color::Of255(250, 122, 37);
    return layer == BLOCK ? EBlockObjectType::ToColor(EBlockObjectType::NORMAL, typeValue) : DEFAULT_COLOR;
}

Color EBlockObjectType::ToColor(uint8_t type, uint8_t typeValue)
{
    if (type == SPECIAL)
        return SPECIAL_COLOR;
    return type == NORMAL && typeValue < std::size(BLOCK_COLORS) ? BLOCK_COLORS[typeValue] : DEFAULT_COLOR;
}

uint8_t EBlockObjectTypeValue::Special::ConvertBlockType(int patternId)
{
    const auto within = [patternId](int first, int last) { return first <= patternId && patternId <= last; };
    if (within(401, 402))
        return SPECIAL_4L;
    if (patternId == 403)
        return SPECIAL_22;
    if (within(501, 502))
        return SPECIAL_5L;
    if (patternId == 503 || within(511, 514) || within(521, 524) || within(611, 618) || within(621, 624))
        return SPECIAL_5TL;
    if (within(711, 714) || patternId == 900)
        return SPECIAL_7T;
    return NONE;
}

uint64_t ETileObjectComponent::ToMainComponent(int layer, uint8_t type, uint8_t typeValue)
{
    switch (layer)
    {
    case ETileObjectAttr::BLOCK:
        return BlockComponent(type, typeValue);
    case ETileObjectAttr::BOARD:
        return BoardComponent(type);
    case ETileObjectAttr::OBSTACLE:
        return type < std::size(OBSTACLE_COMPONENTS) ? OBSTACLE_COMPONENTS[type] : UNKNOWN;
    case ETileObjectAttr::BOUNDARY:
        return BoundaryComponent(type);
    default:
        return UNKNOWN;
    }
}

uint64_t ETileObjectComponent::GetSpecialTypeComponent(uint8_t typeValue)
{
    constexpr uint64_t SPECIALS[] = {UNKNOWN, SPECIAL_22, SPECIAL_4L, SPECIAL_5TL, SPECIAL_5L, SPECIAL_7T};
    return typeValue < std::size(SPECIALS) ? SPECIALS[typeValue] : UNKNOWN;
}

uint64_t ETileObjectComponent::ToSubComponent(int layer, uint8_t subType, uint8_t)
{
    if (layer == ETileObjectAttr::BLOCK && subType == EBlockObjectSubType::NOTE)
        return NOTE;
    if (layer == ETileObjectAttr::BLOCK && subType == EBlockObjectSubType::BUBBLE)
        return BUBBLE;
    if (layer == ETileObjectAttr::BOARD && subType == EBoardObjectSubType::CLOUD)
        return CLOUD;
    return UNKNOWN;
}

int EScore::ToScore(uint8_t type, uint8_t)
{
    if (type == EBlockObjectType::NORMAL)
        return BLOCK_NORMAL;
    return type == EBlockObjectType::SPECIAL ? BLOCK_SPECIAL_COMMON : 0;
}

int EScore::ToCombineScore(uint8_t typeValue)
{
    constexpr int SCORES[] = {2000, 2500, 0, 3000, 4000, 3000, 3500, 4500, 4000, 5000, 6000};
    const int place = typeValue - EBlockObjectTypeValue::Special::SPECIAL_22_22;
    return place >= 0 && place < std::ssize(SCORES) ? SCORES[place] : 0;
}

std::string_view EBlockObjectType::ToString(uint8_t type)
{
    if (type == SPECIAL)
        return "SPECIAL";
    if (type == GHOST)
        return "GHOST";
    constexpr std::string_view NAMES[] = {"NONE",      "NORMAL", "PUDDING", "MACARON",
                                          "GOTO_GOAL", "CAN",    "BOMB",    "COUNTER_BOMB"};
    return NameAt(NAMES, type);
}

std::string_view EBlockObjectSubType::ToString(uint8_t subType)
{
    constexpr std::string_view NAMES[] = {"NONE", "NOTE", "BEE", "MACARON", "BUBBLE"};
    return NameAt(NAMES, subType);
}

std::string_view EBoardObjectType::ToString(uint8_t type)
{
    constexpr std::string_view NAMES[] = {"NONE", "ICE", "GRASS", "PAINT"};
    return NameAt(NAMES, type);
}

std::string_view EBoardObjectSubType::ToString(uint8_t subType)
{
    return subType == CLOUD ? "CLOUD" : "NONE";
}

std::string_view EObstacleObjectType::ToString(uint8_t type)
{
    constexpr std::string_view NAMES[] = {
        "NONE",      "SPAWN",         "BOX",       "NUMBER_BOX",   "FIRE_CRACKER",    "INSTRUMENT",
        "KEY",       "KEY_BOX",       "CANDLE",    "JAIL",         "PRISON",          "ROCKET_BOX",
        "BUBBLE",    "CHAIN_POP_BOX", "LUNCH_BOX", "FRUIT_BASKET", "WASHING_MACHINE", "COLOR_BOX",
        "FISH_BOWL", "TEMP",          "ACCORDION"};
    return NameAt(NAMES, type);
}

std::string_view ERoadObjectType::ToString(uint8_t type)
{
    constexpr std::string_view NAMES[] = {"NONE", "NORMAL_ROAD", "STAR_ROAD", "CLOUD_ROAD"};
    return NameAt(NAMES, type);
}

std::string_view ETriggerObjectType::ToString(uint8_t type)
{
    constexpr std::string_view NAMES[] = {"NONE", "GOAL_POINT", "WARP_IN", "WARP_OUT"};
    return NameAt(NAMES, type);
}

std::string_view EBoundaryObjectType::ToString(uint8_t type)
{
    constexpr std::string_view NAMES[] = {"NONE", "WOOD_WALL_BOUNDARY", "STEEL_WALL_BOUNDARY"};
    return NameAt(NAMES, type);
}

std::string_view ECharacterObjectType::ToString(uint8_t type)
{
    constexpr std::string_view NAMES[] = {"NONE", "USER", "JOY"};
    return NameAt(NAMES, type);
}
}
