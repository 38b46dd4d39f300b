#pragma once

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

// A counter among the player's settings.
int GetCount(std::string_view key);
void CountUp(std::string_view key);
}
