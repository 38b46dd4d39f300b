#include "standin/phone/Phone.h"

#include "native/MorvelantNativeExtension.h"
#include "native/NativeSettings.h"
#include "native/QelInAppUpdater.h"
#include "native/bridge/MorvelantResponseHandler.h"
#include "native/push/MorvelantFcmExtension.h"
#include "platform/device/Alert.h"
#include "platform/device/NetworkState.h"
#include "platform/device/Storage.h"
#include "platform/time/MainThread.h"
#include "standin/phone/PhoneSettings.h"
#include "standin/phone/PushService.h"
#include "standin/phone/Reminders.h"
#include "tests/native/Heard.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

namespace standin
{
namespace
{
using namespace game;
using testing::ElementsAre;
using testing::FieldsAre;

struct Disk final : platform::Storage
{
    // When this is empty, value() throws, which stands for a phone that cannot tell its free
    // space; the request is then answered with False and 0.
    std::optional<int64_t> free = 500;
    int64_t FreeMb() const override { return free.value(); }
};

class PhoneTest : public FreshStart
{
protected:
    PhoneTest()
    {
        // The disk and the network are in place before the phone and the game start, so the first
        // start already reads 500 from this disk.
        platform::Storage::Use(disk);
        platform::NetworkState::Use(network);
        UsePhone();
        StartGame();
    }

    static MorvelantNativeExtension& Phone() { return MorvelantNativeExtension::Instance(); }
    // The frame after each request lets its answer arrive before the next step. Cancelling all
    // notifications belongs to the start, which is why reminders survive a bare Restart but not
    // this method.
    void StartGame()
    {
        Restart();
        Phone().Initialize([](bool) {}, NativeSettings::Instance().mainActivity, EPlatformType::Android);
        Frames(1);
        Phone().CancelLocalNotificationAll({});
        Frames(1);
    }
    // An answer that comes within the request itself fails the first check. One frame must be
    // enough to bring it, and heard is left empty for the next request.
    std::string Answer()
    {
        EXPECT_EQ(heard, "");
        Frames(1);
        return std::exchange(heard, "");
    }
    static void Remind(int id, int seconds)
    {
        LocalNotification notification;
        notification.alarm_id = id;
        notification.time = seconds;
        notification.title = "Hello";
        Phone().AddLocalNotification({}, notification);
    }

    const std::shared_ptr<Disk> disk = std::make_shared<Disk>();
    const std::shared_ptr<platform::FixedNetworkState> network =
        std::make_shared<platform::FixedNetworkState>();
    std::string heard;
};

TEST_F(PhoneTest, AnswersOnTheNextFrameAndOnlyWhatIsAwaited)
{
    EXPECT_EQ(Phone().DeviceData()->FreeSpaceMb(), 500);
    EXPECT_EQ(Phone().DeviceData()->Timezone(), "GMT+09:00");

    // The cancelling is asked first and has no callback. If its answer were mixed up with that of
    // the second request, the text heard would not be True 12.
    disk->free = 12;
    Phone().CancelLocalNotificationAll({});
    Phone().GetFreeSpaceMb(Heard{heard});
    EXPECT_EQ(Answer(), "True 12");

    disk->free.reset();
    Phone().GetFreeSpaceMb(Heard{heard});
    EXPECT_EQ(Answer(), "False 0");
}

TEST_F(PhoneTest, NewsWaitsWhileARequestIsOpen)
{
    std::string news;
    Phone().OnChangedNetworkStatus.Subscribe(MorvelantResponseHandler::Instance(),
                                             [&](const std::string& type) { news += type; });
    // Asking directly gives the new status at once, while subscribers have to wait for the news.
    network->status = "NOT_CONNECTED";
    EXPECT_EQ(Phone().GetNetworkStatus(), "NOT_CONNECTED");

    // Asked after the frame's answers and before its timers, so that one is open whenever news is due.
    for (int i = 0; i < 10; ++i)
    {
        platform::MainThread::Post([&] { Phone().GetFreeSpaceMb(Heard{heard}); });
        Frames(1, 0.3);
    }
    // A request was open in each of the ten frames, so nothing has been told yet. Afterwards no
    // request is open, and 70 frames bring the news once. The ten answers have piled up in heard
    // because Answer was not called.
    EXPECT_EQ(news, "");
    Frames(70);
    EXPECT_EQ(news, "NOT_CONNECTED");
    EXPECT_THAT(heard, testing::MatchesRegex("(True 500){10}"));
}

TEST_F(PhoneTest, RemindersOutlastTheGameUntilItsNextStart)
{
    // The second reminder with id 2 replaces the first, and id 4 is cancelled. That leaves id 3
    // after 4 hours and id 2 after 5 hours; counted from 21:00 they fall on 01:00 and 02:00 of the
    // next day.
    Remind(2, 60);
    Remind(3, 4 * 3600);
    Remind(4, 60);
    Remind(2, 5 * 3600);
    Phone().CancelLocalNotification({}, 4, 0);
    Restart();
    EXPECT_THAT(Reminders::Load().pending, ElementsAre(FieldsAre(3, "2026-01-02 01:00:00", "Hello", ""),
                                                       FieldsAre(2, "2026-01-02 02:00:00", "Hello", "")));
    StartGame();
    EXPECT_THAT(Reminders::Load().pending, ElementsAre());
    EXPECT_THAT(errors, ElementsAre());
}

TEST_F(PhoneTest, TheUpdateComesFromASetting)
{
    EXPECT_FALSE(QelInAppUpdater::Instance().IsAvailable());
    // The setting is written while the game runs and is looked at after the next start. The update
    // is first available and has been downloaded some frames later.
    platform::Files::Write(PhoneSettings::Path(), "{update: 2}");
    StartGame();
    EXPECT_EQ(Phone().DeviceData()->InAppUpdateStatus(), EInAppUpdate::Available);
    Frames(70);
    EXPECT_EQ(Phone().DeviceData()->InAppUpdateStatus(), EInAppUpdate::Downloaded);
    QelInAppUpdater::Instance().TryUpdate(Heard{heard});
    EXPECT_EQ(Answer(), "True");

    // Installing uses the update up, so the following start finds none although the test has not
    // touched the setting again.
    StartGame();
    EXPECT_FALSE(QelInAppUpdater::Instance().IsAvailable());
}

TEST_F(PhoneTest, AGrantedPermissionStaysGranted)
{
    Phone().RequestPermission(Heard{heard}, {"photos"});
    EXPECT_EQ(Answer(), "True [GRANTED]");
    // From here on new permissions are refused. Photos was granted before and stays so, camera is
    // denied, and the answers come in the order of the request.
    PhoneSettings::Edit([](PhoneSettings& settings) { settings.grantsPermissions = false; });
    Phone().RequestPermission(Heard{heard}, {"camera", "photos"});
    EXPECT_EQ(Answer(), "True [DENIED GRANTED]");
    Phone().GetAllUngrantedPermissions(Heard{heard});
    EXPECT_EQ(Answer(), "True [camera]");
}

TEST_F(PhoneTest, AnAlertTellsWhichButtonWasPressed)
{
    // Presses the last button by its index, counted from 0. Without button names that one means
    // True; with Yes and No it is index 1, which means False.
    struct LastButton final : platform::Alert
    {
        int Show(const std::string&, const std::string&, const std::vector<std::string>& buttons) override
        {
            return static_cast<int>(buttons.size()) - 1;
        }
    };
    Phone().ShowAlert(Heard{heard}, "Title", "Nobody sees this");
    EXPECT_EQ(Answer(), "True False");

    platform::Alert::Use(std::make_shared<LastButton>());
    Phone().ShowAlert(Heard{heard}, "Title", "Text");
    EXPECT_EQ(Answer(), "True True");
    Phone().ShowAlert(Heard{heard}, "Title", "Text", "Yes", "No");
    EXPECT_EQ(Answer(), "True False");
}

TEST_F(PhoneTest, ThePushServiceKeepsTokenAndTopics)
{
    MorvelantFcmExtension& push = MorvelantFcmExtension::Instance();
    push.Initialize();
    push.CheckFirebase({});
    Frames(1);
    // Subscribing twice must leave a single topic in the saved registration, and unsubscribing
    // once must remove it.
    push.SubscribeAllUser();
    push.SubscribeAllUser();
    EXPECT_NE(push.GetFcmToken(), "");
    EXPECT_EQ(push.GetFcmToken(), PushRegistration::Load().token);
    EXPECT_THAT(PushRegistration::Load().topics, ElementsAre("all_aos_dev"));
    push.UnsubscribeAllUser();
    EXPECT_THAT(PushRegistration::Load().topics, ElementsAre());
}
}
}
