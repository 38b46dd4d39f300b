/*
 * Fills the tab of all players from a sorted list, with a row for each entry and a line for the
 * player himself. Unlike the friends' tab, it shows the league stage after the one cleared, and
 * rows show only the whole part of the stage.
 */
#include "lobby/rank/PagePlayerRank.h"

#include "platform/scene/template/Fields.h"
#include "server/records/rankings/RankingInfo.h"
#include "server/records/rankings/UserRankingInfo.h"

namespace game
{
using QelExtensionMethod::ToFloat;

FIELDS(PagePlayerRank)

namespace
{
// The league's stage that he plays next.
std::string NextLeagueStage(const std::string& cleared)
{
    // A cleared "12" gives "13"; anything below 1 gives an empty text.
    return ToFloat(cleared) >= 1 ? std::to_string(Rankings::WholePart(cleared) + 1) : "";
}
}

void PagePlayerRank::SetData(Rankings::List<ServerDatas::RankingInfo> sorted,
                             ServerDatas::UserRankingInfo* meRankInfo)
{
    rankInfoList = std::move(sorted);
    ShowRows(rankInfoList.size());
    RankLine line = MyLineIn(rankInfoList);
    // Whatever guild MyLineIn has found is replaced by a default one before the line is shown.
    line.guild = RankLine::Guild();
    AddMyStage(line, meRankInfo);
    line.league = meRankInfo ? NextLeagueStage(meRankInfo->top_league_stage()) : "";
    SetMeUI(line);
}

RankLine PagePlayerRank::LineAt(int index) const
{
    const auto& entry = *rankInfoList.at(index);
    RankLine line = LineOf(index, entry.user_id, entry.family_info_id());
    line.value = std::to_string(Rankings::WholePart(StageText(entry.stage())));
    line.league = NextLeagueStage(entry.top_league_stage());
    return line;
}
}
