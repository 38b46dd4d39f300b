#include "events/week/EventAttendHelper.h"
#include "events/week/PopupEventAttend.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "server/api/calls/Surely.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class SevenDaysInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return EventAttendHelper::IsShowUI(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupEventAttend>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (EventAttendHelper::IsEnabledByEventAttend())
            EventAttendHelper::UpdateData(request::Surely(answers.Expect()));
    }
};

JOINS_LOBBY(SevenDaysInLobby, {.icon = ESideUIType::EVENT_ATTEND,
                               .popup = EEventPopup::EVENT_ATTEND,
                               .iconPath = "Prefab/MainUI/Side/OfferEventAttend"})
}
}
