// What the chest of a guild brings along to the lobby.
#include "framework/ui/popups/PopupManager.h"
#include "guild/chest/FamChestHelper.h"
#include "guild/chest/PopupFamChest.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class ChestInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return FamChestHelper::IsEnabledByFamChest(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupFamChest>(); }
};

JOINS_LOBBY(ChestInLobby, {.icon = ESideUIType::FAM_CHEST,
                           .popup = EEventPopup::FAM_CHEST,
                           .iconPath = "Prefab/MainUI/Side/OfferFamChest",
                           .obeysForce = true})
}
}
