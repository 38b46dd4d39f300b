#pragma once

#include "framework/core/text/QelExtensionMethod.h"
#include "server/statics/service/AgeGate.h"

#include <string_view>

// The numbers in texts, and in the rows of the table age_gate; 0 where there is none.
namespace game::AgeGateExtention
{
using QelExtensionMethod::ToDouble;
using QelExtensionMethod::ToFloat;
using QelExtensionMethod::ToInt;
using QelExtensionMethod::ToLong;

// What `parse` finds in a text, as platform::ParseNumber<int> does; the fallback where it finds nothing.
template <class T, class Parse>
T TryConvert(std::string_view text, T fallback, const Parse& parse)
{
    return text.empty() ? fallback : parse(text).value_or(fallback);
}

inline int32_t ToInt(const ServerStatics::AgeGate& row)
{
    return ToInt(row.value);
}

// ---- Given by the interface, not used by the game
inline int64_t ToLong(const ServerStatics::AgeGate& row)
{
    return ToLong(row.value);
}
inline float ToFloat(const ServerStatics::AgeGate& row)
{
    return ToFloat(row.value);
}
inline double ToDouble(const ServerStatics::AgeGate& row)
{
    return ToDouble(row.value);
}
}
