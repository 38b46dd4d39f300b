#include "events/stars/StarCollectorHelper.h"

#include "account/profile/PlayersOwn.h"
#include "events/EventController.h"
#include "events/EventPeriod.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "puzzle/ports/ResultPort.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"
#include "server/records/events/GroupStarCollectorInfo.h"
#include "server/records/events/UserStarCollectorInfo.h"
#include "shell/rank/RankPlace.h"

namespace game
{
using platform::JsonNode;
using QelExtensionMethod::ToInt;
using request::Callback;
using ServerStatics::Events;

namespace
{
struct StarsOfGames final : ResultPort
{
    void CollectStars(int stageNumber, int stars, Done done) override
    {
        StarCollectorHelper::SetData(done, stageNumber, stars);
    }
};

bool CountsStars()
{
    return StarCollectorHelper::IsPlaying() && StarCollectorHelper::IsJoined();
}

// Sends the player's new total, at once or in a batch.
JsonNode SendStars(Callback callback, int stage, int stars, bool isBatch)
{
    const auto mine = ServerModel::Instance().user_star_collector_info();
    return Server::Instance().starcollector_set(std::move(callback), ToInt(mine->group_id()),
                                                ToInt(mine->season()), stage + 1, stars + ToInt(mine->star()),
                                                isBatch);
}

int SecondsTo(ServerTime (Events::*time)() const)
{
    const EventController::Row latest = EventPeriod::Latest(StarCollectorHelper::EVENT_ID);
    if (!latest)
        return -1;
    return static_cast<int>((((*latest).*time)() - ServerTime::Now()).TotalSeconds());
}
}
ANSWERS(ResultPort, StarsOfGames)

// ---- Whether it runs

ServerStatics::RowPtr<Events> StarCollectorHelper::GetEnableEventData()
{
    return EventController::Running(EVENT_ID);
}

bool StarCollectorHelper::IsEnabledByStarCollector()
{
    return GetEnableEventData() != nullptr;
}

bool StarCollectorHelper::IsPlaying()
{
    return EventController::IsPlaying(EVENT_ID);
}

bool StarCollectorHelper::IsJoined()
{
    const auto event = GetEnableEventData();
    const auto mine = ServerModel::Instance().user_star_collector_info();
    const auto created = event && mine ? ServerTime::Parse(mine->created()) : std::nullopt;
    return created && *created < event->EndDateTime();
}

bool StarCollectorHelper::IsRewardWaiting()
{
    const auto event = GetEnableEventData();
    const auto mine = ServerModel::Instance().user_star_collector_info();
    return event && mine && QelExtensionMethod::IsNullOrEmpty(mine->rewarded()) &&
           TimeManager::WholeSeconds(event->GetLeftTimeByEndTime()) < 1;
}

std::string StarCollectorHelper::GetStartTime()
{
    const auto event = GetEnableEventData();
    return event ? event->strStart() : "";
}

int StarCollectorHelper::GetRemainToStartTime()
{
    return SecondsTo(&Events::StartDateTime);
}

int StarCollectorHelper::GetRemainToEndTime()
{
    return SecondsTo(&Events::EndDateTime);
}

// ---- From the server

void StarCollectorHelper::UpdateData(const Callback& callback)
{
    const auto event = GetEnableEventData();
    if (event)
        Server::Instance().starcollector_get(request::Surely(callback), event->GetSeasonNumber(), 0);
    else
        callback(false);
}

void StarCollectorHelper::SetData(const Callback& callback, int stage, int stars)
{
    if (CountsStars())
        SendStars(request::Surely(callback), stage, stars, false);
    else
        callback(true);
}

void StarCollectorHelper::SetData(JsonNode& calls, int stage, int stars)
{
    if (CountsStars())
        calls.Add(SendStars({}, stage, stars, true));
}

void StarCollectorHelper::GetGroupData(const Callback& callback)
{
    const auto mine = ServerModel::Instance().user_star_collector_info();
    const auto answered = [callback](bool success)
    {
        for (const auto& [id, member] : ServerModel::Instance().group_star_collector_info_set())
            member->user_id = id;
        callback(success);
    };
    Server::Instance().starcollector_group(request::Surely(answered), mine ? ToInt(mine->season()) : 0,
                                           mine ? ToInt(mine->group_id()) : 0);
}

// ---- The group

StarCollectorHelper::Group StarCollectorHelper::GetSortedGroupList()
{
    Group group;
    for (const auto& [id, member] : ServerModel::Instance().group_star_collector_info_set())
        if (member)
            group.push_back(member);
    std::ranges::stable_sort(group, {},
                             [](const auto& member)
                             {
                                 return std::tuple(-int64_t{ToInt(member->star())},
                                                   ToInt(member->start_stage()),
                                                   QelExtensionMethod::ToDouble(member->created()));
                             });
    return group;
}

int StarCollectorHelper::GetMeRank()
{
    return RankPlace::Find(GetSortedGroupList(),
                           [](const auto& member) { return member->user_id == PlayersOwnId(); });
}
}
