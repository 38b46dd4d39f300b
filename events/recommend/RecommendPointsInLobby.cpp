#include "events/recommend/PopupRecommendPoint.h"
#include "events/recommend/RPEventHelper.h"
#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IDailyUpdatable.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "server/model/ServerModel.h"
#include "server/records/events/OStageClear.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "shell/home/EEventPopup.h"

namespace game
{
namespace
{
// The server counts his clears anew on each of its days. Who plays on past midnight hears nothing of it
// before he is back in the lobby.
struct ClearsOfTheDay final : BaseController, IDailyUpdatable
{
    void OnNewDay() override
    {
        if (const auto clears = ServerModel::Instance().o_stage_clear())
            clears->set_today_cleared("0");
    }
    void OnNewMonth() override {}
};

class RecommendPointsInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return RPEventHelper::IsKnown(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (!RPEventHelper::IsEventEnable())
            return;
        QelAppController::Instance().GetOrRegister<ClearsOfTheDay>();
        RPEventHelper::GetGroupData(answers.Expect());
    }
};

JOINS_LOBBY(RecommendPointsInLobby,
            {.icon = ESideUIType::EVENT_RECOMMEND_POINT, .iconPath = "Prefab/MainUI/Side/OfferRPEvent"})

// Greets once on each device.
class NewPoints final : public Due
{
    bool IsDue() const override { return RPEventHelper::IsKnown() && !RPEventHelper::IsFirstShow(); }
    Routine Co_Show() override { return Co_Open<PopupRecommendPoint>(); }
};

IS_DUE(NewPoints, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::RECOMMEND_POINT_EVENT)})
}
}
