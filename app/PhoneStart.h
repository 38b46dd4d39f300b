#pragma once

namespace game
{
// Opens the bridge to the phone, which answers in the next frame. The reminders of the last run end.
void StartPhone();
}
