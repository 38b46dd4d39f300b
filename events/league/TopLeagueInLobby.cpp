#include "events/league/TopLeagueHelper.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "server/api/calls/Surely.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class TopLeagueInLobby final : public LobbyFeature
{
    bool ShowsIcon() override
    {
        int64_t season = 0;
        return TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID) ||
               TopLeagueHelper::IsNeedUIReward(season);
    }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID) && !TopLeagueHelper::IsEndTopLeague())
            TopLeagueHelper::InitTopLeagueData(request::Surely(answers.Expect()));
    }
};

JOINS_LOBBY(TopLeagueInLobby,
            {.icon = ESideUIType::TOPLEAGUE, .iconPath = "Prefab/MainUI/Side/OfferTopLeague"})
}
}
