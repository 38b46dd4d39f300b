#include "events/week/OfferEventAttend.h"

#include "events/week/PopupEventAttend.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferEventAttend)

void OfferEventAttend::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupEventAttend>();
}
}
