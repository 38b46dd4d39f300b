/*
 * Opens the celebrity's popup when its lobby icon is pressed; a press while it is open adds no
 * second one.
 */
#include "events/celebrity/OfferTovelaEventStage.h"

#include "events/celebrity/PopupTovelaEventStage.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferTovelaEventStage)

void OfferTovelaEventStage::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupTovelaEventStage>();
}
}
