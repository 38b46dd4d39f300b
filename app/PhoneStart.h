#pragma once

namespace game
{
// For what runs without a start-up: opens the bridge to the phone, which answers in the next frame. The reminders of the last run end.
void StartPhone();
}
