#include <utility>

#include "native/MorvelantNativeExtension.h"
#include "native/actions/NativeAction.h"
#include "native/messages/QelNativeResults.h"

namespace game
{
using enum EQelNativeAction;

namespace
{
constexpr const char* DEFAULT_OKAY = "확인";
}

void MorvelantNativeExtension::AddLocalNotification(Done callback, const LocalNotification& notification)
{
    const QelNativeCall<QelNativeCallData_AddLocalNotification> call(LOCAL_NOTIFICATION_ADD, notification);
    NativeAction("AddLocalNotification").Send(call, std::move(callback));
}

void MorvelantNativeExtension::CancelLocalNotification(Done callback, int alarmId, int type)
{
    const QelNativeCall<QelNativeCallData_CancelLocalNotification> call(LOCAL_NOTIFICATION_CANCEL, alarmId,
                                                                        type);
    NativeAction("CancelLocalNotification").Send(call, std::move(callback));
}

void MorvelantNativeExtension::CancelLocalNotificationAll(Done callback)
{
    NativeAction("CancelLocalNotificationAll")
        .Send(QelNativeCallSimple(LOCAL_NOTIFICATION_ALL_CANCEL), callback);
}

void MorvelantNativeExtension::SetTextToSystemClipboard(Done callback, const std::string& text)
{
    const QelNativeCall<QelNativeCallData_SetTextToClipboard> call(SET_TEXT_TO_SYSTEM_CLIPBOARD, text);
    NativeAction("SetTextToSystemClipboard").Send(call, std::move(callback));
}

void MorvelantNativeExtension::ShowAlert(const Answered<bool>& callback, const std::string& title,
                                         const std::string& message, const std::string& okay,
                                         const std::string& cancel)
{
    const NativeAction action("ShowAlert");
    const auto take = [=](const QelNativeResult_ShowAlert* answer)
    {
        const bool success = NativeAction::Succeeded(answer);
        action.End({}, success, success ? platform::Format("isOk: {0}", answer->ButtonIndex()) : "");
        if (callback)
            callback(success, success && answer->ButtonIndex() == QelNativeResult_ShowAlert::OKAY);
    };
    const QelNativeCall<QelNativeCallData_ShowAlert> call(SHOW_ALERT, title, message,
                                                          okay.empty() ? DEFAULT_OKAY : okay, cancel);
    action.Await<QelNativeResult_ShowAlert>(call, take);
}
}
