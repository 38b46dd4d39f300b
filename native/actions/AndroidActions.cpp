/*
 * Implements the actions that only Android offers, all in the same pattern. Each builds its call,
 * lets Require check the platform, and then passes call and callback on to Ask or Send. Require
 * comes first in the chain, so on another platform nothing reaches the phone.
 */
#include <utility>

#include "native/MorvelantNativeExtension.h"
#include "native/actions/NativeAction.h"
#include "native/messages/QelNativeResults.h"

namespace game
{
using enum EQelNativeAction;

namespace
{
constexpr std::string_view ANDROID_ONLY = "Android Support Only";
}

void MorvelantNativeExtension::GetPermissionGrantType(Answered<EPermissionGrantType> callback,
                                                      const std::string& permissionName)
{
    const QelNativeCall<QelNativeCallData_GetPermissionGrantType> call(GET_PERMISSION_GRANT_TYPE,
                                                                       permissionName);
    // Ask is given the member of the result that holds the value, and its type has to fit that of
    // the callback.
    NativeAction("GetPermissionGrantType")
        .Require(IsPlatformAndroid(), ANDROID_ONLY)
        .Ask(call, std::move(callback), &QelNativeResult_PermissionGrantType::GrantType, "grantType");
}

void MorvelantNativeExtension::GetAllUngrantedPermissions(Answered<std::vector<std::string>> callback)
{
    const QelNativeCallSimple call(GET_ALL_UNGRANTED_PERMISSIONS);
    NativeAction("GetAllUngrantedPermissions")
        .Require(IsPlatformAndroid(), ANDROID_ONLY)
        .Ask(call, std::move(callback), &QelNativeResult_AllUngrantedPermissions::Permissions, "permissions");
}

// To request what GetAllUngrantedPermissions has found, wait until its callback is over. Until
// then that action is still under way, and this one would hear false and an empty list.
void MorvelantNativeExtension::RequestPermission(Answered<std::vector<EPermissionGrantType>> callback,
                                                 const std::vector<std::string>& permissionNames)
{
    const QelNativeCall<QelNativeCallData_RequestPermissions> call(REQUEST_PERMISSIONS, permissionNames);
    NativeAction("RequestPermissions")
        .Require(IsPlatformAndroid(), ANDROID_ONLY)
        .Ask(call, std::move(callback), &QelNativeResult_RequestPermissions::GrantTypes, "grantTypes");
}

void MorvelantNativeExtension::ClearInstallReferrer(Done callback)
{
    // Nothing but success is told here, so this uses Send, which needs no member of a result to
    // read.
    NativeAction("ClearInstallReferrer")
        .Require(IsPlatformAndroid(), ANDROID_ONLY)
        .Send(QelNativeCallSimple(CLEAR_INSTALL_REFERRER), std::move(callback));
}
}
