#pragma once

#include "framework/core/text/QelExtensionMethod.h"
#include "server/statics/service/AgeGate.h"

// The numbers in texts, and in the rows of the table age_gate; 0 where there is none.
namespace game::AgeGateExtention
{
using QelExtensionMethod::ToDouble;
using QelExtensionMethod::ToFloat;
using QelExtensionMethod::ToInt;
using QelExtensionMethod::ToLong;

inline int32_t ToInt(const ServerStatics::AgeGate& row)
{
    return ToInt(row.value);
}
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
