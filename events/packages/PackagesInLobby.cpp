/*
 * Joins the package offer to the lobby: the icon, the start of the player's days, and the
 * greeting. Refresh begins the days, and icon and greeting follow once the flag is known.
 */
#include "events/packages/OpenPackageHelper.h"
#include "events/packages/PopupOpenPackage.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "shell/home/EEventPopup.h"

namespace game
{
namespace
{
bool IsOffered()
{
    // IsEnabled alone is also true before the days begin, when there is no end to count down to.
    return OpenPackageHelper::HasBegun() && OpenPackageHelper::IsEnabled();
}

class PackagesInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return IsOffered(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (OpenPackageHelper::IsUpdate())
            OpenPackageHelper::UpdateData(answers.Expect());
    }
};

JOINS_LOBBY(PackagesInLobby,
            {.icon = ESideUIType::OPENPACKAGE, .iconPath = "Prefab/MainUI/Side/OfferOpenPackage"})

// Greets once on each device.
class NewPackages final : public Due
{
    // Opening the popup sets the mark that ends this.
    bool IsDue() const override { return IsOffered() && !OpenPackageHelper::IsFirstShow(); }
    Routine Co_Show() override { return Co_Open<PopupOpenPackage>(); }
};

IS_DUE(NewPackages, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::OPEN_PACKAGE)})
}
}
