#include "events/recommend/OfferRPEvent.h"

#include "events/recommend/PopupRecommendPoint.h"
#include "events/recommend/RPEventHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferRPEvent, ANI_Skeleton)

void OfferRPEvent::OnCreated()
{
    EventIcon::OnCreated();
    _staticData = RPEventHelper::GetEnableEventData();
    CountDown();
}

void OfferRPEvent::OnEnterLobby()
{
    if (RPEventHelper::IsFirstShow())
        return;
    QueuePopup(EEventPopup::RECOMMEND_POINT_EVENT);
    UserConfig::Instance().SetKey(RPEventHelper::ANNOUNCED_KEY, true);
}

void OfferRPEvent::SetUI()
{
    ANI_Skeleton->Play("idle1", true);
    CountDown();
}

void OfferRPEvent::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupRecommendPoint>();
}
}
