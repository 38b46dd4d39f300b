#include "events/week/OfferEventAttend.h"

#include "events/week/EventAttendHelper.h"
#include "events/week/PopupEventAttend.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferEventAttend, ANI_Skeleton)

void OfferEventAttend::OnCreated()
{
    EventIcon::OnCreated();
    _staticData = EventAttendHelper::GetEnableEventData();
    CountDown();
}

void OfferEventAttend::OnEnterLobby()
{
    if (EventAttendHelper::IsNeedReward().isDue)
        QueuePopup(EEventPopup::EVENT_ATTEND);
}

void OfferEventAttend::SetUI()
{
    ANI_Skeleton->Play("idle1", true);
    CountDown();
}

void OfferEventAttend::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupEventAttend>();
}
}
