#pragma once

#include "server/api/calls/Arguments.h"
#include "server/records/base/RecordPtr.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/table/Rows.h"

#include <string>
#include <vector>

namespace game::ServerStatics
{
struct Events;
}
namespace game::ServerDatas
{
struct GroupStarCollectorInfo;
}

// The race for the most stars within a group. Stars of cleared stages count while it is played; then each
// place has its reward.
namespace game::StarCollectorHelper
{
constexpr int EVENT_ID = EEventID::STAR_COLLECTOR;

using Group = std::vector<ServerDatas::RecordPtr<ServerDatas::GroupStarCollectorInfo>>;

ServerStatics::RowPtr<ServerStatics::Events> GetEnableEventData();
bool IsEnabledByStarCollector();
bool IsPlaying();           // Whether stars count.
bool IsJoined();            // Whether the player takes part, or has done so.
bool IsRewardWaiting();     // Whether the event is over, and the player hasn't been paid.
std::string GetStartTime(); // Empty while it isn't running.

// Whether he has read what the present one is about. The server may have yet to note that.
bool IsExplained();
bool IsExplanationNoted();
void NoteExplanation(const request::Callback& callback);

// ---- From the server. Each calls back once, however it went.
void UpdateData(const request::Callback& callback);
// Sends the stars of a cleared stage. Those that don't arrive are kept, and leave with the next UpdateData.
void SetData(const request::Callback& callback, int stage, int stars);
void SetData(platform::JsonNode& calls, int stage, int stars); // Adds its call to a batch.
void GetGroupData(const request::Callback& callback);          // With the names of its players.

// ---- The group
void LoadNames(const request::Callback& callback); // Of its players. What is known isn't asked for again.
bool HasFinalGroup();                              // Whether it has come since the race has ended.
Group GetSortedGroupList();                        // The best comes first.
int GetMeRank();                                   // 0 for who isn't in it.

// ---- Given by the interface, not used by the game
// Whole seconds of the event's latest row, whether that runs or not; -1 where there is none.
int GetRemainToStartTime();
int GetRemainToEndTime();
}
