/*
 * Turns an answer's text into a JSON object without blank members, so that the fields read from it
 * keep their defaults.
 */
#include "native/messages/QelNativeResult_Base.h"

#include "platform/data/Format.h"

namespace game
{
using platform::JsonNode;

namespace
{
// Goes down into objects but leaves arrays as they are. {"a":"empty","b":{"c":null,"d":1}} becomes
// {"b":{"d":1}}. An object that loses all its members stays as an empty one, so "data" still
// counts as present.
JsonNode WithoutBlanks(const JsonNode& object)
{
    JsonNode kept = JsonNode::Object();
    for (const auto& [key, value] : object.Members())
    {
        const bool isBlank = value.GetKind() == JsonNode::Kind::TEXT
                                 ? QelNativeResultStringUtil::ParseDataString(value.Text()).empty()
                                 : value.IsNull();
        if (!isBlank)
            kept.Set(key, value.IsObject() ? WithoutBlanks(value) : value);
    }
    return kept;
}
}

std::string QelNativeResult_Base::ToString() const
{
    return platform::Format("action: {0}, hasError: {1}, errorCode: {2}, errorMsg: {3}", Action(), HasError(),
                            ErrorCode(), ErrorMsg());
}

std::optional<JsonNode> QelNativeResult_Base::Parse(std::string_view json)
{
    const auto node = JsonNode::TryParse(json);
    if (!node || !node->IsObject())
        return std::nullopt;
    return WithoutBlanks(*node);
}
}
