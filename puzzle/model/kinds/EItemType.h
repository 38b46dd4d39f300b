#pragma once

namespace game
{
// What the player brings into a stage, by its id in the table of items.
struct EItemType
{
    static constexpr int ROCKET = 1003;
    static constexpr int PASSIVE_ITEM_3001 = 3001; // two more turns
    static constexpr int PASSIVE_ITEM_3002 = 3002; // a cross and a bomb
    static constexpr int PASSIVE_ITEM_3003 = 3003; // a mirror ball
};
}
