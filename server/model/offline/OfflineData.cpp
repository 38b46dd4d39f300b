/*
 * Merges new changes into a batch: the log grows at its end, the components are parsed from their
 * text, rewritten key by key and stored as text again, and the times and the index are those of
 * the latest call.
 */
#include "server/model/offline/OfflineData.h"

#include "server/model/components/ComponentCodec.h"

using namespace platform;

namespace game
{
void OfflineData::Update(const std::string& log, const JsonNode& components, double timeStamp, double heartTM,
                         int logIndex)
{
    JsonNode all = Components();
    for (const auto& [key, component] : components.Members())
        ComponentCodec::Rewrite(all, key, component);
    _goodsActionLog += log;
    _data = all.ToText();
    _heartTM = heartTM;
    _timeStamp = timeStamp;
    _logIndex = logIndex;
    // Counts all components in the batch, not just those of this call.
    _count = static_cast<int>(all.Size());
}

JsonNode OfflineData::Components() const
{
    return JsonNode::TryParse(_data, JsonNode::EmptyTexts::KEEP).value_or(JsonNode::Object());
}
}
