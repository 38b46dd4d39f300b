#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// A bowl whose four fish come up and dive by turns. The rules leave it alone while they do, until this
// look makes it idle again.
class ObstacleFishBowlTypeAnimation final : public IGBaseAnimationObject
{
public:
    static constexpr int ALL_FISH = 0;

    void Clear() override;
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data) override;

    // The fish are numbered like the cells, from 1 in reading order.
    void SetFishActive(bool enable, int fishIndex = ALL_FISH);

private:
    void ShowTouch(const TileObject& bowl);
    platform::Routine Co_ChangeStatus(TileObject& bowl, bool hasFish);

    bool IsHit = false; // Hit since the fish came up.
};
}
