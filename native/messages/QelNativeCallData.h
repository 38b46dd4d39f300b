/*
 * Declares one plain record for each kind of request, all derived from a base that carries the
 * action. QelNativeCall fills them by position in braces, so they must stay aggregates, and a
 * changed order of fields changes what the callers' arguments mean. Each JSON_FIELDS list names
 * the action again and is complete in itself.
 */
#pragma once

#include "framework/core/json/JsonMapping.h"
#include "native/messages/LocalNotification.h"

#include <vector>

// The requests to the phone. Their fields are the keys of the JSON object, in this order.
namespace game
{
struct QelNativeCallData_Base
{
    // ToString looks this up through the record's own type, so a record can hide it with another
    // label. The JSON key stays "action" all the same.
    static constexpr std::string_view ACTION_LABEL = "action"; // The action's name in the debug text.

    std::string action;
    JSON_FIELDS(action)
};

struct QelNativeCallData_Init : QelNativeCallData_Base
{
    std::string main_activity_name;
    JSON_FIELDS(action, main_activity_name)
};

// LocalNotification is the second base, so a call is built from the action and one whole
// notification. The JSON is flat nevertheless, with alarm_id and the rest next to the action.
struct QelNativeCallData_AddLocalNotification : QelNativeCallData_Base, LocalNotification
{
    JSON_FIELDS(action, alarm_id, time, title, message, counter, type, bg_image_name, title_color, msg_color,
                title_size, msg_size)
};

struct QelNativeCallData_CancelLocalNotification : QelNativeCallData_Base
{
    int alarm_id = 0;
    int type = 0;
    JSON_FIELDS(action, alarm_id, type)
};

struct QelNativeCallData_SetTextToClipboard : QelNativeCallData_Base
{
    std::string text;
    JSON_FIELDS(action, text)
};

// All four fields are strings, so arguments in the wrong order still compile.
struct QelNativeCallData_ShowAlert : QelNativeCallData_Base
{
    std::string title;
    std::string message;
    std::string okay;
    std::string cancel;
    JSON_FIELDS(action, title, message, okay, cancel)
};

struct QelNativeCallData_RequestPermissions : QelNativeCallData_Base
{
    std::vector<std::string> permissions;
    JSON_FIELDS(action, permissions)
};

struct QelNativeCallData_LoginAppleAccount : QelNativeCallData_Base
{
    std::string profile_scope;
    JSON_FIELDS(action, profile_scope)
};

struct QelNativeCallData_SetKeychainValue : QelNativeCallData_Base
{
    std::string value;
    JSON_FIELDS(action, value)
};

struct QelNativeCallData_SetSharedValue : QelNativeCallData_Base
{
    std::string key;
    std::string value;
    JSON_FIELDS(action, key, value)
};

struct QelNativeCallData_GetSharedValue : QelNativeCallData_Base
{
    std::string key;
    JSON_FIELDS(action, key)
};

struct QelNativeCallData_GetPermissionGrantType : QelNativeCallData_Base
{
    static constexpr std::string_view ACTION_LABEL = "aciton";

    std::string permission_name;
    JSON_FIELDS(action, permission_name)
};

struct QelNativeCallData_IsInstalled : QelNativeCallData_Base
{
    std::string package_name;
    JSON_FIELDS(action, package_name)
};

// ---- Given by the interface, not used by the game
std::string CallDebugText(const platform::JsonNode& fields, std::string_view actionLabel);

// One line for developers: "action: IS_INSTALLED, packageName: com.example.chat".
template <std::derived_from<QelNativeCallData_Base> T>
std::string ToString(const T& record)
{
    // Goes through the JSON node, so a field shows up here once it is in JSON_FIELDS.
    return CallDebugText(ToNode(record), T::ACTION_LABEL);
}
}
