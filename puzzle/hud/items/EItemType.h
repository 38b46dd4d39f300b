#pragma once

namespace game
{
// The items that are used on the board, by their ids in the table `item`.
struct EItemType
{
    static constexpr int INGAME_ITEM_4001 = 4001; // a missile for one cell
    static constexpr int INGAME_ITEM_4002 = 4002; // a row
    static constexpr int INGAME_ITEM_4003 = 4003; // a column
};
}
