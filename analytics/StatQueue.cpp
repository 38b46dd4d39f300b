/*
 * Collects stats during a session and hands them to the server in batches. QueueStat turns a path
 * and its variables into a call entry and appends it to the shared Untold; the two UI counters
 * only add up there. FlushBatchedCalls moves counters and entries into a batch the caller is
 * building, while FlushBatchedCallsNow sends the entries in a request of its own and leaves the
 * counters waiting.
 */
#include "analytics/FacadeState.h"
#include "platform/scene/Global.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"

namespace game::AnalyticsHelper
{
using platform::JsonNode;

namespace
{
void QueueCounts(const std::string& path, platform::OrderedMap<std::string, int>& counts)
{
    if (counts.IsEmpty())
        return;
    EventFields variables;
    for (const auto& [id, count] : counts)
        variables.emplace_back(id, std::to_string(count));
    // Cleared so that an opening is not reported again with the next batch.
    counts.Clear();
    QueueStat(path, variables);
}
}

State& State::Current()
{
    static platform::Global<State> state;
    return *state;
}

Untold& Untold::Current()
{
    static platform::SessionGlobal<Untold> untold;
    return *untold;
}

void QueueStat(const std::string& path, const EventFields& variables)
{
    JsonNode vars;
    for (const auto& [name, value] : variables)
        vars.Set(name, value);
    AddBatchCall(Server::Instance().logs_stats({}, path, vars, true));
}

void AddBatchCall(JsonNode entry)
{
    Untold::Current().batchedCalls.push_back(std::move(entry));
}

void FlushBatchedCalls(JsonNode& outCalls)
{
    Untold& untold = Untold::Current();
    // Counters go first: QueueCounts appends them to batchedCalls, which the loop below empties.
    QueueCounts("ui/count", untold.uiCount);
    QueueCounts("ui/banner/count", untold.uiNoticeCount);
    for (JsonNode& entry : std::exchange(untold.batchedCalls, {}))
        outCalls.Add(std::move(entry));
}

void FlushBatchedCallsNow()
{
    JsonNode::ItemList& calls = Untold::Current().batchedCalls;
    if (!calls.empty())
        Server::Instance().batch(request::Unseen(), JsonNode::Array(std::exchange(calls, {})));
}

void UI_Open(const std::string& id)
{
    ++Untold::Current().uiCount[id];
}

void UI_Notice_Banner_Open(const std::string& id)
{
    ++Untold::Current().uiNoticeCount[id];
}
}
