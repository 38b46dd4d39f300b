#pragma once

namespace game
{
struct StageData;

// Their numbers in the table `map_data`, behind all stages.
constexpr int VERSUS_TUTORIAL_BOARD = 65534;
constexpr int VERSUS_BOARD = 65535;

// Makes a race against the clock of it, on a board that has moved down to make room for the opponents.
void MakeVersusStage(StageData& stage);
}
