#pragma once

#include "framework/core/files/Setting.h"
#include "framework/core/time/ServerTime.h"
#include "server/api/calls/Arguments.h"
#include "server/statics/events/EEventID.h"

// Three packages for a few days. The event's row only opens the offer: the player's own days begin when he
// first arrives after that, and never come back once they are over.
namespace game::OpenPackageHelper
{
constexpr int EVENT_ID = EEventID::OPEN_PACKAGE;
constexpr Setting<bool> WAS_ANNOUNCED{"SHOW_OPENPACKAGE_OPEN"};

int GetMinStage();  // Belongs to the latest season, also one that is to come.
bool IsFirstShow(); // Whether it has been announced, or the player isn't there yet.

bool HasBegun();         // Whether the server knows when the player's days end.
ServerTime GetEndDate(); // The end of the player's own days; 1970 before they have begun.
platform::TimeSpan GetRemainTime();
bool IsCheckEvent(); // Whether all three can still be bought together, or one alone.
bool IsEnabled();
bool IsUpdate(); // Whether the player's days may begin.

void UpdateData(const request::Callback& callback); // Begins the player's days.
}
