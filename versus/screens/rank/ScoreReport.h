#pragma once

// What a match brings the player in the league.
namespace game::ScoreReport
{
void Send();    // once he is out; rooms of friends and lessons count for nothing
void TellEnd(); // the analytics, when it is over for all
}
