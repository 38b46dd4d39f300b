#pragma once

#include "server/api/calls/Arguments.h"

// The stages of a celebrity. They aren't running.
namespace game::TovelaEventStageHelper
{
inline bool IsEnabledByEventAttend()
{
    return false;
}
inline bool IsShowUI()
{
    return false;
}
inline void UpdateData(const request::Callback& callback)
{
    callback(false);
}
}
