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
    bool ShowsIcon() override { return OpenPackageHelper::HasBegun() && OpenPackageHelper::IsEnabled(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupOpenPackage>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (!OpenPackageHelper::IsUpdate())
            return;
        const auto answered = [done = answers.Expect()](bool success)
        {
            LobbyFeature::RefreshIcon(ESideUIType::OPENPACKAGE); // the lobby may have opened before
            done(success);
        };
        OpenPackageHelper::UpdateData(request::Surely(answered));
    }
};

JOINS_LOBBY(PackagesInLobby, {.icon = ESideUIType::OPENPACKAGE,
                              .popup = EEventPopup::OPEN_PACKAGE,
                              .iconPath = "Prefab/MainUI/Side/OfferOpenPackage"})
}
}
