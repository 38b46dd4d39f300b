#pragma once

#include "analytics/AnalyticsHelper.h"
#include "analytics/ports/EventKitPort.h"

// What the source files of AnalyticsHelper share.
namespace game::AnalyticsHelper
{
// It lasts for the run, for it is about the device, and is never saved.
struct State
{
    static State& Current();

    bool isInitialized = false;
    bool isFirstRunToday = false;
    std::string adid;
};

// What is still to be told of the player.
struct Untold
{
    static Untold& Current();

    Receipt receipt;
    platform::JsonNode::ItemList batchedCalls; // The oldest comes first.
    platform::OrderedMap<std::string, int> uiCount;
    platform::OrderedMap<std::string, int> uiNoticeCount;
    int luckyBoxOpenCount = 0; // The draws of the current chain.
};

void QueueStat(const std::string& path, const EventFields& variables = {});
}
