/*
 * Checks, action by action, the JSON that MorvelantNativeExtension sends and what its callback
 * hears from the answer. Most tests open a phone, make a call, let the phone speak through Say and
 * compare the recorded requests and the heard text. Others look at what an answer leaves behind:
 * device data, Apple account, last error and log lines.
 */
#include "framework/core/log/QelPluginLogger.h"
#include "native/NativeSettings.h"
#include "native/QelInAppUpdater.h"
#include "native/QelNativeNotSupportException.h"
#include "native/bridge/MorvelantResponseHandler.h"
#include "tests/native/Heard.h"
#include "tests/native/ScriptedPhone.h"

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StrEq;
using testing::ThrowsMessage;

class ActionsTest : public ScriptedPhone
{
protected:
    struct Case
    {
        std::function<void(Heard)> call;
        std::string request;
        std::string data; // of the answer; empty: the action awaits none
        std::string heard;
    };

    // Runs each row from empty records and expects exactly one request, compared as full text, so
    // the order of the JSON keys counts as well. The answer is named ANY, which is no request's
    // action: an awaited answer is taken without its name having to match. Since Heard appends, a
    // callback that was called twice would show too.
    void Check(const std::vector<Case>& cases)
    {
        for (const Case& one : cases)
        {
            heard.clear();
            requests.clear();
            one.call({heard});
            if (!one.data.empty())
                Say("ANY", one.data);
            EXPECT_THAT(requests, ElementsAre(one.request));
            EXPECT_EQ(heard, one.heard) << one.request;
        }
    }

    // The handler has no plugin for iOS, but keeps one that it has.
    void OpenAsIos()
    {
        MorvelantResponseHandler::Instance().InitPlugin(EPlatformType::Android);
        Open("{}", EPlatformType::iOS);
    }
    // Leaves an account with the id "old" and the given status, and drops the traces of getting
    // there, so the test sees only the sign-in that follows.
    void OpenAppleAccount(int status)
    {
        Phone().InitAppleAccount({});
        Say("INIT_APPLE_ACCOUNT", platform::Format(R"({{"status":{0},"id":"old"}})", status));
        heard.clear();
        requests.clear();
    }

    std::string heard;
};

// Rows without data hear "True" as soon as the request is sent. Button 1 of the alert is heard as
// False. Of the permission states, 0 reads as GRANTED and 1 as NEED_EXPLANATION, while 7, which
// has no meaning of its own, falls back to DENIED.
TEST_F(ActionsTest, OnAndroid)
{
    Check({
        {[](Heard h) { Phone().Initialize(h, "Main", EPlatformType::Android); },
         R"({"action":"INITIALIZE","main_activity_name":"Main"})", "{}", "True"},
        {[](Heard h) { Phone().CancelLocalNotification(h, 2, 4); },
         R"({"action":"LOCAL_NOTIFICATION_CANCEL","alarm_id":2,"type":4})", "", "True"},
        {[](Heard h) { Phone().SetTextToSystemClipboard(h, "a\"b"); },
         R"({"action":"SET_TEXT_TO_SYSTEM_CLIPBOARD","text":"a\"b"})", "", "True"},
        {[](Heard h) { Phone().ShowAlert(h, "T", "M"); },
         R"({"action":"SHOW_ALERT","title":"T","message":"M","okay":"확인","cancel":""})", R"({"button":1})",
         "True False"},
        {[](Heard h) { Phone().GetNetworkStatus(h); }, R"({"action":"GET_NETWORK_STATUS"})",
         R"({"network_type":"WIFI"})", "True WIFI"},
        {[](Heard h) { Phone().IsInstalled(h, "chat"); },
         R"({"action":"IS_INSTALLED","package_name":"chat"})", R"({"installed":true})", "True True"},
        {[](Heard h) { Phone().GetSchemeData(h); }, R"({"action":"GET_SCHEME_DATA"})",
         R"({"scheme_data":"link"})", "True link"},
        {[](Heard h) { Phone().GetPermissionGrantType(h, "a"); },
         R"({"action":"GET_PERMISSION_GRANT_TYPE","permission_name":"a"})", R"({"status":1})",
         "True NEED_EXPLANATION"},
        {[](Heard h) { Phone().RequestPermission(h, {"a", "b"}); },
         R"({"action":"REQUEST_PERMISSIONS","permissions":["a","b"]})",
         R"({"result":[{"status":0},{"status":7}]})", "True [GRANTED DENIED]"},
    });
}

TEST_F(ActionsTest, OnIos)
{
    // Shared values are stored under a prefixed key: "k" becomes "app_k" by this setting, or
    // "other_k" when the call names another app. An answer without a value is still a success,
    // with an empty text.
    NativeSettings::Instance().appIdentifier = "app";
    OpenAsIos();
    Check({
        {[](Heard h) { Phone().GetPushId(h); }, R"({"action":"GET_PUSH_ID"})", R"({"registration_id":"r"})",
         "True r"},
        {[](Heard h) { Phone().SetKeychainValue(h, "v"); }, R"({"action":"SET_KEYCHAIN_VALUE","value":"v"})",
         "", "True"},
        {[](Heard h) { Phone().SetSharedValue(h, "k", "v"); },
         R"({"action":"SET_SHARED_VALUE","key":"app_k","value":"v"})", "", "True"},
        {[](Heard h) { Phone().GetSharedValue(h, "k"); }, R"({"action":"GET_SHARED_VALUE","key":"app_k"})",
         R"({"value":"v"})", "True v"},
        {[](Heard h) { Phone().GetSharedValue(h, "k", "other"); },
         R"({"action":"GET_SHARED_VALUE","key":"other_k"})", "{}", "True "},
    });
}

// The calls throw instead of telling the callback False, so a caller has to check the platform
// first. Before Open no platform is set, which is enough to refuse the Android calls; after it the
// phone is an Android one and refuses those of iOS.
TEST_F(ActionsTest, ThoseOfAnotherPlatformThrowAndSendNothing)
{
    const auto refused = [](const char* message)
    { return ThrowsMessage<QelNativeNotSupportException>(StrEq(message)); };
    EXPECT_THAT([&] { Phone().GetNetworkStatus(Heard{heard}); }, refused("Invalid platform."));
    EXPECT_THAT([&] { Phone().RequestPermission(Heard{heard}, {}); },
                refused(R"(Android Support Only. function: "RequestPermissions")"));
    Open();
    EXPECT_THAT([&] { Phone().GetPushId(Heard{heard}); },
                refused(R"(iOS Support Only. function: "GetPushId")"));
    EXPECT_THAT([&] { Phone().InitAppleAccount(Heard{heard}); },
                refused(R"(iOS Support only. function: "InitAppleAccount")"));
    EXPECT_EQ(heard, "");
    EXPECT_THAT(requests, ElementsAre());
}

// A failed answer still passes its number to the callback, here "False 5", but the device data
// stays at 100 and the failure is kept as the last error.
TEST_F(ActionsTest, OnlyAGoodAnswerChangesTheFreeSpace)
{
    Open(R"({"free_space_mb":100})");
    Phone().GetFreeSpaceMb(Heard{heard});
    Say("GET_FREE_SPACE_MB", R"({"size":5})", 2);
    EXPECT_EQ(heard, "False 5");
    EXPECT_EQ(Phone().DeviceData()->FreeSpaceMb(), 100);
    EXPECT_EQ(Phone().LastError().ErrorCode(), 2);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Has Error. code: 2,")));

    // An empty callback is allowed, and the device data is brought up to date without it.
    Phone().GetFreeSpaceMb({});
    Say("GET_FREE_SPACE_MB", R"({"size":60})");
    EXPECT_EQ(Phone().DeviceData()->FreeSpaceMb(), 60);
}

// Before Open, and on a phone that reports no update, the callback hears False and nothing is
// sent. An available update is installed at once by the immediate way; after the news of a
// finished download the same call takes the flexible way.
TEST_F(ActionsTest, AnUpdateIsInstalledAsFarAsItHasCome)
{
    const QelInAppUpdater& updater = QelInAppUpdater::Instance();
    updater.TryUpdate(Heard{heard});
    Open();
    updater.TryUpdate({});
    Phone().InstallInAppUpdate(Heard{heard});
    EXPECT_EQ(heard, "FalseFalse");
    EXPECT_THAT(requests, ElementsAre());

    Open(R"({"update_available":true})");
    const auto update = [&](Heard h) { updater.TryUpdate(h); };
    Check({{update, R"({"action":"IN_APP_UPDATE_INSTALL_IMMEDIATE"})", "{}", "True"}});
    // Nobody awaits an answer here, so this arrives as news and moves the update status on.
    Say("IN_APP_UPDATE_DOWNLOAD", R"({"is_downloaded":true})");
    Check({{update, R"({"action":"IN_APP_UPDATE_INSTALL_FLEXIBLE"})", "{}", "True"}});
}

TEST_F(ActionsTest, AppleSignInAsksOnlyWhereItCanHelp)
{
    OpenAsIos();
    // The account has not been initialized yet, so there is no status to go by and the sign-in
    // fails without a request.
    Phone().LoginAppleAccount(Heard{heard}, "name");
    EXPECT_EQ(heard, "False");

    // The second value is what is heard before the phone says anything. Status 1 succeeds at once,
    // 4 and -1 fail at once, and with 0, 2 and 3 the phone is asked.
    for (const auto& [status, atOnce] :
         {std::pair{1, "True"}, {4, "False"}, {-1, "False"}, {0, ""}, {2, ""}, {3, ""}})
    {
        OpenAppleAccount(status);
        Phone().LoginAppleAccount(Heard{heard}, "name");
        EXPECT_EQ(heard, atOnce) << status;
        EXPECT_EQ(requests.size(), heard.empty() ? 1u : 0u) << status;
        // Where nothing was asked, this answer is a stray one and the id has to stay "old".
        Say("LOGIN_APPLE_ACCOUNT", R"({"id":"new"})");
        EXPECT_EQ(Phone().AppleAccountData()->Id(), requests.empty() ? "old" : "new");
    }
    EXPECT_EQ(heard, "True");
}

// The error code outweighs the data: the id "new" in the failed answer is not taken over, and the
// old one is cleared.
TEST_F(ActionsTest, AFailedAppleSignInForgetsTheAccount)
{
    OpenAsIos();
    OpenAppleAccount(0);
    Phone().LoginAppleAccount(Heard{heard}, "name");
    Say("LOGIN_APPLE_ACCOUNT", R"({"id":"new"})", 1);
    EXPECT_EQ(heard, "False");
    EXPECT_EQ(Phone().AppleAccountData()->Status(), EAppleAccountStatus::ImpossibleLogin);
    EXPECT_EQ(Phone().AppleAccountData()->Id(), "");
}

TEST_F(ActionsTest, TheLogFollowsAnActionButKeepsSecrets)
{
    OpenAsIos();
    std::vector<std::string> lines;
    // Listening starts after the phone is open, so the lines of its opening are not among those
    // compared.
    const int listener =
        platform::Log::Listen([&](const platform::LogLine& line) { lines.emplace_back(line.message); });
    // In the Android form a line has no colour tags, so its beginning can be compared as plain
    // text.
    QelPluginLogger::SetPlatformType(EPlatformType::Android);
    Phone().GetKeychainValue({});
    Say("GET_KEYCHAIN_VALUE", R"({"value":"secret"})");
    // The listener refers to the local list and has to be gone before the test returns.
    platform::Log::StopListening(listener);

    // The lines come in the order of the call: extension, request, answer, result. The result line
    // shows stars in place of the value that the phone sent.
    EXPECT_THAT(
        lines,
        ElementsAre(
            "[QelNativeExtension.QelNativeExtension.GetKeychainValue] Begin",
            HasSubstr("ResponseHandler.SendRequest<QelNativeResult_KeychainValue>] Begin. action: GET_"),
            HasSubstr("End. action: GET_KEYCHAIN_VALUE, hasError: False"),
            testing::EndsWith("End. result: TRUE, value: ***")));
}
}
}
