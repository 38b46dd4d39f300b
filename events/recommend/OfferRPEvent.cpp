#include "events/recommend/OfferRPEvent.h"

#include "events/recommend/PopupRecommendPoint.h"
#include "events/recommend/RPEventHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferRPEvent)

void OfferRPEvent::OnEnterLobby()
{
    if (RPEventHelper::IsFirstShow())
        return;
    QueuePopup(EEventPopup::RECOMMEND_POINT_EVENT);
    UserConfig::Instance().SetKey(RPEventHelper::ANNOUNCED_KEY, true);
}

void OfferRPEvent::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupRecommendPoint>();
}
}
