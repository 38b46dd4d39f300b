#pragma once

#include "events/EventController.h"
#include "framework/core/files/Setting.h"
#include "server/api/calls/Arguments.h"
#include "server/records/base/RecordPtr.h"
#include "server/statics/events/EEventID.h"

namespace game::ServerDatas
{
struct OStageClearRank;
}

// Clears earn points, which bring rewards and are ranked within a group of players.
namespace game::RPEventHelper
{
constexpr int EVENT_ID = EEventID::RECOMMEND_POINT_EVENT;
constexpr Setting<bool> WAS_ANNOUNCED{"SHOW_RP_POPUP_OPEN"};

EventController::Row GetEnableEventData(); // None while it doesn't run.
bool IsEventEnable();
bool IsKnown();     // Whether it runs, and the server has told how far he is.
bool IsFirstShow(); // Whether it has been announced, is over, or the player isn't there yet.
int GetMinStage();  // Belongs to the latest season, also one that is to come.

void GetGroupData(const request::Callback& callback);
// The most points come first.
std::vector<ServerDatas::RecordPtr<ServerDatas::OStageClearRank>> GetSortedGroupList();
// The claim is not sent once the event is over.
void GetReward(const request::Callback& callback, int grade);
}
