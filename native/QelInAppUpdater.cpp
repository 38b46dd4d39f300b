/*
 * Offers the store update that the phone has reported, and starts it on request. TryUpdate relies
 * on IsAvailable, which reads the status from the device data, so MorvelantNativeExtension must
 * have been initialized first.
 */
#include "native/QelInAppUpdater.h"

#include "native/MorvelantNativeExtension.h"
#include "platform/scene/Global.h"

namespace game
{
QelInAppUpdater& QelInAppUpdater::Instance()
{
    static platform::Global<QelInAppUpdater> instance;
    return *instance;
}

bool QelInAppUpdater::IsAvailable() const
{
    const MorvelantNativeExtension& phone = MorvelantNativeExtension::Instance();
    // Both are checked, because IsInited is also true after a failed answer, when there is no
    // device data.
    if (!phone.IsInited() || !phone.DeviceData())
        return false;
    const EInAppUpdate status = phone.DeviceData()->InAppUpdateStatus();
    return status == EInAppUpdate::Available || status == EInAppUpdate::Downloaded;
}

void QelInAppUpdater::TryUpdate(const std::function<void(bool)>& doneCallback) const
{
    // Without an update the callback hears false before this returns.
    if (IsAvailable())
        MorvelantNativeExtension::Instance().InstallInAppUpdate(doneCallback);
    else if (doneCallback)
        doneCallback(false);
}
}
