/*
 * Converts a finished session to and from a JSON object whose member is named after the end time.
 */
#include "app/session/yad/SessionData.h"

#include "platform/data/Format.h"
#include "platform/data/Numbers.h"

namespace game::QELYAD
{
using platform::JsonNode;

bool SessionData::TryParse(const JsonNode& node)
{
    for (const auto& [name, length] : node.Members())
    {
        // The first member whose name is a number wins, and others are skipped. If there is none,
        // the old values stay.
        if (const auto end = platform::ParseNumber<double>(name))
        {
            *this = {.Session = length.Double(), .UnixTimeStamp = *end};
            return true;
        }
    }
    return false;
}

void SessionData::Serialize(JsonNode& array) const
{
    constexpr std::string_view PLAIN = "{0:0.###}";
    // The end becomes the member's name, which is where TryParse looks for it.
    array.Add(
        JsonNode::Object().Set(platform::Format(PLAIN, UnixTimeStamp), platform::Format(PLAIN, Session)));
}
}
