#pragma once

#include "events/EventController.h"
#include "events/EventPeriod.h"
#include "framework/core/files/Setting.h"
#include "server/api/calls/Arguments.h"
#include "server/statics/events/EEventID.h"

// Tovela, a star, invites the player to her stages: whoever gets so far is rewarded, and sees a film of her.
namespace game::TovelaEventStageHelper
{
constexpr int EVENT_ID = EEventID::TOVELA_STAGE;
constexpr Setting<bool> WAS_ANNOUNCED{"SHOW_TOVELA_POPUP_OPEN"};

EventController::Row GetEnableEventData(); // None while it doesn't run.
bool IsEnabledByEventAttend();
bool IsShowUI();    // Whether it runs, and the server has told how far he is.
bool IsFirstShow(); // Whether it has been announced, or is over.
EventPeriod::Dates GetEventDate();

void UpdateData(const request::Callback& callback); // Fails while it doesn't run.
}
