#include "events/streak/PopupWinningStreak.h"
#include "events/streak/WinningHelper.h"
#include "framework/ui/popups/PopupManager.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class StreakInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return WinningHelper::IsShowOffer(); }
    void OpenPopup() override
    {
        PopupManager& popups = PopupManager::Instance();
        if (!popups.Has(typeid(PopupWinningStreak))) // a tutorial may have shown it just now
            popups.Reserve<PopupWinningStreak>();
    }
};

JOINS_LOBBY(StreakInLobby, {.icon = ESideUIType::WINNINGSTREAK,
                            .popup = EEventPopup::WINNINGSTREAK,
                            .iconPath = "Prefab/MainUI/Side/OfferWinningStreak",
                            .obeysForce = true})
}
}
