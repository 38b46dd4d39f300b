#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// An accordion folds by one cell, wherever it was hit: its button leaves, and the part before it becomes
// the button. With the last fold the base leaves too.
class IGInfluenceAccordionEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
    platform::Routine Co_Close(TileObject& button, int baseCell);
    // `rest` holds the cells from the base up to the one before the button.
    platform::Routine Co_Fold(TileObject& button, std::span<const int> rest);
    void MakeButton(TileObject& last, std::span<const int> chain);
};
}
