#pragma once

#include <stdexcept>

namespace game
{
// The platform doesn't offer the action that was asked for.
struct QelNativeNotSupportException : std::logic_error
{
    using std::logic_error::logic_error;
    QelNativeNotSupportException() : std::logic_error("Not supported on this platform.") {}
};
}
