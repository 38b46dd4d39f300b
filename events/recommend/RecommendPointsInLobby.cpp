#include "events/recommend/PopupRecommendPoint.h"
#include "events/recommend/RPEventHelper.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "server/api/calls/Surely.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class RecommendPointsInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return RPEventHelper::IsEventEnable(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupRecommendPoint>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (RPEventHelper::IsEventEnable())
            RPEventHelper::GetGroupData(request::Surely(answers.Expect()));
    }
};

JOINS_LOBBY(RecommendPointsInLobby, {.icon = ESideUIType::EVENT_RECOMMEND_POINT,
                                     .popup = EEventPopup::RECOMMEND_POINT_EVENT,
                                     .iconPath = "Prefab/MainUI/Side/OfferRPEvent"})
}
}
