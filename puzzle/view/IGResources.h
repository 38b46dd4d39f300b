#pragma once

#include "puzzle/view/ESortingOrder.h"

#include <cstdint>
#include <span>
#include <string_view>

namespace game
{
// One template of the board. Pools, looks and effects name templates by these entries, which stand in
// IGResources.inc.
struct IGResources
{
    std::string_view PrefabPath;
    int SortingOrder = 0; // Given to all its renderers whenever it leaves its pool.
    int CreateCount = 0;  // Its pool begins with so many; with 0 it has no pool.

    constexpr bool IsEmpty() const { return PrefabPath.empty(); }
    constexpr bool operator==(const IGResources& other) const
    {
        return PrefabPath == other.PrefabPath && SortingOrder == other.SortingOrder;
    }

    // The look of a piece on that layer of the board, and the one over or under it. Empty for none.
    static IGResources ConvertType(int layer, uint8_t type, uint8_t typeValue);
    static IGResources ConvertSubType(int layer, uint8_t subType);

    static std::span<const IGResources> All();

#define ENTRY(name, path, order, count) static const IGResources name;
#include "puzzle/view/IGResources.inc"
#undef ENTRY
};

#define ENTRY(name, path, order, count)                                                                      \
    inline constexpr IGResources IGResources::name{"Prefab/InGame/" path, ESortingOrder::order, count};
#include "puzzle/view/IGResources.inc"
#undef ENTRY
}
