/*
 * Converts a call, its name and its arguments, to a JSON object with `api` and `args`, and back.
 */
#include "server/api/Batch.h"

using namespace platform;

namespace game
{
JsonNode Batch::PublishToJsonClass() const
{
    JsonNode args = JsonNode::Object();
    for (const auto& [name, text] : argDic)
        args.Set(name, text);
    JsonNode entry = JsonNode::Object();
    entry.Set("args", std::move(args));
    entry.Set("api", api);
    return entry;
}

Batch Batch::FromJson(const JsonNode& entry)
{
    Batch batch{entry["api"].Text(), {}};
    // Each value is kept as its text, whatever kind of node it was.
    for (const auto& [name, value] : entry["args"].Members())
        batch.argDic.emplace_back(name, value.Text());
    return batch;
}
}
