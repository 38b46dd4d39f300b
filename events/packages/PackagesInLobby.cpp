#include "events/packages/OpenPackageHelper.h"
#include "events/packages/PopupOpenPackage.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "server/api/calls/Surely.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class PackagesInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return OpenPackageHelper::IsEnabled(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupOpenPackage>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (OpenPackageHelper::IsUpdate())
            OpenPackageHelper::UpdateData(request::Surely(answers.Expect()));
    }
};

JOINS_LOBBY(PackagesInLobby, {.icon = ESideUIType::OPENPACKAGE,
                              .popup = EEventPopup::OPEN_PACKAGE,
                              .iconPath = "Prefab/MainUI/Side/OfferOpenPackage"})
}
}
