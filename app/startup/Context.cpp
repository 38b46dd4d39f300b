/*
 * Checks a context before a start-up may use it, by a table with one row per requirement. The
 * conditions are worked out as the table is built, then the first failing row is searched for and
 * logged.
 */
#include "app/startup/Context.h"

#include "platform/data/Format.h"
#include "platform/device/Log.h"

#include <algorithm>

namespace game
{
// True means unusable. Getters are tested for presence and not called, so one that returns null
// passes here.
bool QelApplication::Context::IsInvalidContextMember() const
{
    constexpr std::string_view EMPTY = "null or empty";
    struct Check
    {
        std::string_view name;
        bool fails;
        std::string_view because = "null";
    };
    // The order decides what is reported: without AppName and GetServer, the log names just
    // AppName. A row can't rely on an earlier one having passed, since the whole table is
    // evaluated. Either source of texts will do, but locale codes are required as soon as
    // GetLocaleUrl is set.
    const Check checks[]{
        {"AppName", AppName.empty(), EMPTY},
        {"AppVersion", AppVersion.empty(), EMPTY},
        {"AppBundleId", AppBundleId.empty(), EMPTY},
        {"MainActivityName", MainActivityName.empty(), EMPTY},
        {"GetStatics", !GetStatics},
        {"GetServerModel", !GetServerModel},
        {"GetServer", !GetServer},
        {"GetFcm", !GetFcm},
        {"GetApiSpec", !GetApiSpec},
        {"GetLocaleUrl and GetLocale", !GetLocaleUrl && !GetLocaleText},
        {"SupportedLocaleCodes", GetLocaleUrl && SupportedLocaleCodes.empty(), EMPTY},
        {"AccountParam", !AccountParam},
        {"ServerRequestManager", !GetServerRequestManager},
        {"PlatformType", PlatformType == EPlatformType::Unknown, "EQelPlatformType.Unknown "},
        {"PublicNotification", !PublicNotification},
        {"GetAgeGateManager", !GetAgeGateManager},
        {"AgeGateRegulation", AgeGateRegulation == ERegulation::None, "ERegulation.None "},
        {"ShowAlertPopup", !ShowAlertPopup},
        {"ShowConfirmPopup", !ShowConfirmPopup},
        {"GetUnixServerTimeNow", !GetUnixServerTimeNow},
        {"GetClientTimeNow", !GetClientTimeNow},
        {"ShowAccountBtn", !ShowAccountBtn},
        {"ShowAlertDiffAccount", !ShowAlertDiffAccount},
        {"ExtensionProc", !ExtensionProc},
        {"IMorvelantNativeExtension", !GetQelNativeExtension},
    };

    const Check* failed = std::ranges::find(checks, true, &Check::fails);
    if (failed == std::end(checks))
        return false;
    platform::Log::Error(
        platform::Format("[QelApplication.Init.CheckContext] {0} is {1}.", failed->name, failed->because));
    return true;
}
}
