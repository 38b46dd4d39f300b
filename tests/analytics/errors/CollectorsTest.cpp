/*
 * Checks two collectors that turn logged errors into posts for a chat or a monitor.
 * AppLogCollector takes its settings from QelBuildSettings and the systems table, LogCollector
 * from the InitParam that the fixture prepares. The tests log through the normal Log, let the
 * Inbox receive the posts and read them back. What differs is the rule for repeats:
 * AppLogCollector goes by the place an error came from, LogCollector by its whole text.
 */
#include "analytics/errors/AppLogCollector.h"
#include "analytics/errors/LogCollector.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "native/IMorvelantNativeExtension.h"
#include "platform/scene/Guard.h"
#include "tests/analytics/Inbox.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using namespace testing;
using platform::JsonNode;
using platform::Log;
using QelLogCollector::LogCollector;

// Takes the callbacks and never calls them, and has no device data, so a collector that asks this
// phone for the network state gets no answer.
struct SilentPhone final : QelNativeExtention::IMorvelantNativeExtension
{
    const QelNativeExtention::IDeviceData* DeviceData() const override { return nullptr; }
    const QelNativeExtention::IAppleAccountData* AppleAccountData() const override { return nullptr; }
    void Initialize(Done, const std::string&, EPlatformType) override {}
    std::string GetNetworkStatus() const override { return ""; }
    void GetNetworkStatus(Answered<std::string>) override {}
    void CancelLocalNotificationAll(Done) override {}
    void InitAppleAccount(Done) override {}
    void LoginAppleAccount(Done, const std::string&) override {}
    void LogoutAppleAccount(Done) override {}
};

class Collectors : public FreshStart
{
protected:
    Collectors()
    {
        // A complete set of valid values; a test changes just the ones it is about.
        param.AppId = 1;
        param.PlatformType = EPlatformType::Android;
        param.Country = "KR";
        param.Market = EMarket::google;
        param.ServerModel = &ServerModel::Instance();
        param.SlackUrl = inbox.Url("/chat");
        param.MonitorUrl = inbox.Url("/monitor");
        param.ClientVersion = "1.0.0";
        param.GetQelNativeExtension = [this] { return &phone; };
    }

    // Every call logs from this same line of code, so different texts still count as one place for
    // a collector that goes by the line.
    static void ErrorFromOneLine(std::string_view text) { Log::Error(text); }
    static void SignIn()
    {
        FillModel("user_info: {id: 7}");
        ServerModel::Instance().SetUserId("7");
    }

    Inbox inbox;
    SilentPhone phone;
    LogCollector::InitParam param;
};

TEST_F(Collectors, TheGamesOwnTellsTheChatOfEachLineOfCodeOnce)
{
    QelBuildSettings::Instance().slackChannel = inbox.Url();
    AppLogCollector::Instance().EnableRemoteReport(true);
    // Enabling twice must not make an error arrive twice; the single post below depends on it.
    AppLogCollector::Instance().EnableRemoteReport(true);
    // This text is left out of the reports and does not use up the line either: the post that
    // arrives carries the next error, the "first".
    ErrorFromOneLine("Oh: Too many sprite tiles on Image 3");
    ErrorFromOneLine("the \"first\"");
    ErrorFromOneLine("the second");
    Log::Warning("a warning");
    AppLogCollector::Instance().EnableRemoteReport(false);
    Log::Error("unheard");

    const auto posts = inbox.Take();
    ASSERT_EQ(posts.size(), 1u);
    const JsonNode report = JsonNode::Parse(posts[0].body);
    EXPECT_EQ(report["text"].Text(), "`GOOGLE` `NONE` `DEV` `1.0.0` `#1`");
    EXPECT_EQ(report["attachments"][0].ToText(),
              R"({"color":"ff5040","title":"Error","text":"the \"first\""})");
    EXPECT_THAT(report["attachments"][2]["text"].Text(), StartsWith("userId: \nplatformId: (sns: `NONE`)"));
}

TEST_F(Collectors, ExceptionsAreToldApartByWhatTheyEscapedFrom)
{
    QelBuildSettings::Instance().slackChannel = inbox.Url();
    AppLogCollector::Instance().EnableRemoteReport(true);
    const auto fail = [] { throw std::runtime_error("broken"); };
    // Three identical exceptions give two posts: the repeated OnFrame is dropped, while
    // OnDestroyed counts as a new place although the text is the same.
    for (const char* hook : {"OnFrame", "OnFrame", "OnDestroyed"})
        platform::Guarded(*this, hook, fail);
    EXPECT_THAT(inbox.Take(), SizeIs(2));
}

TEST_F(Collectors, InTheStoresBuildBothTellTheMonitorOnceThereIsAPlayer)
{
    // Both collectors must be told of the store's build, one through its parameters and the other
    // through the build settings.
    param.Deploy = QelBuildSettings::Instance().deploy = EDeploy::SERVICE;
    FillTable("systems", "{key: monitor_url, value: \"" + inbox.Url("/app") + "\"}");
    AppLogCollector::Instance().EnableRemoteReport(true);
    LogCollector::Instance().Init(param);
    LogCollector::Instance().EnableRemoteReport(true);
    // Comes from the same line of code as the later error. Since both collectors still post that
    // one, an error dropped for lack of a player has not used up its line.
    ErrorFromOneLine("before");
    EXPECT_THAT(inbox.Take(), IsEmpty());

    SignIn();
    ErrorFromOneLine("after");
    const auto posts = inbox.Take();
    ASSERT_EQ(posts.size(), 2u);
    for (const auto& post : posts)
    {
        EXPECT_EQ(post.Field("user_id"), "7");
        EXPECT_EQ(JsonNode::Parse(post.Field("message"))["content"].Text(), "after");
        EXPECT_EQ(post.Field("report_data"), R"({"type":"Error"})");
        // The two posts may come in either order, so the path tells whose it is. The collectors
        // write the same facts differently, and the one at /app leaves the country empty.
        EXPECT_EQ(post.Field("os") + " " + post.Field("market") + " " + post.Field("country"),
                  post.path == "/app" ? "aos GOOGLE " : "a google KR");
    }
}

TEST_F(Collectors, TheConfiguredOneGoesByWholeMessagesAndWaitsNotForEver)
{
    int crashes = 0;
    // The doubled entry must do no harm. An entry has to match the whole message: "not known"
    // contains "known" and is reported all the same.
    param.IgnoreContents = {"known", "known"};
    param.SendFabricException = [&](auto...)
    {
        ++crashes;
        // Logs from inside the handler to show that this does not call the handler again, which
        // would never end.
        Log::Error("a handler that logs");
    };
    ASSERT_TRUE(LogCollector::Instance().Init(param));
    LogCollector::Instance().EnableRemoteReport(true);
    for (const char* text : {"known", "not known", "not known"})
        ErrorFromOneLine(text);
    LogCollector::Instance().Release();
    ErrorFromOneLine("after the release");
    // Three errors, three calls: the ignored text and the repeated one count here as well, but not
    // the handler's own error or the one after the release.
    EXPECT_EQ(crashes, 3);
    // Nothing has left yet, as the report still waits for the phone's network state, and Take lets
    // no time pass.
    EXPECT_THAT(inbox.Take(), IsEmpty());

    // Sixty frames of 0.1 seconds make six seconds, enough for the wait to be given up. The report
    // then goes out with an unknown network, even though the collector has been released.
    Frames(60, 0.1);
    const auto posts = inbox.Take();
    ASSERT_EQ(posts.size(), 1u);
    const JsonNode report = JsonNode::Parse(posts[0].Field("payload"));
    EXPECT_EQ(report["text"].Text(), "`a` `DEV` `1.0.0`");
    EXPECT_THAT(report["attachments"][2]["text"].Text(),
                AllOf(StartsWith("userId: UNKNOWN"), HasSubstr("network: Unknown")));
}

TEST_F(Collectors, TheConfiguredOneNamesWhatItLacks)
{
    param.AppId = 0;
    param.Country = "";
    EXPECT_FALSE(LogCollector::Instance().Init(param));
    EXPECT_FALSE(LogCollector::Instance().IsEnabledType(platform::LogType::ERROR));
    // AppId and Country are both wrong, but the check stops at the first and names that one alone.
    EXPECT_THAT(errors, ElementsAre("[LogCollector.Init.CheckContext] AppId is wrong id.."));
}
}
}
