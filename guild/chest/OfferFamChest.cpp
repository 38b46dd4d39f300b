/*
 * Reserves the chest's popup with the PopupManager when the icon is pressed.
 */
#include "guild/chest/OfferFamChest.h"

#include "framework/ui/popups/PopupManager.h"
#include "guild/chest/PopupFamChest.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferFamChest)

void OfferFamChest::OnButtonEvent(platform::Button&)
{
    PopupManager::Instance().Reserve<PopupFamChest>();
}
}
