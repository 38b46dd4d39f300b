/*
 * Turns a tap on the event's icon into the recommend point popup, and opens none while one is
 * already open.
 */
#include "events/recommend/OfferRPEvent.h"

#include "events/recommend/PopupRecommendPoint.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferRPEvent)

void OfferRPEvent::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupRecommendPoint>();
}
}
