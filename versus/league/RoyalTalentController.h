#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/QelAppController.h"
#include "versus/league/RoyalTalent.h"

namespace game
{
// The player's talents. None can be earned yet.
class RoyalTalentModel
{
public:
    const RoyalTalent* GetMyTalent(RoyalTalent::ETalentType type) const { return nullptr; }
    int GetTotalLevel() const { return 0; }
    int GetLevelLimit(int clearedStage) const { return 0; }
};

class RoyalTalentController final : public BaseController
{
public:
    static RoyalTalentController& GetController()
    {
        return QelAppController::Instance().GetOrRegister<RoyalTalentController>();
    }

    RoyalTalentModel Model;

    void Init() override {}
    void Release() override {}
    void OnReadyToEnterLobby() override {}
    void OnEnterLobby() override {}
    void OnLeaveLobby() override {}
};
}
