#include "versus/league/PageRoyalRank.h"

#include "platform/scene/template/Fields.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/rankings/RoyalRankingInfo.h"

namespace game
{
using namespace QelExtensionMethod;
using ServerDatas::RoyalRankingInfo;

FIELDS(PageRoyalRank)

namespace
{
void AddScore(RankLine& line, const RoyalRankingInfo* entry)
{
    line.value = entry && !IsNullOrEmpty(entry->score()) ? entry->score() : "0";
    if (entry && !IsNullOrEmpty(entry->grade()))
        line.medal = PageRoyalRank::GetRoyalIcon("grade_" + entry->grade());
}
}

platform::Sprite PageRoyalRank::GetRoyalIcon(const std::string& name)
{
    return platform::Sprite::Load("SpriteAtlas/RoyalGradeIcon/" + name);
}

void PageRoyalRank::SetData(Rankings::List<RoyalRankingInfo> sorted, RoyalRankingInfo* meRankInfo)
{
    const ServerModel& model = ServerModel::Instance();
    rankInfoList = std::move(sorted);
    ShowRows(rankInfoList.size());
    RankLine line = MyLineIn(rankInfoList);
    line.guild = RankLine::Guild();
    if (const auto guild = model.family_info(); guild && !IsNullOrEmpty(guild->name()))
        line.guild = {.id = {}, .name = guild->name(), .badge = ToInt(guild->badge())};
    if (model.user_id())
        AddScore(line, meRankInfo);
    else
        line.value = "-";
    SetMeUI(line);
}

RankLine PageRoyalRank::LineAt(int index) const
{
    const RoyalRankingInfo& entry = *rankInfoList.at(index);
    RankLine line = LineOf(index, entry.user_id, entry.family_info_id());
    AddScore(line, &entry);
    return line;
}
}
