#pragma once

#include "events/EventController.h"
#include "events/EventPeriod.h"
#include "server/api/calls/Arguments.h"
#include "server/statics/events/EEventID.h"

#include <string>

// Seven days of gifts, one for each day on which the player comes.
namespace game::EventAttendHelper
{
constexpr int EVENT_ID = EEventID::EVENT_ATTEND;
constexpr int EndDay = 7;

struct Due
{
    bool isDue = false;
    int day = 0; // How many gifts the player has had.
};

EventController::Row GetEnableEventData(); // None while it doesn't run.
bool IsEnabledByEventAttend();
bool IsPlaying(); // Whether days still count.
bool IsShowUI();  // Whether it runs, and the server has told how far he is.
Due IsNeedReward();
EventPeriod::Dates GetEventDate();

void UpdateData(const request::Callback& callback);
// For developers: makes the last gift a day older.
void TestEventAttend();
}
