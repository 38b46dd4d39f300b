/*
 * Plays through the notices as a player sees them: they open one after another, are closed, put
 * off for the day or followed to a page, an app or an update. Announce publishes a file, loads it
 * and starts the sequence, whose end is counted in ends. So 0 means that a notice is still open
 * and 1 that the sequence is over, also when there was nothing to show.
 */
#include "app/navigation/AndroidBackKeyManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "native/MorvelantNativeExtension.h"
#include "native/bridge/NativePluginPort.h"
#include "platform/device/InstalledApps.h"
#include "platform/ui/Picture.h"
#include "tests/services/notices/NoticeTest.h"

using namespace game;
using testing::ElementsAre;

namespace
{
// Tells of an update when it is opened, and then says no more.
struct SilentPhone final : NativePluginPort
{
    struct Plugin final : AndroidPlugin
    {
        void sendMessageToNative(const std::string&) override {}
    };
    // Keeps the receiver, through which a test later speaks as the phone.
    std::unique_ptr<AndroidPlugin> createInstance(Receiver given) override
    {
        receiver = std::move(given);
        return std::make_unique<Plugin>();
    }
    std::string getNetworkStatus() const override { return "WIFI"; }

    Receiver receiver;
};

class NoticePopupTest : public NoticeTest
{
protected:
    // The address to which the fixture's notices lead unless a test changes it.
    NoticePopupTest() { Publish("/page", "<p>Hello</p>"); }

    // The count is reset between loading and showing, so it tells of this sequence alone.
    void Announce(const std::vector<std::string>& notices, const std::string& apps = "")
    {
        PublishAnew(FileOf(notices, apps));
        Load();
        ends = 0;
        Notices().ShowNotification([this] { ++ends; });
        Frames(SETTLING);
    }
    void LeaveAndReturn()
    {
        world->SetFocus(false);
        Frames(300);
        world->SetFocus(true);
        Frames(SETTLING);
    }

    // The port must be in use before Initialize, which hands over the receiver. The phone then
    // reports an update, and only after that is the notice announced, because one for an update is
    // skipped while none is known. The phone is returned so that a test can send more messages.
    std::shared_ptr<SilentPhone> AnnounceUpdate()
    {
        auto phone = std::make_shared<SilentPhone>();
        NativePluginPort::Use(phone);
        MorvelantNativeExtension::Instance().Initialize({}, "Main", EPlatformType::Android);
        phone->receiver(R"({"action":"INITIALIZE","error_code":0,"data":{"update_available":true}})");
        Announce({"action_param: InAppUpdate"});
        return phone;
    }

    int ends = 0;
};

struct OneApp final : platform::InstalledApps
{
    bool Launch(const std::string& package) override { return package == "installed"; }
};
}

TEST_F(NoticePopupTest, TheyComeOneAfterTheOtherWithoutThoseThatCannotWork)
{
    // Only 1 and 8 can be shown. The others lack a page or an address, write the action in small
    // letters, name a promotion other than 7, wait for an update that nobody reported, or have an
    // unknown view type.
    Announce({"id: 1, bt_label: First", "id: 2, view_url: null", "id: 3, action: OPEN_URL",
              "id: 4, action: open_app", "id: 5, action: OPEN_XPROMO, action_param: 8",
              "id: 6, action_param: InAppUpdate", "id: 7, view_type: FILM",
              "id: 8, bt_label: Last, view_type: IMAGE, view_url: \"" + PictureUrl(9) + "\""});
    Notices().ShowNotification([] { ADD_FAILURE() << "a second call is ignored"; });
    EXPECT_TRUE(RunUntil([&] { return Sees("First") && Sees("Hello"); }));
    Click("BTN_Close");

    EXPECT_TRUE(Sees("Last"));
    ASSERT_TRUE(
        RunUntil([&] { return static_cast<bool>(*Shown<platform::Picture>("IMG_Content")->sprite); }));
    // A handle kept beyond the notice, to see that closing it also frees the picture.
    const platform::Texture picture = Shown<platform::Picture>("IMG_Content")->sprite->Texture();
    EXPECT_EQ(ends, 0);
    PressBack();
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(picture);
    EXPECT_TRUE(PopupManager::Instance().hasNoPopup()) << "the key was the notice's alone";
    EXPECT_TRUE(AndroidBackKeyManager::it()->IsEnabled());
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(NoticePopupTest, AButtonWithoutACaptionHasTheGamesOwn)
{
    Announce({"action: OPEN_URL, action_param: \"https://a.example/news\""});
    EXPECT_TRUE(Sees(ProjectExtensions::Locale("PUBLIC_NOTICE_MORE")));

    Announce({"action: NONE"});
    EXPECT_TRUE(Sees(ProjectExtensions::Locale("PUBLIC_NOTICE_CLOSE")));
    EXPECT_FALSE(Sees(ProjectExtensions::Locale("PUBLIC_NOTICE_MORE"))) << "there is nothing more";
}

TEST_F(NoticePopupTest, NotAgainTodayLastsUntilMidnightAlsoOverARestart)
{
    Announce({""});
    Click("BTN_IgnoreToday");
    EXPECT_EQ(ends, 1);
    Restart();
    StartGame();
    Announce({""});
    // Announce has set the count to 0, so this 1 means that the sequence ended at once with
    // nothing shown. One minute later, at midnight, the notice stands open again and the count
    // stays 0.
    EXPECT_EQ(ends, 1);
    now = platform::DateTime(2024, 5, 21);
    Announce({""});
    EXPECT_EQ(ends, 0);
}

TEST_F(NoticePopupTest, AnActionThatLeavesTheAppEndsTheNoticeOnTheReturn)
{
    platform::InstalledApps::Use(std::make_shared<OneApp>());
    const std::string apps =
        R"({id: 1, app_id: 40, market: GOOGLE, open_scheme: installed, market_url: "https://a.example/40"},
        {id: 2, app_id: 41, market: GOOGLE, open_scheme: absent, market_url: "https://a.example/41"},
        {id: 3, app_id: 41, market: APPLE, open_scheme: absent, market_url: "https://b.example/41"})";
    // The notice must stay while the player is away and end on the return, not on the click.
    const auto follow = [&](const std::string& notice)
    {
        Announce({notice}, apps);
        Click("BTN_Action");
        EXPECT_EQ(ends, 0) << notice;
        LeaveAndReturn();
        EXPECT_EQ(ends, 1) << notice;
    };
    follow(R"(action: OPEN_URL, action_param: "https://a.example/news")");
    follow("action: OPEN_XPROMO, action_param: 7");
    follow("action: OPEN_APP, action_param: 40");
    follow("action: OPEN_APP, action_param: 41");
    // Takes effect with the next Announce, which queues for this audience; app 41 then leads to
    // its other market's page.
    audience.market = QELYAD::EMarket::APPLE;
    follow("action: OPEN_APP, action_param: 41");
    // Four pages for five actions: app 40 is installed and was launched, so no page was opened for
    // it. The second market's address gets a campaign parameter added.
    EXPECT_THAT(openedPages, ElementsAre("https://a.example/news", "promotion 7", "https://a.example/41",
                                         "https://b.example/41?ct=xpromo_app_41"));
}

TEST_F(NoticePopupTest, AnActionThatLeadsNowhereLeavesTheButtonsAlive)
{
    // No action at all, an app that is not in the file, an id that is no number, and an address
    // that is not a web page.
    for (const char* notice :
         {"action: NONE, bt_label: Hello", "action: OPEN_APP, action_param: 99",
          "action: OPEN_APP, action_param: x", R"(action: OPEN_URL, action_param: "file:///etc/passwd")"})
    {
        Announce({notice});
        Click("BTN_Action");
        // Time for a late effect of the click; after it and a return to the app the notice must
        // still be open and closable.
        Frames(180);
        LeaveAndReturn();
        EXPECT_EQ(ends, 0) << notice;
        Click("BTN_Close");
        EXPECT_EQ(ends, 1) << notice;
    }
    EXPECT_THAT(openedPages, testing::IsEmpty());
}

TEST_F(NoticePopupTest, AnUpdateThatThePhoneNeverEndsLeavesTheButtonsAlive)
{
    AnnounceUpdate();
    Click("BTN_Action");
    // The phone never answers the update, so closing must not wait for it.
    Click("BTN_Close");
    EXPECT_EQ(ends, 1);
}

TEST_F(NoticePopupTest, AnUpdateThatHasFailedDoesNotUnlockTheButtonsDuringTheNext)
{
    constexpr int FIVE_SECONDS = 300;
    const auto phone = AnnounceUpdate();
    Click("BTN_Action");
    phone->receiver(R"({"action":"IN_APP_UPDATE_INSTALL_IMMEDIATE","error_code":3})");
    // An unlocking left over from the first click would fall due during the second wait and free
    // the button while the new update is still running.
    Frames(FIVE_SECONDS);
    Click("BTN_Action");
    Frames(FIVE_SECONDS);
    EXPECT_FALSE(Shown<platform::Button>("BTN_Action")->IsUsable());
}

TEST_F(NoticePopupTest, TheSequenceEndsWhenThePageFailsOrTheSceneGoes)
{
    Announce({"view_url: \"" + server.Url("/gone") + "\""});
    EXPECT_TRUE(RunUntil([&] { return ends == 1; }));

    Announce({"id: 1", "id: 2"});
    platform::World::DefineScene("Elsewhere", [] {});
    world->LoadScene("Elsewhere");
    Frames(3);
    // Two notices were queued, but leaving the scene ends the whole sequence with a single call,
    // and the back key works again.
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(AndroidBackKeyManager::it()->IsEnabled());
}
