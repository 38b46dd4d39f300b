/*
 * Holds what the phone tells about itself and hands it out through IDeviceData. The getters read
 * through Data(), so they also work on an answer without data and then give empty texts, zeros and
 * false. Two things can change after the answer has been read: the free space, which is
 * overwritten in the data, and the finished download of an update, which is kept in a flag beside
 * it.
 */
#pragma once

#include "native/IDeviceData.h"
#include "native/messages/QelNativeResult_Base.h"

namespace game
{
namespace NativeData
{
struct Device
{
    std::string device_name;
    std::string carrier;
    std::string sim_state;
    std::string local_country;
    std::string network_country;
    std::string country;
    std::string os_version;
    std::string app_params;
    std::string timezone;
    std::string install_referrer;
    std::string timeoffset;
    std::string version_name;
    std::string uuid;
    int free_space_mb = 0;
    int api_level = 0;
    // Only this one decides between Available and NotAvailable in InAppUpdateStatus; the two below
    // have no getter here.
    bool update_available = false;
    bool update_flexible = false;
    bool update_immediate = false;
    JSON_FIELDS(device_name, carrier, sim_state, local_country, network_country, country, os_version,
                app_params, timezone, install_referrer, timeoffset, version_name, uuid, free_space_mb,
                api_level, update_available, update_flexible, update_immediate)
};
}

// The answer to INITIALIZE.
class QelNativeDeviceData final : public QelNativeResult<NativeData::Device>,
                                  public QelNativeExtention::IDeviceData
{
public:
    std::string DeviceName() const override { return Data().device_name; }
    std::string Carrier() const override { return Data().carrier; }
    std::string SimState() const override { return Data().sim_state; }
    std::string LocalCountry() const override { return Data().local_country; }
    std::string NetworkCountry() const override { return Data().network_country; }
    std::string Country() const override { return Data().country; }
    std::string OsVersion() const override { return Data().os_version; }
    std::string AppParams() const override { return Data().app_params; }
    std::string Timezone() const override { return Data().timezone; }
    std::string InstallReferrer() const override { return Data().install_referrer; }
    std::string Timeoffset() const override { return Data().timeoffset; }
    std::string VersionName() const override { return Data().version_name; }
    std::string UUID() const override { return Data().uuid; }
    int FreeSpaceMb() const override { return Data().free_space_mb; }
    int ApiLevel() const override { return Data().api_level; }
    EInAppUpdate InAppUpdateStatus() const override
    {
        // Has to come first: a finished download leaves update_available as it was, so the flags
        // alone would still say Available.
        if (_isUpdateDownloaded)
            return EInAppUpdate::Downloaded;
        return Data().update_available ? EInAppUpdate::Available : EInAppUpdate::NotAvailable;
    }

    // Neither changes an answer that came without data.
    void SetFreeSpaceMb(int megabytes)
    {
        // Writing through an empty optional would be undefined behaviour.
        if (data)
            data->free_space_mb = megabytes;
    }
    // Sets the flag beside the data, so update_available keeps what the phone has answered.
    void InAppUpdateDownloaded() { _isUpdateDownloaded = data.has_value(); }

private:
    bool _isUpdateDownloaded = false;
};
}
