#pragma once

// What a match brings the player in the league.
namespace game::ScoreReport
{
// Matches against friends, lessons, and a match that loses its network before he is out count for nothing.
bool IsCounted();
void Send();    // Called once he is out.
void TellEnd(); // Tells the analytics that it is over for all.
}
