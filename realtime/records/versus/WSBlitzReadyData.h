/*
 * Holds one countdown message of a waiting room, either read from a payload by Create or built by
 * hand with the constructor and the setters.
 */
#pragma once

#include "realtime/frame/MsgValue.h"
#include "realtime/records/Setter.h"
#include "realtime/records/versus/IWSRoyalModel.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game
{
// The countdown of a waiting room.
struct WSBlitzReadyData : IWSRoyalModel
{
    static constexpr std::string_view MESSAGE_TYPE_READY_GAME = "READY_GAME";

    WSBlitzReadyData(int64_t leftSeconds, std::string roomName, std::string text, int64_t time);
    static std::optional<WSBlitzReadyData> Create(const MsgMap& payload);

    SETTER(SetLeftTime, left_tm)
    SETTER(SetName, name)
    SETTER(SetBody, body)
    SETTER(SetTime, tm)

    std::string m_type{MESSAGE_TYPE_READY_GAME};
    // Mind the units: this is a span in seconds, while `tm` is a point in time in milliseconds.
    int64_t left_tm = 0; // In seconds.
    std::string name;
    std::string body;
    int64_t tm = 0; // By the server's clock, in milliseconds since 1970.
};
}
