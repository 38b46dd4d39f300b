#include "events/stars/OfferStarCollector.h"

#include "events/stars/PopupStarCollector.h"
#include "events/stars/StarCollectorHelper.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "server/model/ServerModel.h"
#include "server/records/events/UserStarCollectorInfo.h"
#include "server/records/player/EUserFlag.h"
#include "shell/lobby/Lobby.h"

namespace game
{
FIELDS(OfferStarCollector, ANI_Star)

void OfferStarCollector::OnCreated()
{
    EventIcon::OnCreated();
    IdleByChance(*ANI_Star);
}

bool OfferStarCollector::IsRewardWaiting()
{
    const auto event = StarCollectorHelper::GetEnableEventData();
    const auto mine = ServerModel::Instance().user_star_collector_info();
    return event && mine && QelExtensionMethod::IsNullOrEmpty(mine->rewarded()) &&
           TimeManager::WholeSeconds(event->GetLeftTimeByEndTime()) < 1;
}

void OfferStarCollector::OnEnterLobby()
{
    _isEnterLobby = true;
    _isRewared = IsRewardWaiting();
    const bool isNew = StarCollectorHelper::IsPlaying() &&
                       ServerModel::Instance().GetUserFlag(EUserFlag::OPEN_STARCOLLECOTR_SEASON) !=
                           StarCollectorHelper::GetStartTime();
    if (_isRewared || isNew)
        QueuePopup(EEventPopup::STAR_COLLECTOR);
}

void OfferStarCollector::OnNewSecond()
{
    EventIcon::OnNewSecond();
    if (!_isEnterLobby || _isRewared || !GetObject().IsActive() || !IsRewardWaiting() ||
        !Lobby::IsAt(EPageType::HOME))
        return;
    _isRewared = true;
    PopupManager::Instance().ShowUnlessOpen<PopupStarCollector>();
}

void OfferStarCollector::OnButtonEvent(platform::Button&)
{
    PopupManager::Instance().ShowUnlessOpen<PopupStarCollector>();
}
}
