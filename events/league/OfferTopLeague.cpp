#include "events/league/OfferTopLeague.h"

#include "events/league/PopupTopLeague.h"
#include "events/league/TopLeagueHelper.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/events/TopLeagueRankInfo.h"
#include "shell/calls/CoverCall.h"
#include "shell/rank/RankedPlayers.h"

namespace game
{
FIELDS(OfferTopLeague, ANI_Box)

void OfferTopLeague::OnCreated()
{
    EventIcon::OnCreated();
    IdleByChance(*ANI_Box);
}

// It waits until the player has come and seen to whatever has greeted him.
void OfferTopLeague::CheckSeasonEnd()
{
    int64_t season = -1;
    if (!_isInLobby || SimpleLoading::IsActive() || PopupManager::Instance().topPopup() ||
        !TopLeagueHelper::IsEndTopLeague())
        return;
    GetObject().SetActive(false);
    if (_rewardCheck || _popupTopLeague || !TopLeagueHelper::IsNeedUIReward(season))
        return;
    _rewardCheck = true;
    LoadGroup(season, [this] { _rewardCheck = false; }); // until the next arrival
}

void OfferTopLeague::OnButtonEvent(platform::Button&)
{
    const bool isPaid = !TopLeagueHelper::IsTopLeague(EEventID::TOP_LEAGUE) &&
                        TopLeagueHelper::IsTopLeague(EEventID::TOP_LEAGUE_REWARD);
    LoadGroup(isPaid ? TopLeagueHelper::GetRewardSeason() : TopLeagueHelper::Season(),
              [this] { GetObject().SetActive(false); });
}

void OfferTopLeague::LoadGroup(int64_t season, const std::function<void()>& failed)
{
    const auto ended = [this, failed](bool success)
    {
        if (!success)
            return failed();
        std::vector<std::string> players;
        std::vector<std::string> guilds;
        for (const auto& member : ServerModel::Instance().top_league_rank_info_list())
        {
            players.push_back(member->user_id());
            guilds.push_back(member->family_info_id());
        }
        RankedPlayers::Load(players, guilds, CoverCall(*this, [this](bool) { ShowGroup(); }));
    };
    Server::Instance().topleague_group(CoverCall(*this, ended), season);
}

void OfferTopLeague::ShowGroup()
{
    const auto opened = [self = platform::Ref(this)](PopupTopLeague& popup)
    {
        if (self)
            self->_popupTopLeague = &popup;
    };
    PopupManager::Instance().Show<PopupTopLeague>(opened);
}
}
