#pragma once

#include <functional>
#include <memory>

namespace game
{
struct StageData;

// The stage behind the stage button, which waits in IGData from the player's arrival on.
namespace NextStage
{
// None, with an error in the log, for one that the tables lack or that can't be played as `change` leaves it.
std::shared_ptr<StageData> Read(int stageNumber, const std::function<void(StageData&)>& change = {});
void Load(int stageNumber);
void LoadCurrent(); // the player's, if its episode is enabled

// None where IGData still holds an earlier stage.
std::shared_ptr<StageData> Loaded();
void TellMissing();
}
}
