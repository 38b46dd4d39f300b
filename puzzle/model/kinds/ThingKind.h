#pragma once

#include "puzzle/model/EConfig.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/kinds/TileObjectComponentData.h"

#include <array>
#include <iterator>

namespace game
{
// A line of Kinds.def.
struct ThingKind
{
    enum Extent : uint8_t
    {
        CELL,
        SQUARE,  // Two by two cells, handled by the top left one.
        CLUSTER, // All cells that touch act together.
        CHAIN,   // A path of cells.
    };
    enum AfterMission : uint8_t
    {
        STAYS,
        IS_EMPTY,
        LEAVES,
    };
    static constexpr int NEEDED = -1;
    static constexpr int COLOURS = EConfig::Balance::RESPAWN_NORMAL_BLOCK_MAX_COUNT;

    int layer = ETileObjectAttr::NONE;
    uint8_t type = 0;
    std::string_view text = "NONE"; // In logs.
    uint64_t abilities = TileObjectComponentData::NONE;

    // ---- In stage texts
    // Empty if they can't name it.
    std::string_view name = {};
    // The highest number that may stand behind the name.
    int most = 1;
    // Used if the text names no number; NEEDED when it has to.
    int value = 1;
    Extent extent = CELL;

    // ---- In missions
    // Gives as many mission objects as the player wants.
    bool endless = false;
    // What it gives flies to the counter.
    bool showsIcon = false;
    // What becomes of an obstacle when enough is collected of what it gives.
    AfterMission afterMission = STAYS;
};

// All kinds, behind one for numbers that mean nothing. The bases lend the names that Kinds.def uses.
struct ThingKinds : private ThingKind, private TileObjectComponentData
{
    static constexpr ThingKind ALL[] = {
        {},
#define KIND(attribute, constant, number, label, components, ...)                                            \
    {.layer = ETileObjectAttr::attribute,                                                                    \
     .type = number,                                                                                         \
     .text = label,                                                                                          \
     .abilities = components __VA_OPT__(, ) __VA_ARGS__},
#include "puzzle/model/kinds/Kinds.def"
    };
};

// The place of each number's kind among them.
template <int LAYER>
inline constexpr std::array<uint8_t, 256> THING_KIND_PLACES = []
{
    std::array<uint8_t, 256> places{};
    for (uint8_t place = 1; place < std::size(ThingKinds::ALL); ++place)
    {
        if (ThingKinds::ALL[place].layer == LAYER)
            places[ThingKinds::ALL[place].type] = place;
    }
    return places;
}();

template <int LAYER>
constexpr const ThingKind& KindOf(uint8_t type)
{
    return ThingKinds::ALL[THING_KIND_PLACES<LAYER>[type]];
}
}
