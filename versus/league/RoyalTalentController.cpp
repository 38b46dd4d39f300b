#include "versus/league/RoyalTalentController.h"

#include "framework/core/waits/AwaitedCallbacks.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
// They come at his first look at the versus page, unless that call has failed.
class LevelsOfTalents final : public LobbyFeature
{
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (QelAppController::Instance().IsRegistered<RoyalTalentController>() &&
            !RoyalTalentModel::IsKnown())
            RoyalTalentModel::LoadLevels(answers.Expect());
    }
};

JOINS_LOBBY(LevelsOfTalents, {})
}

const RoyalTalent* RoyalTalentController::MyTalent(RoyalTalent::ETalentType type)
{
    const QelAppController& hub = QelAppController::Instance();
    if (!hub.IsRegistered<RoyalTalentController>())
        return nullptr;
    const auto& model = hub.GetController<RoyalTalentController>()->Model;
    return model ? model->GetMyTalent(type) : nullptr;
}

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
