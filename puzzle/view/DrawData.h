#pragma once

#include "puzzle/view/background/CandleTileShapePainter.h"
#include "puzzle/view/background/PaintTileShapePainter.h"

#include <array>
#include <cstdint>
#include <string>
#include <variant>

namespace game
{
class IGEngine;
struct RemoveInfo;
struct SpawnAssignData;

// What goes with a draw code; mostly nothing. The type of a value tells what it means.
//
//     block.Look().Draw(ETileDrawType::ALPHA, {0.5f});
//     SetAlpha(data.Get<float>());
class DrawData
{
public:
    using Item = std::variant<std::monostate,
                              bool,        // Danger, a combination, or animated.
                              float,       // An alpha.
                              int,         // A kind of bullet.
                              uint8_t,     // A step of the washing machine.
                              uint32_t,    // A side, as an EDirection.
                              std::string, // The sender of a bomb.
                              IGEngine*, const RemoveInfo*, const SpawnAssignData*, StaticTileShapeResult,
                              StaticWayShapeResult>;

    DrawData() = default;
    DrawData(Item first, Item second = {}) : _items{std::move(first), std::move(second)} {}

    bool IsEmpty() const { return std::holds_alternative<std::monostate>(_items[0]); }
    // None when something else, or nothing, stands at that place.
    template <class T>
    const T* Find(size_t place = 0) const
    {
        return std::get_if<T>(&_items[place]);
    }
    template <class T>
    T Get(size_t place = 0, T otherwise = {}) const
    {
        const T* found = Find<T>(place);
        return found ? *found : otherwise;
    }

private:
    std::array<Item, 2> _items;
};
}
