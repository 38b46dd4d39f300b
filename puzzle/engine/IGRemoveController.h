#pragma once

#include "puzzle/engine/IGRuleController.h"

#include <vector>

namespace game
{
// Carries out every removal and every change of type: matches, special blocks and their combinations,
// skills, items. It asks the view for one effect an object and acts on what the view reports back.
class IGRemoveController : public IGRuleController
{
public:
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    // The cells that projectiles fly to. No other projectile picks them.
    std::vector<int>& ProjectileUsedList() { return _projectileUsedList; }

private:
    std::vector<int> _projectileUsedList;
};
}
