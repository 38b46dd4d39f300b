/*
 * Answers questions about the kinds of things on a stage: their resources, colours, abilities,
 * scores and texts. Kinds.def is read several times, each time with a different macro defined:
 * first for checks at compile time, later for the cases of a switch. Texts, mission rules and
 * nearly all abilities are looked up through KindOf by layer and number, so they follow the table
 * without edits here. Colours, combination scores and pattern numbers are written out in this
 * file. No function keeps state between calls.
 */
#include "puzzle/model/kinds/Catalogue.h"

#include "puzzle/view/IGResources.h"

#include <algorithm>

namespace game
{
namespace
{
using platform::Color;

constexpr Color DEFAULT_COLOR = Color::Of255(71, 149, 201);
constexpr Color SPECIAL_COLOR = Color::Of255(250, 110, 205);
// The position is the type value of a normal block, so reordering the list recolours blocks. Entry
// 0 is the default colour; 1 to 7 have their own.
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

// Numbers count up from 1. Only special blocks and what follows them stand apart.
constexpr bool HasItsOwnNumber(int layer, int number)
{
    const auto count = [layer](int wanted)
    {
        return std::ranges::count_if(ThingKinds::ALL, [=](const ThingKind& kind)
                                     { return kind.layer == layer && kind.type == wanted; });
    };
    // Below SPECIAL, the number 5 passes only if exactly one kind of the layer has 5 and exactly
    // one has 4. The number 1 has nothing before it, and numbers from SPECIAL up may leave gaps.
    // That limit comes from the block types but applies to every layer.
    return count(number) == 1 &&
           (number == 1 || number >= EBlockObjectType::SPECIAL || count(number - 1) == 1);
}

constexpr bool HasItsOwnName(const ThingKind& kind)
{
    // Names have to be unique across all layers, not just within one; kinds without a name are
    // exempt.
    return kind.name.empty() || std::ranges::count(ThingKinds::ALL, kind.name, &ThingKind::name) == 1;
}

// Each row becomes two static_asserts, so a clash in the table stops the build and costs nothing
// at run time.
#define KIND(layer, constant, number, ...)                                                                   \
    static_assert(HasItsOwnNumber(ETileObjectAttr::layer, number),                                           \
                  #layer " " #constant " has the number of another kind, or none has the one before it");    \
    static_assert(HasItsOwnName(KindOf<ETileObjectAttr::layer>(number)),                                     \
                  #layer " " #constant " has the name of another kind");
#include "puzzle/model/kinds/Kinds.def"

// IsLocateOnBlock lists its sub types by hand. This ties that list to the table in both
// directions: a row with abilities that the list lacks fails, and so does a listed sub type
// without abilities.
#define BLOCK_SUB(constant, number, ...)                                                                     \
    static_assert(EBlockObjectSubType::IsLocateOnBlock(number) ==                                            \
                      (KindOf<ETileObjectAttr::BLOCK_SUB>(number).abilities != 0),                           \
                  "what has abilities lies on its block, so IsLocateOnBlock has to know " #constant);
#include "puzzle/model/kinds/Kinds.def"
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
    // BLOCK and any unknown layer end up here.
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
    // Only this function treats 7 apart. EBlockObjectType::ToColor gives a normal block of type
    // value 7 the last entry of BLOCK_COLORS instead.
    if (layer == BLOCK && typeValue == 7)
        return Color::Of255(250, 122, 37);
    return layer == BLOCK ? EBlockObjectType::ToColor(EBlockObjectType::NORMAL, typeValue) : DEFAULT_COLOR;
}

Color EBlockObjectType::ToColor(uint8_t type, uint8_t typeValue)
{
    if (type == SPECIAL)
        return SPECIAL_COLOR;
    // The range is tested before the list is read: type value 8 is already past the end and gets
    // the default colour.
    return type == NORMAL && typeValue < std::size(BLOCK_COLORS) ? BLOCK_COLORS[typeValue] : DEFAULT_COLOR;
}

// Patterns are grouped by ranges of their numbers: 512 lies within 511 to 514 and gives
// SPECIAL_5TL. Numbers in the gaps, such as 404 or 515, give NONE. Note that 503 doesn't go with
// 501 and 502.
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
        // All special blocks share one type, so their abilities hang on the type value; for other
        // blocks the type alone decides.
        return EBlockObjectType::IsSpecial(type) ? GetSpecialTypeComponent(typeValue)
                                                 : KindOf<ETileObjectAttr::BLOCK>(type).abilities;
    case ETileObjectAttr::BOARD:
        return KindOf<ETileObjectAttr::BOARD>(type).abilities;
    case ETileObjectAttr::OBSTACLE:
        return KindOf<ETileObjectAttr::OBSTACLE>(type).abilities;
    case ETileObjectAttr::BOUNDARY:
        return KindOf<ETileObjectAttr::BOUNDARY>(type).abilities;
    default:
        return UNKNOWN;
    }
}

uint64_t ETileObjectComponent::GetSpecialTypeComponent(uint8_t typeValue)
{
    switch (typeValue)
    {
// Each row of the table becomes a case, so two special blocks with the same number don't compile.
#define SPECIAL_BLOCK(constant, value, abilities)                                                            \
    case value:                                                                                              \
        return abilities;
#include "puzzle/model/kinds/Kinds.def"
    default:
        return UNKNOWN;
    }
}

// Only blocks and boards get abilities from their sub type; other layers give UNKNOWN.
uint64_t ETileObjectComponent::ToSubComponent(int layer, uint8_t subType, uint8_t)
{
    switch (layer)
    {
    case ETileObjectAttr::BLOCK:
        return KindOf<ETileObjectAttr::BLOCK_SUB>(subType).abilities;
    case ETileObjectAttr::BOARD:
        return KindOf<ETileObjectAttr::BOARD_SUB>(subType).abilities;
    default:
        return UNKNOWN;
    }
}

int EScore::ToScore(uint8_t type, uint8_t)
{
    if (type == EBlockObjectType::NORMAL)
        return BLOCK_NORMAL;
    return type == EBlockObjectType::SPECIAL ? BLOCK_SPECIAL_COMMON : 0;
}

int EScore::ToCombineScore(uint8_t typeValue)
{
    // Scores are found by distance from SPECIAL_22_22, which is 101: SPECIAL_22_5L is 105, takes
    // place 4 and scores 4000. The 0 at place 2 fills the gap at 103, so that later scores keep
    // their places. Values below 101 give a negative place and score 0.
    constexpr int SCORES[] = {2000, 2500, 0, 3000, 4000, 3000, 3500, 4500, 4000, 5000, 6000};
    const int place = typeValue - EBlockObjectTypeValue::Special::SPECIAL_22_22;
    return place >= 0 && place < std::ssize(SCORES) ? SCORES[place] : 0;
}

// This and the ToString functions below return a kind's text, which the checks above don't cover;
// they compare only names.
std::string_view EBlockObjectType::ToString(uint8_t type)
{
    return KindOf<ETileObjectAttr::BLOCK>(type).text;
}

std::string_view EBlockObjectSubType::ToString(uint8_t subType)
{
    return KindOf<ETileObjectAttr::BLOCK_SUB>(subType).text;
}

std::string_view EBoardObjectType::ToString(uint8_t type)
{
    return KindOf<ETileObjectAttr::BOARD>(type).text;
}

std::string_view EBoardObjectSubType::ToString(uint8_t subType)
{
    return KindOf<ETileObjectAttr::BOARD_SUB>(subType).text;
}

std::string_view EObstacleObjectType::ToString(uint8_t type)
{
    return KindOf<ETileObjectAttr::OBSTACLE>(type).text;
}

std::string_view ERoadObjectType::ToString(uint8_t type)
{
    return KindOf<ETileObjectAttr::ROAD>(type).text;
}

std::string_view ETriggerObjectType::ToString(uint8_t type)
{
    return KindOf<ETileObjectAttr::TRIGGER>(type).text;
}

std::string_view EBoundaryObjectType::ToString(uint8_t type)
{
    return KindOf<ETileObjectAttr::BOUNDARY>(type).text;
}

std::string_view ECharacterObjectType::ToString(uint8_t type)
{
    return KindOf<ETileObjectAttr::CHARACTER>(type).text;
}

bool EObstacleObjectType::IsShowMissionIcon(uint8_t type)
{
    return KindOf<ETileObjectAttr::OBSTACLE>(type).showsIcon;
}

bool EObstacleObjectType::IsToEmptyMissionCompleted(uint8_t type)
{
    // Kinds that leave pass this test too, so it includes whatever IsDestroyableMissionCompleted
    // accepts.
    return KindOf<ETileObjectAttr::OBSTACLE>(type).afterMission != ThingKind::STAYS;
}

bool EObstacleObjectType::IsDestroyableMissionCompleted(uint8_t type)
{
    return KindOf<ETileObjectAttr::OBSTACLE>(type).afterMission == ThingKind::LEAVES;
}
}
