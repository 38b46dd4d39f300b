#include "events/stars/PopupStarCollector.h"
#include "events/stars/StarCollectorHelper.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "server/api/calls/Surely.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class StarCollectorInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return StarCollectorHelper::IsJoined(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupStarCollector>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (StarCollectorHelper::IsEnabledByStarCollector())
            StarCollectorHelper::UpdateData(request::Surely(answers.Expect()));
    }
};

JOINS_LOBBY(StarCollectorInLobby, {.icon = ESideUIType::STAR_COLLECTOR,
                                   .popup = EEventPopup::STAR_COLLECTOR,
                                   .iconPath = "Prefab/MainUI/Side/OfferStarCollector",
                                   .obeysForce = true})
}
}
