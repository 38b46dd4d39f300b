#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// A group of candles, all of them out, vanishes.
class IGInfluenceToCandleEffect final : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(std::vector<TileObject*> candles);

private:
    bool IsVanishingAlready() const;

    const TileObject* _firstCandle = nullptr;
};
}
