#pragma once

#include "framework/core/files/Setting.h"
#include "platform/data/JsonNode.h"

#include <string_view>

namespace game
{
// What is told of a game once it is over: logs, the attributes of a clear, and counters kept on the
// device.

// Queues the log of the game that runs; without a type, under its own result.
void SendResultLog(std::string_view type = {}, bool isFirstClear = false);

// What reports a clear in the league. That of any other stage is an UnconfirmedClear.
platform::JsonNode GetLeagueClearCalls();

// How often the player's newest stage was lost, given up or begun anew, and how often it was lost.
constexpr Setting<int> FAIL_COUNT{"FAIL_COUNT"};
constexpr Setting<int> RETRY_COUNT{"RETRY_COUNT"};
void CountUp(const Setting<int>& counter);
}
