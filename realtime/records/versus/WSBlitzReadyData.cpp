/*
 * Reads the countdown message of a waiting room: any other `m_type` gives nothing, and the
 * remaining fields are taken as they come, without a check of their own.
 */
#include "realtime/records/versus/WSBlitzReadyData.h"

#include "realtime/frame/PacketMessageExtension.h"

namespace game
{
using namespace PacketMessageExtension;

WSBlitzReadyData::WSBlitzReadyData(int64_t leftSeconds, std::string roomName, std::string text, int64_t time)
    : left_tm(leftSeconds), name(std::move(roomName)), body(std::move(text)), tm(time)
{
}

std::optional<WSBlitzReadyData> WSBlitzReadyData::Create(const MsgMap& payload)
{
    if (GetString(payload, "m_type") != MESSAGE_TYPE_READY_GAME)
        return std::nullopt;
    return WSBlitzReadyData(GetLong(payload, "left_tm"), GetString(payload, "name"),
                            GetString(payload, "body"), GetLong(payload, "tm"));
}
}
