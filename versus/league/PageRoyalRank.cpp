/*
 * Splits a sorted ranking into a stage for the first three and scrolling rows for the rest, and
 * fills in the player's own line. SetData stores the list first, because ShowTop and LineAt read
 * their entries from it later. Both go through LineOfPlace, which counts from the first place, and
 * AddScore gives these lines and the player's own their score and medal.
 */
#include "versus/league/PageRoyalRank.h"

#include "platform/scene/template/Fields.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/rankings/RoyalRankingInfo.h"
#include "shell/rank/PlayerRankScrollView.h"
#include "versus/league/RoyalTopRankItemCell.h"

namespace game
{
using namespace QelExtensionMethod;
using ServerDatas::RoyalRankingInfo;

FIELDS(PageRoyalRank, _topRankCell)

namespace
{
constexpr size_t TOP_PLACES = 3;

void AddScore(RankLine& line, const RoyalRankingInfo* entry)
{
    // A missing entry or an empty score counts as "0". Without a grade the medal stays as it was.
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
    // The smaller of both is taken off because sizes are unsigned: 10 entries leave 7 rows, and 2
    // leave 0 instead of wrapping round.
    ShowRows(rankInfoList.size() - std::min(rankInfoList.size(), TOP_PLACES));
    OBJ_Empty->SetActive(rankInfoList.empty());
    ShowTop();
    RankLine line = MyLineIn(rankInfoList);
    // The guild comes from the server model, not from the ranking; it is emptied first, so that a
    // player without one shows none.
    line.guild = RankLine::Guild();
    if (const auto guild = model.family_info(); guild && !IsNullOrEmpty(guild->name()))
        line.guild = {.id = {}, .name = guild->name(), .badge = ToInt(guild->badge())};
    // Without a user id there is a dash; a known player who has no entry gets "0".
    if (model.user_id())
        AddScore(line, meRankInfo);
    else
        line.value = "-";
    SetMeUI(line);
}

void PageRoyalRank::ShowTop()
{
    std::vector<RankLine> lines;
    for (size_t index = 0; index < std::min(rankInfoList.size(), TOP_PLACES); ++index)
        lines.push_back(LineOfPlace(index));
    _topRankCell->GetObject().SetActive(!lines.empty());
    // It lies below the button that floats beside a guild's name.
    _topRankCell->GetObject().SetAsFirstSibling();
    _topRankCell->OnClickFamilyName =
        std::bind_front(&PlayerRankScrollView::OnClickNameOnCard, _scrollView.Get());
    _topRankCell->ResetData(lines);
}

RankLine PageRoyalRank::LineAt(int index) const
{
    // Row 0 is index 3, the fourth place.
    return LineOfPlace(index + TOP_PLACES);
}

RankLine PageRoyalRank::LineOfPlace(size_t index) const
{
    const RoyalRankingInfo& entry = *rankInfoList.at(index);
    RankLine line = LineOf(static_cast<int>(index), entry.user_id, entry.family_info_id());
    AddScore(line, &entry);
    return line;
}
}
