#pragma once

#include "puzzle/model/records/Versus.h"
#include "versus/hud/effects/ShotEffect.h"

#include <optional>

namespace game
{
// An opponent's bomb flies to the cell that is reserved for it, and lies there, unless the player shrugs it
// off. The cell becomes free however this ends.
class IGBlitzSpawnPrisonEffect final : public ShotEffect
{
public:
    platform::Routine Co_PlayEffect(BlitzStartBombEffect bomb);
    void Dispose() override;

private:
    void FreeCell();

    std::optional<int> _reservedCell;
};
}
