// What the chest of a guild brings along to the lobby.
#include "framework/core/files/UserConfig.h"
#include "guild/chest/FamChestHelper.h"
#include "guild/chest/PopupFamChest.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "shell/home/EEventPopup.h"

namespace game
{
namespace
{
// Leaves the decision to the helper's switch; as that always answers false, the icon stays away.
class ChestInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return FamChestHelper::IsEnabledByFamChest(); }
};

JOINS_LOBBY(ChestInLobby, {.icon = ESideUIType::FAM_CHEST,
                           .iconPath = "Prefab/MainUI/Side/OfferFamChest",
                           .obeysForce = true})

// Each one greets once.
class NewChest final : public Due
{
    bool IsDue() const override
    {
        // The switch is asked first, because without an event the start time is empty and would
        // differ from any older one in SEEN_CHEST. While the event runs, this stays true until the
        // key holds its start time, and a later start makes it due again.
        return FamChestHelper::IsEnabledByFamChest() &&
               UserConfig::Instance().GetKey(PopupFamChest::SEEN_CHEST) != FamChestHelper::GetStartTime();
    }
    Routine Co_Show() override { return Co_Open<PopupFamChest>(); }
};

IS_DUE(NewChest, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::FAM_CHEST)})
}
}
