/*
 * A number that names an entity in the record store, comparable and hashable.
 */
#pragma once

#include <cstddef>
#include <functional>

namespace game
{
// A number to which records are attached.
struct Entity
{
    int id = -1;

    static const Entity Null;

    constexpr bool operator==(const Entity&) const = default;
};

// Defined after the struct, since inside it the type is still incomplete.
inline constexpr Entity Entity::Null{};
}

template <>
struct std::hash<game::Entity>
{
    std::size_t operator()(const game::Entity& entity) const { return std::hash<int>()(entity.id); }
};
