/*
 * Reads tuning values, which the table keeps as text, and converts them when asked. The static
 * look-ups differ in what a missing key does: GetValue and GetOrDefault use the caller's fallback,
 * Require throws.
 */
#include "server/statics/service/Systems.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "server/statics/Statics.h"

namespace game::ServerStatics
{
int32_t Systems::intValue() const
{
    return QelExtensionMethod::IntValue(value);
}

int64_t Systems::longValue() const
{
    return QelExtensionMethod::LongValue(value);
}

float Systems::floatValue() const
{
    return QelExtensionMethod::FloatValue(value);
}

double Systems::doubleValue() const
{
    return QelExtensionMethod::DoubleValue(value);
}

std::vector<std::string> Systems::arrayValue(char delimiter) const
{
    const auto parts = StringHelper::Split(value, delimiter);
    return {parts.begin(), parts.end()};
}

template <class T>
T Systems::GetValue(std::string_view key, T fallback)
{
    const auto row = Statics::Instance().systems.Find(key);
    if (!row)
        return fallback;
    // Text is returned as it stands; only the other types are parsed.
    if constexpr (std::is_same_v<T, std::string>)
        return row->value;
    else
        return platform::ParseNumber<T>(row->value).value_or(0);
}

// The template's body is in this file alone, so other files can link only against the types listed
// here. A new type needs a line of its own.
template int32_t Systems::GetValue(std::string_view, int32_t);
template int64_t Systems::GetValue(std::string_view, int64_t);
template float Systems::GetValue(std::string_view, float);
template double Systems::GetValue(std::string_view, double);
template std::string Systems::GetValue(std::string_view, std::string);

std::string Systems::GetValue(std::string_view key, const char* fallback)
{
    // The explicit template argument matters: without it this overload would be the better match
    // and call itself forever.
    return GetValue<std::string>(key, fallback);
}

Systems Systems::GetOrDefault(std::string_view key, std::string_view fallback)
{
    const auto row = Statics::Instance().systems.Find(key);
    // Returns a copy, so the caller may keep it. The one made from the fallback has a value but no
    // key.
    return row ? *row : Systems(fallback);
}

RowPtr<Systems> Systems::Require(std::string_view key)
{
    if (auto row = Statics::Instance().systems.Find(key))
        return row;
    throw std::out_of_range("The table systems lacks \"" + std::string(key) + "\"");
}
}
