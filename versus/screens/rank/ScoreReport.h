#pragma once

// What a match brings the player in the league.
namespace game::ScoreReport
{
// Matches against friends, lessons, and a match that has lost its network count for nothing.
bool IsCounted();
void Send();    // once he is out
void TellEnd(); // the analytics, when it is over for all
}
