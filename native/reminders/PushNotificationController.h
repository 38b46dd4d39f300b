#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IFocusUpdatable.h"
#include "framework/core/files/Setting.h"
#include "platform/data/NamedEnum.h"

#include <map>

namespace game
{
// Sets the phone's reminders when the player leaves the game, and takes them all back when he returns.
// It does neither before he has first entered the lobby.
class PushNotificationController : public BaseController, public IFocusUpdatable
{
public:
    // The ids on the phone. Each name begins the keys of its three texts.
    NAMED_MEMBER_ENUM(NOTI_ID, int, NONE, LOCAL_NOTI_DEV_TEST, LOCAL_NOTI_HEART_FULL, LOCAL_NOTI_LOGIN_24,
                      LOCAL_NOTI_LOGIN_48, LOCAL_NOTI_LOGIN_72, LOCAL_NOTI_LOGIN_96, LOCAL_NOTI_LOGIN_120,
                      LOCAL_NOTI_LOGIN_144, LOCAL_NOTI_LOGIN_168, LOCAL_NOTI_HEART_REQUEST,
                      LOCAL_NOTI_STAR_COLLECTOR_ENTRY, LOCAL_NOTI_FAM_CHEST_ENTRY,
                      LOCAL_NOTI_TOP_LEAGUE_TIMEUP, LOCAL_NOTI_STAR_COLLECTOR_TIMEUP,
                      LOCAL_NOTI_FAM_CHEST_TIMEUP, LOCAL_NOTI_TOP_LEAGUE_REWARD,
                      LOCAL_NOTI_STAR_COLLECTOR_REWARD, LOCAL_NOTI_FAM_CHEST_REWARD, LOCAL_NOTI_ATTEND,
                      LOCAL_NOTI_FAM_ATTEND);

    // When the next attendance opens, in milliseconds since 1970 of the server's
    // local time.
    static constexpr Setting<double> ATTEND_TIME{"LAST_RECIVE_ATTEND_TIME"};
    static constexpr Setting<double> FAM_ATTEND_TIME{"LAST_FAM_ATTEND"};

    // What the player attends today opens again with the next day.
    static void OpensTomorrow(const Setting<double>& time);

    PushNotificationController();

    void OnEnterLobby() override;
    void OnEnterFocus(float elapsed) override;
    void OnLeaveFocus() override; // Also called as the game quits.

private:
    struct LocaleKeys
    {
        std::string title;
        std::string message;
        std::string messageIos;
    };

    static bool IsAllowed();
    void RemindOfHeartRequest() const;
    void RemindOfAttendance(NOTI_ID id, const Setting<double>& time, int hour) const;
    bool RemindToComeBack() const; // False if the server's switches are malformed.
    void RemindOfFullHearts() const;
    void AddIfAhead(NOTI_ID id, int seconds) const;
    void AddOutsideQuietHours(NOTI_ID id, int seconds) const;

    static void AddLocalPush(NOTI_ID id, int seconds, const std::string& title, const std::string& message);
    // Moves the time to the end of the server's quiet hours, which are in UTC.
    static int CheckTime(int seconds);
    static bool CheckPolicy(int seconds); // False in the coming night, by the device's local time.

    bool _activated = false;
    std::map<NOTI_ID, LocaleKeys> _notiLocale;
};
}
