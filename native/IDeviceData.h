#pragma once

#include "native/messages/NativeEnums.h"

#include <string>

namespace game::QelNativeExtention
{
// What the phone tells of itself when the bridge to it is opened. What it doesn't know is empty.
class IDeviceData
{
public:
    virtual ~IDeviceData() = default;

    virtual std::string DeviceName() const = 0;
    virtual std::string Carrier() const = 0;
    virtual std::string SimState() const = 0;
    virtual std::string LocalCountry() const = 0;
    virtual std::string NetworkCountry() const = 0;
    virtual std::string Country() const = 0;
    virtual std::string OsVersion() const = 0;
    virtual std::string AppParams() const = 0; // The parameters with which the app was launched.
    virtual std::string Timezone() const = 0;
    virtual std::string InstallReferrer() const = 0;
    virtual std::string Timeoffset() const = 0;
    virtual std::string VersionName() const = 0;
    virtual std::string UUID() const = 0;
    virtual int FreeSpaceMb() const = 0; // The space that was free when last asked for.
    virtual int ApiLevel() const = 0;
    virtual EInAppUpdate InAppUpdateStatus() const = 0;
};
}
