/*
 * Checks which local reminders PushNotificationController hands to the phone when the player
 * leaves the game, and when they are due. A test sets a moment in March 2026 with Begin, fills the
 * server model, enters the lobby and calls Leave, which lists the requests by id and by the
 * phone's time. The server's time is Korean while the phone may be elsewhere, so due times depend
 * on both. Nothing is sent before OnEnterLobby, which therefore comes first.
 */
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/ProjectExtensions.h"
#include "native/reminders/AttendancePort.h"
#include "native/reminders/MarketPort.h"
#include "native/reminders/PushNotificationController.h"
#include "server/model/time/HeartSimulator.h"
#include "server/statics/PackagedStatics.h"
#include "tests/account/MadeUpUser.h"
#include "tests/native/ScriptedPhone.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

namespace game
{
namespace
{
using platform::DateTime;
using platform::Format;
using platform::TimeSpan;
using testing::ElementsAre;
using testing::HasSubstr;

constexpr TimeSpan KOREA{9 * TimeSpan::TICKS_PER_HOUR};
// The table holds UTC hours: 13 + 9 is 22:00 in Korea, and 22 + 9 is 31, or 07:00 on the next day.
constexpr const char* QUIET_22_TO_7 =
    "{key: not_allow_push_send_start, value: 13}, {key: not_allow_push_send_end, value: 22}";

// Day of March 2026 and time: "10 20:30:00".
DateTime March(std::string_view text)
{
    return DateTime::Parse(Format("2026-03-{0}", text)).value();
}

// A player of the store's build in Korea. Times are those on his phone.
class RemindersTest : public ScriptedPhone
{
protected:
    RemindersTest() { Begin("10 12:00:00"); }

    // Starts anew with no saved files, so a table's rows don't touch each other. The deploy goes
    // back to SERVICE and the controller is replaced, so a test that wants another deploy, flags
    // or hearts sets them after this. The clock's local offset is left as it is and can be set
    // before. Further system rows are appended to the two for the hearts.
    void Begin(std::string_view now, const std::string& systems = "")
    {
        world.reset();
        platform::Files::Remove(home);
        Restart();
        UserConfig::Instance().Init();
        QelBuildSettings::Instance().deploy = EDeploy::SERVICE;
        FillTable("systems",
                  "{key: heart_charge_timer, value: 1800}, {key: heart_charge_max, value: 5}," + systems);
        FillModel("user_data: {}");
        SetNow(now);
        Open();
        controller = {};
    }
    // Sets the phone's clock and the server's time to the same moment: "10 12:00:00" is 03:00 UTC
    // and noon for the server.
    void SetNow(std::string_view now)
    {
        clock->utcTicks = (March(now) - KOREA).Ticks();
        SetLocalServerTime(March(now));
    }
    static void SetFlag(std::string_view key, std::string_view value)
    {
        FillModel(Format("user_flag_list: [{{key: {0}, value: \"{1}\"}}]", key, value));
    }
    // The last change is set to now, so the next heart is a full 1800 seconds away. The simulator
    // is restarted to count from the new values.
    static void HaveHearts(int count)
    {
        const auto now = static_cast<int64_t>(ServerTime::Now().UnixMilliseconds());
        FillModel(Format("adventure_user_attr: {{heart: {0}, heart_last_changed: {1} }}", count, now));
        ServerModel::Instance().heartSimulator().Restart();
    }
    void BeGuest() { guest.SignIn(); }

    MadeUpUser guest{EAccountType::QEL_GUEST};
    // Entering the lobby may store a time for the next attendance. It is cleared afterwards, not
    // before, so that reminders 19 and 20 stay out of the list.
    void EnterWithoutAttendance()
    {
        controller.OnEnterLobby();
        UserConfig::Instance().SetKey(PushNotificationController::ATTEND_TIME, 0.0);
    }

    // The reminders by id and due time: "19@11 08:00:00, 2@10 12:30:10".
    std::string Leave()
    {
        requests.clear();
        controller.OnLeaveFocus();
        std::string list;
        for (const std::string& text : requests)
        {
            const auto request = platform::JsonNode::Parse(text);
            // A request holds the seconds from now, not a date. At 12:00:00 a time of 1810 is due
            // at 12:30:10.
            const DateTime due =
                (platform::PhoneTime::Now() + TimeSpan::FromSeconds(request["time"].Int())).Calendar();
            list += Format("{0}{1}@{2}", list.empty() ? "" : ", ", request["alarm_id"].Int(),
                           due.ToText("dd HH:mm:ss"));
        }
        return list;
    }

    PushNotificationController controller;
};

// A heart reminder is due 1810 seconds after leaving. Without quiet hours in the table, one that
// falls into the coming night is dropped, and that night begins at 21:00:00 sharp. With quiet
// hours it is first moved to their end and dropped only if that is still night.
TEST_F(RemindersTest, FullHeartsAroundMidnightAndTheQuietHours)
{
    struct Case
    {
        const char* left; // one heart short: it is due 30 minutes and 10 seconds later
        const char* systems;
        const char* reminder;
        EDeploy deploy = EDeploy::SERVICE;
    };
    // For the hours 12 and 23, 20:29:50 leads to 21:00:00, which is quiet and moves to 08:00:00.
    // Where the start hour is greater than the end, as with 14 and 2, or is missing, nothing is
    // moved. The DEV deploy keeps the due time in any case.
    const Case cases[]{
        {"10 20:29:49", "", "2@10 20:59:59"},
        {"10 20:29:50", "", ""}, // the night begins
        {"10 23:59:59", "", ""},
        {"11 00:00:00", "", "2@11 00:30:10"}, // only the coming night is spared
        {"10 22:30:00", "", "2@10 23:00:10", EDeploy::DEV},
        {"10 20:00:00", QUIET_22_TO_7, "2@10 20:30:10"},
        {"10 23:59:59", QUIET_22_TO_7, ""}, // moved to 07:00:00, which is still night
        {"11 00:00:00", QUIET_22_TO_7, "2@11 07:00:00"},
        {"11 06:29:49", QUIET_22_TO_7, "2@11 07:00:00"},
        {"11 06:29:55", QUIET_22_TO_7, "2@11 07:00:05"},
        {"11 00:00:00", QUIET_22_TO_7, "2@11 00:30:10", EDeploy::DEV},
        {"10 20:29:50",
         "{key: not_allow_push_send_start, value: 12}, {key: not_allow_push_send_end, value: 23}",
         "2@11 08:00:00"},
        {"10 20:29:50",
         "{key: not_allow_push_send_start, value: 12}, {key: not_allow_push_send_end, value: 24}",
         "2@11 09:00:00"},
        {"11 00:00:00",
         "{key: not_allow_push_send_start, value: 14}, {key: not_allow_push_send_end, value: 2}",
         "2@11 00:30:10"},
        {"11 00:00:00", "{key: not_allow_push_send_end, value: 22}", "2@11 00:30:10"},
    };
    for (const Case& one : cases)
    {
        Begin(one.left, one.systems);
        // Has to follow Begin, which sets the deploy to SERVICE.
        QelBuildSettings::Instance().deploy = one.deploy;
        HaveHearts(4);
        EnterWithoutAttendance();
        EXPECT_EQ(Leave(), one.reminder) << one.left << " " << one.systems;
    }
}

// The times are those of the server again, nine hours ahead of London.
TEST_F(RemindersTest, InLondonTheyRingByTheNightsOfLondon)
{
    const char* quietInKorea =
        "{key: not_allow_push_send_start, value: 12}, {key: not_allow_push_send_end, value: 23}";
    // Set once for the whole test, since Begin leaves the offset alone.
    clock->localOffset = 0;
    // 23:30:00 on the server is 14:30:00 in London, so the reminder rings at 15:00:10, though it
    // is past midnight in Korea. The other two fall on either side of 21:00:00 in London, and the
    // later one moves to 08:00:00.
    for (const auto& [left, reminder] : {std::pair("10 23:30:00", "2@10 15:00:10"),
                                         {"11 05:29:49", "2@10 20:59:59"},
                                         {"11 05:29:50", "2@11 08:00:00"}})
    {
        Begin(left, quietInKorea);
        HaveHearts(4);
        EnterWithoutAttendance();
        EXPECT_EQ(Leave(), reminder) << left;
    }
    Begin("10 12:00:00");
    controller.OnEnterLobby();
    EXPECT_EQ(Leave(), "19@11 08:00:00") << "it opens at three in the afternoon";
}

// Attendance opens there at eight in the morning or at noon, the very hours of its reminders.
TEST_F(RemindersTest, InPhoenixAndSaoPauloAttendanceRingsOnceADay)
{
    constexpr int PHOENIX = -7;
    constexpr int SAO_PAULO = -3;
    struct Case
    {
        int zone;
        const char* left;
        const char* reminders;
    };
    // The server's next day begins at 15:00 UTC, which is 08:00 in Phoenix and 12:00 in Sao Paulo.
    // Noon of the 10th on the server is 20:00 of the 9th in Phoenix, so both reminders ring on the
    // 10th. In Sao Paulo attendance opens four hours after that day's 08:00, so reminder 19 waits
    // for the 11th while 20 rings at the opening.
    const Case cases[]{
        {PHOENIX, "10 12:00:00", "19@10 08:00:00, 20@10 12:00:00"},
        {PHOENIX, "11 12:00:00", "19@11 08:00:00, 20@11 12:00:00"},
        {SAO_PAULO, "10 12:00:00", "19@11 08:00:00, 20@10 12:00:00"},
        {SAO_PAULO, "11 12:00:00", "19@12 08:00:00, 20@11 12:00:00"},
    };
    for (const Case& one : cases)
    {
        for (const int secondsAhead : {-5, 0, 5})
        {
            clock->localOffset = one.zone * TimeSpan::TICKS_PER_HOUR;
            Begin(one.left);
            // Shifts the phone's clock alone, so the opening as the phone reckons it lies a few
            // seconds before or after the full hour. The reminders must not jump by a day for
            // that.
            clock->utcTicks += secondsAhead * TimeSpan::TICKS_PER_SECOND;
            FillModel("family_info: {id: 7}");
            controller.OnEnterLobby();
            EXPECT_EQ(Leave(), one.reminders) << one.zone << " " << one.left << " " << secondsAhead;
        }
    }
}

// Reminders 3 to 9 are due after one to seven intervals, and the mask has a switch for each in
// that order. An empty mask leaves all of them on, and an interval of 0 turns them off.
TEST_F(RemindersTest, GuestsAreCalledBack)
{
    struct Case
    {
        const char* left;
        int minutes;
        const char* mask;
        const char* reminders;
    };
    // With 240 minutes from noon, 5 and 6 would be due at 00:00 and 04:00; they move to 07:00,
    // which is still night, and are dropped. The rows around 07:01 show where the night ends:
    // 07:00:59 is dropped, 07:01:00 is kept.
    const Case cases[]{
        {"10 12:00:00", 1440, "1:1:0:0:0:0:1", "3@11 12:00:00, 4@12 12:00:00, 9@17 12:00:00"},
        {"10 12:00:00", 240, "", "3@10 16:00:00, 4@10 20:00:00, 7@11 08:00:00, 8@11 12:00:00, 9@11 16:00:00"},
        {"10 00:30:00", 1440, "1:1:0:0:0:0:0",
         "4@12 07:00:00"}, // both are moved, the first into the night's end
        {"10 07:00:59", 1440, "1:0:0:0:0:0:0", ""},
        {"10 07:01:00", 1440, "1:0:0:0:0:0:0", "3@11 07:01:00"},
        {"10 12:00:00", 0, "", ""},
    };
    for (const Case& one : cases)
    {
        Begin(one.left, Format("{0}, {{key: comeback_push_interval_min, value: {1} }}, {{key: "
                               "comeback_push_enable, value: \"{2}\"}}",
                               QUIET_22_TO_7, one.minutes, one.mask));
        EnterWithoutAttendance();
        // The same moment is tried three times: before the guest signs in, as a guest, and as a
        // registered player. Only the guest is called back.
        EXPECT_EQ(Leave(), "");
        BeGuest();
        EXPECT_EQ(Leave(), one.reminders) << one.left;
        ServerModel::Instance().set_registered(true);
        EXPECT_EQ(Leave(), "");
    }
}

// Six switches instead of seven are an error that is logged and stops the rest. Attendance has
// been sent by then, but the callbacks and the heart reminder, which one heart would call for, are
// missing.
TEST_F(RemindersTest, MalformedSwitchesEndThePass)
{
    Begin(
        "10 12:00:00",
        R"({key: comeback_push_interval_min, value: 60}, {key: comeback_push_enable, value: "1:1:1:1:1:1"})");
    BeGuest();
    HaveHearts(1);
    controller.OnEnterLobby();
    EXPECT_EQ(Leave(), "19@11 08:00:00");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("comeback_push_enable")));
}

// The heart sent at 11:00 gives reminder 10 four hours later. Five hearts are the maximum, so
// there is no reminder 2.
TEST_F(RemindersTest, GuildMembersHearOfHeartsAndAttendance)
{
    SetFlag("last_heart_send", Format("{0:F0}", (March("10 11:00:00") - KOREA).UnixMilliseconds()));
    FillModel("family_info: {id: 7}");
    HaveHearts(5);
    controller.OnEnterLobby();
    EXPECT_EQ(Leave(), "10@10 15:00:00, 19@11 08:00:00, 20@11 12:00:00");

    // Reminder 19 is due at this very second and is no longer sent, nor moved to the next day.
    // Reminder 20 needs a guild and goes when the family id becomes 0.
    SetNow("11 08:00:00");
    EXPECT_EQ(Leave(), "20@11 12:00:00");
    FillModel("family_info: {id: 0}");
    EXPECT_EQ(Leave(), "");
}

// Without the flag "1" the next server day is taken, whatever is known or open. With it a known
// time is kept, an open attendance sets none, and otherwise the next day is taken again.
TEST_F(RemindersTest, TheFirstLobbySetsTheNextAttendanceUnlessItIsKnownOrOpen)
{
    struct OpenAttendance final : AttendancePort
    {
        bool isAttendable() override { return true; }
    };
    struct Case
    {
        const char* now;
        bool hasAttended;
        bool isKnown; // as the 15th
        bool isOpen;
        const char* reminder;
    };
    const Case cases[]{
        {"10 23:59:59", false, true, true, "19@11 08:00:00"},
        {"11 00:00:00", false, false, false, "19@12 08:00:00"},
        {"10 12:00:00", true, false, false, "19@11 08:00:00"},
        {"10 12:00:00", true, true, false, "19@15 08:00:00"},
        {"10 12:00:00", true, false, true, ""},
    };
    for (const Case& one : cases)
    {
        Begin(one.now);
        SetFlag("user_show_frist_attend", one.hasAttended ? "1" : "none");
        // Goes between Begin, which removes the saved files, and OnEnterLobby, which reads this
        // time.
        UserConfig::Instance().SetKey(PushNotificationController::ATTEND_TIME,
                                      one.isKnown ? March("15 00:00:00").UnixMilliseconds() : 0.0);
        // The port is shared, so a row without an open attendance has to replace the one set by an
        // earlier row.
        AttendancePort::Use(one.isOpen ? std::make_shared<OpenAttendance>() : nullptr);
        controller.OnEnterLobby();
        EXPECT_EQ(Leave(), one.reminder) << &one - cases;
    }
}

// Before the lobby both focus calls are silent, although a heart reminder would be due. With push
// off, leaving and returning together send just the request that cancels all reminders.
TEST_F(RemindersTest, NothingBeforeTheLobbyAndOnlyTheCancelWhilePushIsOff)
{
    HaveHearts(1);
    controller.OnLeaveFocus();
    controller.OnEnterFocus(1);
    EXPECT_THAT(requests, ElementsAre());

    controller.OnEnterLobby();
    FillModel("user_data: {push_disabled: 1}");
    controller.OnLeaveFocus();
    controller.OnEnterFocus(1);
    EXPECT_THAT(requests, ElementsAre(R"({"action":"LOCAL_NOTIFICATION_ALL_CANCEL"})"));
}

TEST_F(RemindersTest, WhoHasSignedOutIsNotReminded)
{
    controller.OnEnterLobby();
    EXPECT_NE(Leave(), "");
    // The controller has entered the lobby and still has its attendance time; the emptied model
    // alone has to stop the reminders.
    ServerModel::Instance().Clear();
    EXPECT_EQ(Leave(), "");
}

// The whole request is compared, with its time of 1800 + 10 seconds. On the iOS market the text
// key gets the ending _IOS.
TEST_F(RemindersTest, HowAReminderLooksOnEachMarket)
{
    struct IosMarket final : MarketPort
    {
        std::string marketId() const override { return "ios"; }
    };
    HaveHearts(4);
    EnterWithoutAttendance();
    Leave();
    EXPECT_THAT(
        requests,
        ElementsAre(R"({"action":"LOCAL_NOTIFICATION_ADD","alarm_id":2,"time":1810,)"
                    R"("title":"LOCAL_NOTI_HEART_FULL_TITLE","message":"LOCAL_NOTI_HEART_FULL_MSG",)"
                    R"("counter":0,"type":4,"bg_image_name":"notif_background","title_color":"#000000",)"
                    R"("msg_color":"#154076","title_size":50,"msg_size":30})"));
    MarketPort::Use(std::make_shared<IosMarket>());
    Leave();
    EXPECT_THAT(requests, ElementsAre(HasSubstr("LOCAL_NOTI_HEART_FULL_MSG_IOS")));
}

// The text keys are made from the names of the enum values, so renaming a value loses its texts.
// Locale gives back the key when it finds no text, and that is expected for the ids below
// LOCAL_NOTI_HEART_FULL.
TEST_F(RemindersTest, EachHasItsTexts)
{
    using NOTI_ID = PushNotificationController::NOTI_ID;
    PackagedStatics::Load(ELocaleCode::ko);
    for (const NOTI_ID id : platform::EnumValues<NOTI_ID>())
    {
        for (const char* ending : {"_TITLE", "_MSG", "_MSG_IOS"})
        {
            const std::string key = Format("{0}{1}", id, ending);
            EXPECT_EQ(ProjectExtensions::Locale(key) != key, id >= NOTI_ID::LOCAL_NOTI_HEART_FULL) << key;
        }
    }
}
}
}
