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
std::string LeagueText(const std::string& cleared)
{
    return ToFloat(cleared) >= 1 ? std::to_string(Rankings::WholePart(cleared) + 1) : "";
}
}

void PagePlayerRank::SetData(Rankings::List<ServerDatas::RankingInfo> sorted,
                             ServerDatas::UserRankingInfo* mine)
{
    rankInfoList = std::move(sorted);
    RankLine line = MyLineIn(rankInfoList);
    line.guild = RankLine::Guild();
    AddMyStage(line, mine);
    line.league = mine ? LeagueText(mine->top_league_stage()) : "";
    Show(static_cast<int>(rankInfoList.size()), line);
}

RankLine PagePlayerRank::LineAt(int index) const
{
    const auto& entry = *rankInfoList.at(index);
    RankLine line = LineOf(index, entry.user_id, entry.family_info_id());
    line.value = std::to_string(Rankings::WholePart(StageText(entry.stage())));
    line.league = LeagueText(entry.top_league_stage());
    return line;
}
}
