#pragma once

#include "framework/core/json/JsonMapping.h"

#include <optional>

namespace game
{
namespace QelNativeResultStringUtil
{
// The phone writes "empty" where it has no text.
inline std::string ParseDataString(std::string_view text)
{
    return std::string(text == "empty" ? "" : text);
}
}

// What every answer of the phone has. Its code alone tells of success; the key "error" is not read.
struct QelNativeResult_Base
{
    std::string action;
    int error_code = 0;
    std::string error_msg;
    JSON_FIELDS(action, error_code, error_msg)

    std::string Action() const { return QelNativeResultStringUtil::ParseDataString(action); }
    int ErrorCode() const { return error_code; }
    std::string ErrorMsg() const { return QelNativeResultStringUtil::ParseDataString(error_msg); }
    bool HasError() const { return error_code != 0; }

    void Set(const QelNativeResult_Base& other) { *this = other; }
    std::string ToString() const;

    // An answer's text as a node: a null counts as a missing key, and so does the text "empty".
    // None for what is no JSON object.
    static std::optional<platform::JsonNode> Parse(std::string_view json);
};

// An answer with a "data" object.
template <class Content>
struct QelNativeResult : QelNativeResult_Base
{
    std::optional<Content> data;

    void FromNode(const platform::JsonNode& node)
    {
        game::FromNode(node, static_cast<QelNativeResult_Base&>(*this));
        if (node["data"].IsObject())
            game::FromNode(node["data"], data.emplace());
    }

protected:
    // All members have their defaults if the answer has no such object.
    const Content& Data() const
    {
        static const Content DEFAULTS;
        return data ? *data : DEFAULTS;
    }
};

template <std::derived_from<QelNativeResult_Base> T>
std::optional<T> ReadNativeResult(std::string_view json)
{
    const auto node = QelNativeResult_Base::Parse(json);
    std::optional<T> result;
    if (node)
        FromNode(*node, result.emplace());
    return result;
}

// A phone may send a number that this build doesn't know.
template <platform::NamedEnum E>
E KnownOr(E value, E fallback)
{
    return platform::EnumName(value).empty() ? fallback : value;
}
}
