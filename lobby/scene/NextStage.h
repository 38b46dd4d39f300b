#pragma once

#include <functional>
#include <memory>

namespace game
{
struct StageData;

// The stage behind the stage button, which waits in IGData from the player's arrival on.
namespace NextStage
{
// Reads that stage as `change` leaves it. None, with an error in the log, if the tables lack it or it can't
// be played.
std::shared_ptr<StageData> Read(int stageNumber, const std::function<void(StageData&)>& change = {});
void Load(int stageNumber);
void LoadCurrent(); // Loads the player's own, if its episode is enabled.

// None where IGData still holds an earlier stage.
std::shared_ptr<StageData> Loaded();
void TellMissing();

// The league may end while one of its stages waits, or stands before the player in its popup. Then this tells
// him so, leads him back to his own stage, and is true.
bool LeaveEndedLeague();
}
}
