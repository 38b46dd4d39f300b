#pragma once

#include "platform/scene/Ref.h"

#include <cstdint>

namespace game
{
class GoodsTopUI;

// Coins that the player owns already and that still fly to the lobby's counter. That leaves them out until
// they land, whatever the server answers meanwhile.
class CoinFlight
{
public:
    CoinFlight(GoodsTopUI& counter, int64_t count);

    void Land(int64_t share);
    void End(); // the rest lands

private:
    platform::Ref<GoodsTopUI> _counter;
    int64_t _left;
};
}
