#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/QelAppController.h"
#include "versus/league/RoyalTalentModel.h"

#include <memory>

namespace game
{
// Holds the player's talents from the first look at the versus page on.
class RoyalTalentController final : public BaseController
{
public:
    static RoyalTalentController& GetController()
    {
        return QelAppController::Instance().GetOrRegister<RoyalTalentController>();
    }
    // For matches. None where nobody has looked at the versus page, as in a stage that is tried out.
    static const RoyalTalent* MyTalent(RoyalTalent::ETalentType type);

    // Buys one level of that talent.
    void UpgradeTalent(RoyalTalent::ETalentType inType, const RoyalTalentModel::Answered& ended = {});

    std::unique_ptr<RoyalTalentModel> Model; // None until Init.

    void Init() override;
    void Release() override { Model = nullptr; }
};
}
