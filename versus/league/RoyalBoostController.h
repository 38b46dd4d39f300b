#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/QelAppController.h"
#include "versus/league/RoyalBoost.h"

#include <functional>
#include <optional>

namespace game
{
// The boost that the player has drawn for his next quick match. None can be drawn yet.
class RoyalBoostController final : public BaseController
{
public:
    using Callback = std::function<void()>;

    static RoyalBoostController& GetController()
    {
        return QelAppController::Instance().GetOrRegister<RoyalBoostController>();
    }
    // Boosts apply to the present game: a quick match that is no lesson.
    static bool IsRoyalBoostEnable();

    std::optional<RoyalBoost> CurrentBoost;
    // 0 unless the present boost is of that type. It doesn't ask whether boosts apply.
    float GetCurrentBoostValue(RoyalBoost::EBoostType type) const
    {
        return CurrentBoost && CurrentBoost->type == type ? CurrentBoost->value : 0;
    }
    void ClearFromServer(const Callback& done = {}) {} // it is used up there; here it helps in this match
    void ClearBoost(const Callback& done = {}) { CurrentBoost.reset(); }

    void Init() override {}
    void Release() override {}
    void OnReadyToEnterLobby() override {}
    void OnEnterLobby() override {}
    void OnLeaveLobby() override {}
};
}
