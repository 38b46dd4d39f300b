#include "guild/chest/OfferFamChest.h"

#include "framework/core/files/UserConfig.h"
#include "framework/ui/popups/PopupManager.h"
#include "guild/chest/FamChestHelper.h"
#include "guild/chest/PopupFamChest.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferFamChest)

void OfferFamChest::OnEnterLobby()
{
    const auto seen = UserConfig::Instance().GetKey<std::string>(PopupFamChest::KEY_START_TIME);
    const std::string start = FamChestHelper::GetStartTime();
    if (!start.empty() && seen != start)
        QueuePopup(EEventPopup::FAM_CHEST);
}

void OfferFamChest::OnButtonEvent(platform::Button&)
{
    PopupManager::Instance().Reserve<PopupFamChest>();
}
}
