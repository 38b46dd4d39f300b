/*
 * Answers whether the recommend point event runs and passes its requests to the server.
 * GetGroupData fetches the player's clears and his group into the server model, and the other
 * functions read them from there. Member ids are filled in before its callback runs, so callers
 * can look up profiles from GetSortedGroupList right away.
 */
#include "events/recommend/RPEventHelper.h"

#include "events/EventPeriod.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "server/api/Server.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "server/records/events/OStageClearRank.h"

namespace game::RPEventHelper
{
namespace
{
// Members know their own ids only by their keys.
void NameMembers()
{
    if (const auto group = ServerModel::Instance().o_stage_clear_rank_set())
        for (const auto& [id, member] : *group)
            if (member)
                member->SetUserId(id);
}

float PointsOf(const ServerDatas::RecordPtr<ServerDatas::OStageClearRank>& member)
{
    return QelExtensionMethod::ToFloat(member->point());
}
}

EventController::Row GetEnableEventData()
{
    return EventController::Running(EVENT_ID);
}

bool IsEventEnable()
{
    return GetEnableEventData() != nullptr;
}

bool IsKnown()
{
    return IsEventEnable() && ServerModel::Instance().o_stage_clear();
}

int GetMinStage()
{
    return EventPeriod::MinStageOfLatest(EVENT_ID);
}

// True means that there is nothing to announce. The lobby greets only when this is false, so any
// one of the three conditions is enough to hold the greeting back.
bool IsFirstShow()
{
    return !EventController::IsPlaying(EVENT_ID) || ServerModel::Instance().currentStage() < GetMinStage() ||
           UserConfig::Instance().GetKey(WAS_ANNOUNCED);
}

void GetGroupData(const request::Callback& callback)
{
    using enum EServerModelUpdateEventKey;
    const auto heard = [callback](bool success)
    {
        // Must come before the callback, whose receivers may already read user_id. It also runs
        // after a failure, on whatever group the model holds.
        NameMembers();
        callback(success);
    };
    const auto event = GetEnableEventData();
    Ask(
        {{o_stage_clear, o_stage_clear_rank_set}, event ? event->strStart() : ""},
        [](const auto& answered) { Server::Instance().aopen(answered, std::to_string(EVENT_ID)); }, heard);
}

std::vector<ServerDatas::RecordPtr<ServerDatas::OStageClearRank>> GetSortedGroupList()
{
    std::vector<ServerDatas::RecordPtr<ServerDatas::OStageClearRank>> members;
    if (const auto group = ServerModel::Instance().o_stage_clear_rank_set())
        for (const auto& [id, member] : *group)
            if (member)
                members.push_back(member);
    // Members with equal points keep the order that they have in the model's set.
    std::ranges::stable_sort(members, std::greater(), PointsOf);
    return members;
}

// Without a running event the callback is never called, so a caller that waits for it must check
// IsEventEnable first.
void GetReward(const request::Callback& callback, int grade)
{
    if (const auto event = GetEnableEventData())
        Server::Instance().aopen_reward(callback, event->event_id, grade);
}
}
