#pragma once

#include "realtime/records/guild/WSButtonSysyemData.h"
#include "realtime/records/guild/WSChatData.h"
#include "realtime/records/guild/WSHeartSystemData.h"
#include "realtime/records/guild/WSJoinSysyemData.h"
#include "realtime/records/guild/WSShoutFriendlyStatusUpdate.h"
#include "realtime/records/guild/WSSystemData.h"
#include "realtime/records/versus/WSBlitzGameData.h"
#include "realtime/records/versus/WSBlitzGameFinish.h"
#include "realtime/records/versus/WSBlitzLoadingData.h"
#include "realtime/records/versus/WSBlitzReadyData.h"
#include "realtime/records/versus/WSShoutUpdateUserStatus.h"

#include <memory>
#include <optional>
#include <variant>

namespace game
{
// Whatever a guild or a room tells all of its members:
//
//     if (const auto* game = std::get_if<WSBlitzGameData>(&shout))
//
// A payload becomes the first of these whose Create accepts it, so their order counts.
using WSShout = std::variant<WSChatData, WSHeartSystemData, WSJoinSysyemData, WSSystemData,
                             WSButtonSysyemData, WSShoutFriendlyStatusUpdate, WSShoutUpdateUserStatus,
                             WSBlitzReadyData, WSBlitzGameData, WSBlitzLoadingData, WSBlitzGameFinish>;

std::optional<WSShout> ReadShout(const MsgMap& payload);
// None for one of a game, or that shows no line.
std::shared_ptr<ChatMessageModel> ChatLineOf(const WSShout& shout);
}
