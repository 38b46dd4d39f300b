/*
 * Picks a picture for a number of coins by binary search in a list of thresholds.
 */
#include "lobby/shop/cells/CoinHeap.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(CoinHeap, _heaps, _grownAt)

void CoinHeap::Show(int coins)
{
    // The index is the number of thresholds not above coins: with 100 and 500 in _grownAt, 99
    // gives heap 0, 100 gives 1 and 500 gives 2. So _grownAt must ascend, and _heaps needs one
    // entry more than it, or at() throws.
    GetComponent<platform::Picture>()->sprite =
        _heaps.at(std::ranges::upper_bound(_grownAt, coins) - _grownAt.begin());
}
}
