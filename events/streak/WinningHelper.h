#pragma once

#include "platform/data/JsonNode.h"
#include "server/api/calls/Arguments.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/table/Rows.h"

#include <functional>
#include <string>

namespace game::ServerStatics
{
struct Events;
}

// The event that rewards stages cleared in a row: they bring special blocks along into the next one. The
// server counts them. It is told of each game that starts, and then once how that ended.
namespace game::WinningHelper
{
constexpr int EVENT_ID = EEventID::WINNING_STREAK;
constexpr int MAX_WIN_COUNT = 3; // A longer streak counts as this one.

ServerStatics::RowPtr<ServerStatics::Events> GetEnableEventData();
bool IsShowOffer();
std::string GetStartTime(); // Empty while it isn't running.

int GetWinCnt();  // 0 while it isn't running
int GetPrevCnt(); // The count before the last result was sent.
// Gives {block: count}; 3001 is the item of that id.
platform::JsonNode GetSpecialBlocks(int winCount);

// The last chance to report the last game, if that has failed before: the next one counts from its start on.
// The callback hears false if the server has kept silent, and the start has to carry the report. A refused
// one is over: with it, the start would be refused, too.
void ReportBeforeStart(const request::Callback& callback);

// These add their calls to a batch.
void UpdateData(platform::JsonNode& calls);
void WinComplete(platform::JsonNode& calls);
void WinReady(platform::JsonNode& calls);
void OnReady(); // Called when that has succeeded.

// Notes on the device that the game is cleared, for the program may end before that is reported.
void KeepClear();
// Reports the last game, if it has yet to be reported. The callback comes once, however that went.
void WinComplete(const std::function<void()>& callback);
// Does so, or else asks for the count. Either tells whether the present season knows him already.
void Refresh(const request::Callback& callback);
}
