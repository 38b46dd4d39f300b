#pragma once

#include <string>

namespace game
{
// A request as the plugin takes it.
class IQelNativeCall
{
public:
    virtual ~IQelNativeCall() = default;

    virtual std::string GetAction() const = 0;
    virtual std::string GetParamString() const = 0; // Compact JSON.
};
}
