/*
 * Turns the message that ends a game into its final ranking. Create reads the common fields
 * through RoomShout, then passes each row of `ranked` through RankData::Create, which drops
 * incomplete rows, and AddRank, which drops repeated ids. A message without rows still gives a
 * result, with an empty ranking.
 */
#include "realtime/records/versus/WSBlitzGameFinish.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/versus/RoomShout.h"

#include <algorithm>

namespace game
{
using namespace PacketMessageExtension;

WSBlitzGameFinish::WSBlitzGameFinish(std::string_view type, std::string roomName, std::string text,
                                     int64_t time)
    : m_type(type), name(std::move(roomName)), body(std::move(text)), tm(time)
{
}

std::optional<WSBlitzGameFinish> WSBlitzGameFinish::Create(const MsgMap& payload)
{
    std::optional<RoomShout> shout = RoomShout::Read(payload, {MESSAGE_TYPE_FINISH_GAME});
    if (!shout)
        return std::nullopt;

    WSBlitzGameFinish finish(shout->type, std::move(shout->name), std::move(shout->body), shout->time);
    const MsgList* rows = GetArray(payload, "ranked");
    if (!rows)
        return finish;
    for (const MsgValue& said : *rows)
        if (auto row = said.AsMap() ? RankData::Create(*said.AsMap()) : std::nullopt)
            finish.AddRank(std::move(*row));
    return finish;
}

void WSBlitzGameFinish::AddRank(RankData row)
{
    // Rows stay in the order in which they were added; nothing here sorts them by rank.
    if (std::ranges::find(ranked, row.id, &RankData::id) == ranked.end())
        ranked.push_back(std::move(row));
}

std::optional<WSBlitzGameFinish::RankData> WSBlitzGameFinish::RankData::Create(const MsgMap& payload)
{
    // The fallback of -1 makes a missing grade or end time fail the check below, while a 0 that
    // was really sent passes. A rank has to be 1 or more.
    const RankData row{.id = GetString(payload, "uid"),
                       .grade = GetInt(payload, "grade", -1),
                       .until_tm = GetLong(payload, "until_tm", -1),
                       .rank = GetInt(payload, "rank")};
    const bool isWhole =
        !QelExtensionMethod::IsNullOrEmpty(row.id) && row.grade >= 0 && row.until_tm >= 0 && row.rank >= 1;
    return isWhole ? std::optional(row) : std::nullopt;
}

ServerTime WSBlitzGameFinish::RankData::limit_dt() const
{
    return ServerTime::FromUnixMilliseconds(static_cast<double>(until_tm));
}
}
