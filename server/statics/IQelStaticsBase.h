#pragma once

#include "platform/data/OrderedMap.h"

#include <functional>
#include <string>
#include <string_view>

namespace game
{
// The tables as start-up sees them.
class IQelStaticsBase
{
public:
    using Versions = platform::OrderedMap<std::string, int>;

    virtual ~IQelStaticsBase() = default;

    // The versions of the tables that came last, by name.
    virtual const Versions& VersionSet() const = 0;
    // Empty for a missing key.
    virtual std::string GetSystemsValue(std::string_view key) const = 0;
    // Reads the cache, else the package. Calls back whatever comes of it.
    virtual void LoadLocalStatics(std::function<void()> done) = 0;
};
}
