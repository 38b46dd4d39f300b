#include "events/week/OfferEventAttend.h"

#include "events/week/EventAttendHelper.h"
#include "events/week/PopupEventAttend.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferEventAttend)

void OfferEventAttend::OnEnterLobby()
{
    if (EventAttendHelper::IsNeedReward().isDue)
        QueuePopup(EEventPopup::EVENT_ATTEND);
}

void OfferEventAttend::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupEventAttend>();
}
}
