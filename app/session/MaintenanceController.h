#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IFocusUpdatable.h"

namespace game
{
// Tells the player of a break of the service, and of a sign-in that has run out while he was away.
class MaintenanceController final : public BaseController, public IFocusUpdatable
{
public:
    // True if a break is on, and its alert shows. Each table that the server sends is looked at once.
    bool CheckMaintenance();

    void OnEnterFocus(float inElapsedTime) override;
    void OnLeaveFocus() override;
};
}
