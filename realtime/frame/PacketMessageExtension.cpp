/*
 * Reads members of a payload by key. Simple values all pass through their text form: TextOf finds
 * the value and writes it, GetString puts in the default, and the readers of numbers and truth
 * values parse the result, so 17 and "17" read alike. Lists and maps are answered as pointers into
 * the payload, so they must not outlive it. Two further functions write values and packets for
 * logs.
 */
#include "realtime/frame/PacketMessageExtension.h"

#include "framework/core/text/QelExtensionMethod.h"

#include <optional>

namespace game::PacketMessageExtension
{
using namespace QelExtensionMethod;

namespace
{
// None for what is absent, and for what has no text form.
std::optional<std::string> TextOf(const MsgMap& payload, std::string_view key)
{
    const MsgValue* value = payload.Find(key);
    if (!value || value->IsNil() || value->AsList() || value->AsMap())
        return std::nullopt;
    return value->Text();
}
}

std::string GetString(const MsgMap& payload, std::string_view key, std::string_view defaultValue)
{
    return TextOf(payload, key).value_or(std::string(defaultValue));
}

int64_t GetLong(const MsgMap& payload, std::string_view key, int64_t defaultValue)
{
    // Asked without a default, so that whatever has no text form arrives as an empty text and
    // takes defaultValue.
    const std::string text = GetString(payload, key);
    return text.empty() ? defaultValue : ToLong(text);
}

int32_t GetInt(const MsgMap& payload, std::string_view key, int32_t defaultValue)
{
    const std::string text = GetString(payload, key);
    return text.empty() ? defaultValue : ToInt(text);
}

bool GetBool(const MsgMap& payload, std::string_view key, bool defaultValue)
{
    return platform::ParseBool(GetString(payload, key)).value_or(defaultValue);
}

const MsgList* GetArray(const MsgMap& payload, std::string_view key)
{
    const MsgValue* value = payload.Find(key);
    return value ? value->AsList() : nullptr;
}

const MsgMap* GetMap(const MsgMap& payload, std::string_view key)
{
    const MsgValue* value = payload.Find(key);
    return value ? value->AsMap() : nullptr;
}

// Recurses into nested values. The separator follows the last element too: a list of 1 and 2
// becomes "[1, 2, ]" and a line break, so the result is not JSON.
std::string ToFlatString(const MsgValue& value)
{
    if (value.IsNil())
        return "null";
    if (const MsgMap* map = value.AsMap())
    {
        std::string text = "{\n";
        for (const auto& [key, member] : *map)
            text.append(key).append(": ").append(ToFlatString(member)).append(",\n");
        return text + "}\n";
    }
    if (const MsgList* list = value.AsList())
    {
        std::string text = "[";
        for (const MsgValue& element : *list)
            text.append(ToFlatString(element)).append(", ");
        return text + "]\n";
    }
    return value.Text();
}

std::string ToLogString(const MsgPacket& packet)
{
    return packet.Topic + " | " + packet.Event + " | " +
           ToFlatString(packet.Message ? MsgValue(*packet.Message) : MsgValue());
}
}
