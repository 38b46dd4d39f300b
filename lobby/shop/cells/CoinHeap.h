#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/ui/Picture.h"

namespace game
{
// Gives its object's picture the heap that fits a number of coins.
class CoinHeap final : public QELBehaviour
{
public:
    void Show(int coins);

private:
    std::vector<platform::Sprite> _heaps;
    std::vector<int> _grownAt; // From so many coins on, the next heap shows.
};
}
