#pragma once

#include "native/IDeviceData.h"

#include <memory>

namespace game
{
// The bridge to the phone's own services. Nothing opens it yet.
class MorvelantNativeExtension
{
public:
    static MorvelantNativeExtension& Instance();

    // None until the phone has answered.
    const QelNativeExtention::IDeviceData* DeviceData() const { return _deviceData.get(); }

private:
    std::unique_ptr<QelNativeExtention::IDeviceData> _deviceData;
};
}
