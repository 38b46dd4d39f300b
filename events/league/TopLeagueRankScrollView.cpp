/*
 * Copies the group's entries from the server's model, sorts them, and feeds them to the cells.
 * Reset must come first, because ResetItem reads both the list and the popup that it stores.
 */
#include "events/league/TopLeagueRankScrollView.h"

#include "account/profile/PlayersOwn.h"
#include "events/league/PopupTopLeague.h"
#include "events/league/TopLeagueRankItemCell.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/template/Fields.h"
#include "server/model/ServerModel.h"
#include "server/records/events/TopLeagueRankInfo.h"
#include "shell/rank/RankPlace.h"

namespace game
{
FIELDS(TopLeagueRankScrollView)

int TopLeagueRankScrollView::Reset(PopupTopLeague& popup)
{
    _popup = &popup;
    _rankInfoList.clear();
    for (const auto& member : ServerModel::Instance().top_league_rank_info_list())
        _rankInfoList.push_back(member);
    // This compares the whole number with its fraction, so 41.7 stands above 41.2 although both
    // cells show 42.
    std::ranges::stable_sort(_rankInfoList, std::greater(), [](const auto& member)
                             { return QelExtensionMethod::ToDouble(member->trophy()); });
    ShowFromStart(static_cast<int>(_rankInfoList.size()));

    // Searched after the sort, so that the rank matches the row on which the player appears.
    return RankPlace::Find(_rankInfoList,
                           [](const auto& member) { return member->user_id() == PlayersOwnId(); });
}

void TopLeagueRankScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<TopLeagueRankItemCell&>(cell).ResetData(index, *_rankInfoList.at(index), *_popup);
}
}
