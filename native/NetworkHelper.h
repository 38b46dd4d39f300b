#pragma once

#include "platform/time/Routine.h"

#include <string>

namespace game::NetworkHelper
{
std::string GetNetworkStatus(); // "WIFI", "MOBILE" or "NOT_CONNECTED"
bool IsOnline();
// Tells the player while the device is offline, again and again. Its end closes an open PopupSimple.
platform::Routine Co_WaitForOnline();
}
