/*
 * Checks how answers from the phone are read into result types and how requests are written out
 * for the log. Answers are built as JSON text and read by ReadNativeResult, without a phone or a
 * channel.
 */
#include "native/messages/QelNativeAppleAccountData.h"
#include "native/messages/QelNativeCallData.h"
#include "native/messages/QelNativeDeviceData.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
// Puts the given JSON under "data" and leaves out the other fields, so action and error code are
// missing too.
template <class T>
T WithData(const std::string& data)
{
    return ReadNativeResult<T>(R"({"data":)" + data + "}").value();
}

// The "error" flag contradicts the code in both answers, and the code wins. The message "empty" is
// the phone's word for none and reads as an empty text.
TEST(NativeMessages, TheCodeAloneTellsOfSuccess)
{
    const auto good = ReadNativeResult<QelNativeResult_Base>(
        R"({"action":"A","error":true,"error_code":0,"error_msg":"empty"})");
    const auto bad = ReadNativeResult<QelNativeResult_Base>(
        R"({"action":"A","error":false,"error_code":3,"error_msg":"no"})");
    EXPECT_EQ(good->ToString(), "action: A, hasError: False, errorCode: 0, errorMsg: ");
    EXPECT_EQ(bad->ToString(), "action: A, hasError: True, errorCode: 3, errorMsg: no");
}

// The third answer mixes the word "empty", nulls and a status that no enum value has. The
// fallbacks differ by type: -1 for the button, DENIED for a permission, Unknown for the account.
TEST(NativeMessages, WhatIsMissingNullOrUnknownReadsAsNothing)
{
    for (const char* data :
         {"null", "{}", R"({"language":"empty","button":null,"installed":null,"status":9})"})
    {
        SCOPED_TRACE(data);
        EXPECT_EQ(WithData<QelNativeResult_Language>(data).Language(), "");
        EXPECT_EQ(WithData<QelNativeResult_ShowAlert>(data).ButtonIndex(), -1);
        EXPECT_FALSE(WithData<QelNativeResult_Installed>(data).IsInstalled());
        EXPECT_EQ(WithData<QelNativeResult_PermissionGrantType>(data).GrantType(),
                  EPermissionGrantType::DENIED);
        EXPECT_EQ(WithData<QelNativeAppleAccountData>(data).Status(), EAppleAccountStatus::Unknown);
    }
}

// With null there is no record to write to; the setters do nothing, and the getters go on giving
// their defaults.
TEST(NativeMessages, DeviceDataWithoutItsRecordCannotBeChanged)
{
    auto device = WithData<QelNativeDeviceData>("null");
    device.SetFreeSpaceMb(5);
    device.InAppUpdateDownloaded();
    EXPECT_EQ(device.FreeSpaceMb(), 0);
    EXPECT_EQ(device.InAppUpdateStatus(), EInAppUpdate::NotAvailable);
}

TEST(NativeMessages, RequestsDescribeThemselves)
{
    // The inner braces fill the base part, which holds the action; the request's own fields
    // follow.
    EXPECT_EQ(ToString(QelNativeCallData_CancelLocalNotification{{"C"}, 2, 4}),
              "action: C, alarm_id: 2, type: 4");
    EXPECT_EQ(ToString(QelNativeCallData_RequestPermissions{{"R"}, {"a", "b"}}),
              "action: R, permissions: [a, b]");
    EXPECT_EQ(ToString(QelNativeCallData_GetPermissionGrantType{{"G"}, "a"}), "aciton: G, permissionName: a");
}
}
}
