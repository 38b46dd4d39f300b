/*
 * Gives simple values their text form and builds maps from listed entries. Map keys of incoming
 * frames and the lenient payload readers depend on that text form, so changing it changes what
 * they find.
 */
#include "realtime/frame/MsgValue.h"

#include "platform/data/Numbers.h"

namespace game
{
std::string MsgValue::Text() const
{
    return Visit(
        []<class T>(const T& value) -> std::string
        {
            // Tested before the arithmetic types, as bool is one of them and would come out as "1"
            // or "0".
            if constexpr (std::is_same_v<T, bool>)
                return value ? "True" : "False";
            else if constexpr (std::is_same_v<T, double>)
                return platform::NumberText(value);
            else if constexpr (std::is_arithmetic_v<T>)
                return std::to_string(value);
            else if constexpr (std::is_same_v<T, std::string>)
                return value;
            else
                return {};
        });
}

MsgMap Payload(std::initializer_list<MsgMap::Entry> entries)
{
    MsgMap payload;
    for (const auto& [key, value] : entries)
        payload.Set(key, value);
    return payload;
}
}
