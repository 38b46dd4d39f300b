/*
 * Turns relaxed JSON into the values that a live frame carries, so that tests can write payloads
 * as short texts; ValueOf descends through objects and lists, and PayloadOf starts it on a whole
 * text.
 */
#pragma once

#include "platform/data/JsonNode.h"
#include "realtime/frame/MsgValue.h"

namespace game
{
// A payload from relaxed JSON: {m_type: READY_GAME, left_tm: 5}. Words without quotes are texts.
inline MsgValue ValueOf(const platform::JsonNode& node)
{
    using Kind = platform::JsonNode::Kind;
    switch (node.GetKind())
    {
    case Kind::OBJECT:
    {
        MsgMap map;
        for (const auto& [key, member] : node.Members())
            map.Set(key, ValueOf(member));
        return map;
    }
    case Kind::ARRAY:
    {
        MsgList list;
        for (const platform::JsonNode& item : node.Items())
            list.push_back(ValueOf(item));
        return list;
    }
    case Kind::NUMBER:
        return node.Long();
    case Kind::BOOL:
        return node.Bool();
    case Kind::TEXT:
        return node.Text();
    default:
        return {};
    }
}

inline MsgMap PayloadOf(std::string_view json)
{
    // The text has to be an object. Its map is copied out before the temporary value is gone.
    return *ValueOf(platform::JsonNode::ParseRelaxed(json)).AsMap();
}
}
