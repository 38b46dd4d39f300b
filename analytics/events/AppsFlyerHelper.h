#pragma once

#include "analytics/ports/EventKitPort.h"
#include "platform/data/NamedEnum.h"

// Attribution events: they tell where players come from and what they are worth.
namespace game::AppsFlyerHelper
{
NAMED_ENUM(EEventKey, int, UNKNOWN, Daily_First_Open, Day_1_Retention, Day_7_Retention, Download_Start,
           Download_End, Intro_Start, Intro_End, initiated_checkout, purchase, SNS_Invite, Plumo_Login_Try,
           Plumo_Login_Complete, Plumo_Invite, af_invite, af_re_engage, Deeplink, Level_1_Start,
           level_achieved, royal_play, royal_play_end);

// Starts the kit, once. Events before that are dropped.
void Initialize(bool isTestMode);
void SendEventToServer(EEventKey key, const EventFields& fields = {});
void SendEventToServer(const std::string& name, const EventFields& fields = {});

// ---- A daily event leaves once a day. The phone's clock tells the day.
void SetDailyEvent(const std::string& name);
void SetDailyEvent(EEventKey key);
bool IsSendableDate(const std::string& name); // A yes uses up the day.

void DebugLog(const std::string& text); // Logs in test mode only.

// ---- Given by the interface, not used by the game
void ClearDailyEventKeys();
}
