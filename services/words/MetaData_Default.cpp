/*
 * Turns the JSON of a meta file into a tree of nodes. Deserialize and DeserializeChilds call each
 * other, one level deeper each time. A refused node is logged and left out with all that is below
 * it, while its siblings stay.
 */
#include "services/words/MetaData_Default.h"

#include "platform/data/Text.h"
#include "platform/device/Log.h"

namespace game::QelBannedWords
{
namespace
{
// The children, "c", aren't asked for here, so a node without them isn't refused.
constexpr const char* MUST_HAVE_NODES[] = {"k", "e", "o", "t"};

std::nullopt_t Refuse(const std::string& reason)
{
    platform::Log::Warning("[QelBannedWord.MetaData_Default.Deserialize] " + reason);
    return std::nullopt;
}
}

std::optional<MetaData_Default> MetaData_Default::Deserialize(const platform::JsonNode& json)
{
    if (!json.IsObject())
        return Refuse("Json is null");
    for (const std::string name : MUST_HAVE_NODES)
        if (!json.Has(name))
            return Refuse("Json 이 손상되었습니다. " + name + " 노드를 찾지 못했습니다.");
    const std::u16string key = platform::ToUtf16(json["k"].Text());
    // Counted in UTF-16 units: a character that needs a surrogate pair has size 2 and is refused,
    // as is an empty key.
    if (key.size() != 1)
        return Refuse("The key is not one character.");
    return MetaData_Default{key[0], json["e"].Int() != 0, json["o"].Long(), json["t"].Long(),
                            DeserializeChilds(json["c"])};
}

MetaData_Default::Nodes MetaData_Default::DeserializeChilds(const platform::JsonNode& array,
                                                            char16_t* firstKey)
{
    Nodes nodes;
    for (const platform::JsonNode& item : array.Items())
    {
        std::optional<MetaData_Default> node = Deserialize(item);
        if (!node)
            continue;
        const char16_t key = node->Key;
        if (firstKey && nodes.empty())
            *firstKey = key;
        nodes.try_emplace(key, std::move(*node));
    }
    return nodes;
}
}
