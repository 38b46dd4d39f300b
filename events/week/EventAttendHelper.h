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
    int day = 0; // how many he has had
};

EventController::Row GetEnableEventData(); // none while it doesn't run
bool IsEnabledByEventAttend();
bool IsPlaying(); // days still count
bool IsShowUI();
Due IsNeedReward();
EventPeriod::Dates GetEventDate();

void UpdateData(const request::Callback& callback);
// For developers: as if his last gift had been a day earlier.
void TestEventAttend();
}
