#include "events/league/TopLeagueRankScrollView.h"

#include "events/league/PopupTopLeague.h"
#include "events/league/TopLeagueRankItemCell.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/template/Fields.h"
#include "server/model/ServerModel.h"
#include "server/records/events/TopLeagueRankInfo.h"

namespace game
{
FIELDS(TopLeagueRankScrollView)

int TopLeagueRankScrollView::Reset(PopupTopLeague& popup)
{
    _popup = &popup;
    _rankInfoList.clear();
    for (const auto& member : ServerModel::Instance().top_league_rank_info_list())
        _rankInfoList.push_back(member);
    std::ranges::stable_sort(_rankInfoList, std::greater(), [](const auto& member)
                             { return QelExtensionMethod::ToDouble(member->trophy()); });
    ShowFromStart(static_cast<int>(_rankInfoList.size()));

    const auto mine =
        std::ranges::find_if(_rankInfoList, [](const auto& member)
                             { return member->user_id() == ServerModel::Instance().user_id(); });
    return mine == _rankInfoList.end() ? 0 : static_cast<int>(mine - _rankInfoList.begin()) + 1;
}

void TopLeagueRankScrollView::ResetCell(int line, int place, QELBaseTableViewCell& cell)
{
    const int index = line * cellCountPerLine() + place;
    dynamic_cast<TopLeagueRankItemCell&>(cell).ResetData(index, *_rankInfoList.at(index), *_popup);
}
}
