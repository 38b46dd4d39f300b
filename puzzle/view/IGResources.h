#pragma once

#include <string_view>

namespace game
{
// Names an object template and the sorting order that its renderers start from.
// Object pools are kept by it.
struct IGResources
{
    std::string_view PrefabPath;
    int SortingOrder = 0;

    constexpr bool IsEmpty() const { return PrefabPath.empty(); }
    constexpr bool operator==(const IGResources&) const = default;

    static const IGResources BLOCK;
    static const IGResources BOARD;
    static const IGResources OBSTACLE;
    static const IGResources CHARACTER;
    static const IGResources ROAD;
    static const IGResources BOUNDARY;
    static const IGResources TRIGGER;

    static const IGResources BLOCK_TYPE_BOMB;
};

inline constexpr IGResources IGResources::BLOCK{"Prefab/InGame/TileObject/Block", -999};
inline constexpr IGResources IGResources::BOARD{"Prefab/InGame/TileObject/Board", -999};
inline constexpr IGResources IGResources::OBSTACLE{"Prefab/InGame/TileObject/Obstacle", -999};
inline constexpr IGResources IGResources::CHARACTER{"Prefab/InGame/TileObject/Character", -999};
inline constexpr IGResources IGResources::ROAD{"Prefab/InGame/TileObject/Road", -999};
inline constexpr IGResources IGResources::BOUNDARY{"Prefab/InGame/TileObject/Boundary", -999};
inline constexpr IGResources IGResources::TRIGGER{"Prefab/InGame/TileObject/Trigger", -999};

inline constexpr IGResources IGResources::BLOCK_TYPE_BOMB{
    "Prefab/InGame/Effector/FX2_RoyalBomb/FX2_RoyalBomb", 6};
}
