#include "events/celebrity/PopupTovelaEventStage.h"
#include "events/celebrity/TovelaEventStageHelper.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "server/api/calls/Surely.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class CelebrityStagesInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return TovelaEventStageHelper::IsShowUI(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupTovelaEventStage>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (TovelaEventStageHelper::IsEnabledByEventAttend())
            TovelaEventStageHelper::UpdateData(request::Surely(answers.Expect()));
    }
};

JOINS_LOBBY(CelebrityStagesInLobby, {.icon = ESideUIType::TOVELA_STAGE,
                                     .popup = EEventPopup::TOVELA_STAGE,
                                     .iconPath = "Prefab/MainUI/Side/OfferTovelaEventStage"})
}
}
