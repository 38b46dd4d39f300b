#pragma once

#include "server/api/calls/Arguments.h"

// The offer for new players. It isn't running.
namespace game::OpenPackageHelper
{
inline bool IsEnabled()
{
    return false;
}
// Its end has yet to be set.
inline bool IsUpdate()
{
    return false;
}
inline void UpdateData(const request::Callback& callback)
{
    callback(false);
}
}
