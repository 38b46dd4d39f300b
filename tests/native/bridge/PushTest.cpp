/*
 * Checks the push service from both sides: MorvelantFcmExtension with its topic, subscription and
 * token, and MorvelantFcmHandler with the plugin's JSON replies. A fake service records topics as
 * "+" or "-" and lets the tests deliver tokens through its listener. StartUp has to come before
 * the calls that depend on the service being available, and Restart shows what is kept from one
 * run to the next.
 */
#include "framework/core/settings/QelBuildSettings.h"
#include "native/push/FcmPluginPort.h"
#include "native/push/MorvelantFcmExtension.h"
#include "native/push/MorvelantFcmHandler.h"
#include "native/push/MorvelantPluginFcm.h"
#include "native/push/PushServicePort.h"
#include "platform/device/DeviceInfo.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

#include <thread>

namespace game
{
namespace
{
using testing::ElementsAre;
using ESubscribed = MorvelantFcmExtension::ESubscribed;

struct FakeService final : PushServicePort
{
    Listener listener;
    EPushDependencies dependencies = EPushDependencies::Available;
    std::vector<std::string> asked;

    void Listen(Listener given) override { listener = given; }
    // Answers from another thread, but joins it, so the reply has been given when this returns.
    // The extension has to cope with a reply from a foreign thread.
    void CheckAndFixDependencies(std::function<void(EPushDependencies)> done) override
    {
        std::thread(done, dependencies).join();
    }
    void Subscribe(const std::string& topic) override { asked.push_back("+" + topic); }
    void Unsubscribe(const std::string& topic) override { asked.push_back("-" + topic); }
};

class PushTest : public FreshStart
{
protected:
    // The fake has to be in place before Initialize. The deploy decides the topic's ending, here
    // "_service".
    PushTest()
    {
        PushServicePort::Use(service);
        QelBuildSettings::Instance().deploy = EDeploy::SERVICE;
    }
    // The device kind is shared by the whole process and one test changes it, so it is put back
    // for the tests that follow.
    ~PushTest() override { platform::DeviceInfo::Current().kind = platform::PlatformKind::ANDROID; }

    static MorvelantFcmExtension& Push() { return MorvelantFcmExtension::Instance(); }
    // Initializes, asks for the state of the service and gives it one frame to be told. NONE as a
    // result means that the callback was not called in that time.
    EFirebaseAvaiable StartUp()
    {
        EFirebaseAvaiable told = EFirebaseAvaiable::NONE;
        Push().Initialize();
        Push().CheckFirebase([&](EFirebaseAvaiable status) { told = status; });
        Frames(1);
        return told;
    }

    const std::shared_ptr<FakeService> service = std::make_shared<FakeService>();
};

// The refusal outlives the restart, so the first SubscribeAllUser afterwards asks for nothing.
// Setting the status to SUBSCRIBED only lifts the refusal; the third request comes from the next
// SubscribeAllUser.
TEST_F(PushTest, WhoTurnsItOffIsNotSubscribedAgainByTheNextStart)
{
    EXPECT_EQ(StartUp(), EFirebaseAvaiable::AVAIABLE);
    Push().SubscribeAllUser();
    Push().SetSubscribedStatus(ESubscribed::UNSUBSCRIBED);
    EXPECT_THAT(service->asked, ElementsAre("+all_aos_service", "-all_aos_service"));

    Restart();
    StartUp();
    Push().SubscribeAllUser();
    Push().SetSubscribedStatus(ESubscribed::SUBSCRIBED);
    EXPECT_EQ(service->asked.size(), 2u);
    Push().SubscribeAllUser();
    EXPECT_EQ(service->asked.size(), 3u);
}

// With outdated dependencies the three calls together lead to a single removal and no
// subscription.
TEST_F(PushTest, WithoutTheServiceOnlyThePlayersNoIsPassedOn)
{
    service->dependencies = EPushDependencies::Outdated;
    EXPECT_EQ(StartUp(), EFirebaseAvaiable::NOT_AVAIABLE);
    Push().SubscribeAllUser();
    Push().UnsubscribeAllUser();
    Push().SetSubscribedStatus(ESubscribed::UNSUBSCRIBED);
    EXPECT_THAT(service->asked, ElementsAre("-all_aos_service"));
    EXPECT_THAT(errors, ElementsAre(testing::HasSubstr("Outdated")));
}

// The listener keeps just the last line, which is the one for the second token and shows stars in
// its place.
TEST_F(PushTest, TheLatestTokenIsKeptAndNeverLogged)
{
    StartUp();
    EXPECT_EQ(Push().GetFcmToken(), "");
    std::string log;
    const int listener = platform::Log::Listen([&](const platform::LogLine& line) { log = line.message; });
    service->listener.onToken("first");
    service->listener.onToken("second");
    platform::Log::StopListening(listener);
    EXPECT_EQ(log, "QelFcmInit::OnTokenReceived()->token:***");

    // After the restart the token is read without StartUp, so it has to come from what was saved.
    Restart();
    EXPECT_EQ(Push().GetFcmToken(), "second");
}

// The topic is made of the platform and the deploy's name in lower case. The editor gets an empty
// topic and one logged error.
TEST_F(PushTest, OnlyPhonesHaveATopic)
{
    QelBuildSettings::Instance().deploy = EDeploy::DEV_STABLE;
    platform::DeviceInfo::Current().kind = platform::PlatformKind::IOS;
    EXPECT_EQ(MorvelantFcmExtension::TOPIC_ALL(), "all_ios_dev_stable");
    platform::DeviceInfo::Current().kind = platform::PlatformKind::EDITOR;
    EXPECT_EQ(MorvelantFcmExtension::TOPIC_ALL(), "");
    EXPECT_EQ(errors.size(), 1u);
}

// The callback hears the first GET_FCM_TOKEN reply and no other: the completed INITIALIZE before
// it and the "late" token reply after it add nothing to told. An error goes to the log as status,
// message and action.
TEST_F(PushTest, ThePluginsTokenIsToldOnce)
{
    std::string told;
    MorvelantFcmHandler::Instance().getFcmTokenComplete =
        [&](const std::string& status, const platform::JsonNode& result)
    { told += status + result["registration_id"].Text(); };
    MorvelantFcmHandler::__OnCompleted(R"({"action":"INITIALIZE","result":{"status":"early"}})");
    MorvelantFcmHandler::__OnCompleted(
        R"({"action":"GET_FCM_TOKEN","result":{"status":"ok","registration_id":"7"}})");
    MorvelantFcmHandler::__OnCompleted(R"({"action":"GET_FCM_TOKEN","result":{"status":"late"}})");
    MorvelantFcmHandler::__OnError(R"({"action":"INITIALIZE","error":{"status":"5","message":"no"}})");

    EXPECT_EQ(told, "ok7");
    EXPECT_THAT(errors, ElementsAre("5 : no : INITIALIZE"));
    EXPECT_EQ(QelNativeCallInitialize("Main").getParamString(),
              R"({"action":"INITIALIZE","main_activity_name":"Main"})");
}
}
}
