#pragma once

namespace game
{
struct StageData;

// Makes a race against the clock of it, on a board that has moved down to make room for the opponents.
void MakeVersusStage(StageData& stage, int rowOffset);
}
