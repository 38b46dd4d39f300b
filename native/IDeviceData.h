#pragma once

#include <string>

namespace game::QelNativeExtention
{
// What the phone tells of itself when the bridge to it is opened.
class IDeviceData
{
public:
    virtual ~IDeviceData() = default;

    virtual std::string Carrier() const = 0;
    virtual std::string Country() const = 0;
};
}
