/*
 * Lets matches read a talent without creating the controller, and turns a purchase into one
 * gathered level that is sent at once.
 */
#include "versus/league/RoyalTalentController.h"

namespace game
{
const RoyalTalent* RoyalTalentController::MyTalent(RoyalTalent::ETalentType type)
{
    const QelAppController& hub = QelAppController::Instance();
    if (!hub.IsRegistered<RoyalTalentController>())
        return nullptr;
    const auto& model = hub.GetController<RoyalTalentController>()->Model;
    return model ? model->GetMyTalent(type) : nullptr;
}

// A model that is there already stays, so a second call neither loads the levels again nor loses
// purchases under way.
void RoyalTalentController::Init()
{
    if (!Model)
        Model = std::make_unique<RoyalTalentModel>();
}

void RoyalTalentController::UpgradeTalent(RoyalTalent::ETalentType inType,
                                          const RoyalTalentModel::Answered& ended)
{
    Model->UpdateMyTalent(inType, 1);
    Model->SaveServerData(ended);
}
}
