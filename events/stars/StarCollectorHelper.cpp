#include "events/stars/StarCollectorHelper.h"

#include "account/profile/PlayersOwn.h"
#include "events/EventController.h"
#include "events/EventPeriod.h"
#include "events/streak/WinningHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "puzzle/ports/ResultPort.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Unseen.h"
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
// Who joins only after a clear begins with the next stage.
bool HasJoinedBefore(int stageNumber)
{
    const auto mine = ServerModel::Instance().user_star_collector_info();
    return mine && ToInt(mine->start_stage()) < stageNumber;
}

struct StarsOfGames final : ResultPort
{
    void CollectStars(int stageNumber, int stars, Done done) override
    {
        WinningHelper::KeepClear();
        if (!StarCollectorHelper::IsPlaying() || StarCollectorHelper::IsJoined())
            return StarCollectorHelper::SetData(done, stageNumber, stars);
        const auto answered = [=](bool)
        {
            if (HasJoinedBefore(stageNumber))
                StarCollectorHelper::SetData(done, stageNumber, stars);
            else
                done(true);
        };
        StarCollectorHelper::UpdateData(answered); // The answer at his arrival may have been lost.
    }
};

bool CountsStars()
{
    return StarCollectorHelper::IsPlaying() && StarCollectorHelper::IsJoined();
}

JsonNode SetTotal(Callback callback, int stage, int total, bool isBatch)
{
    const auto mine = ServerModel::Instance().user_star_collector_info();
    return Server::Instance().starcollector_set(std::move(callback), ToInt(mine->group_id()),
                                                ToInt(mine->season()), stage, total, isBatch);
}

// ---- Games whose stars the server has not confirmed

// Kept on the device, the oldest first: [{"season": 3, "stage": 12, "total": 31}, ...]. Each has the player's
// total after it, so that no game counts twice.
constexpr Setting<std::string> UNCONFIRMED_STARS{"STARS_UNCONFIRMED"};

JsonNode UnconfirmedGames()
{
    const auto mine = ServerModel::Instance().user_star_collector_info();
    const std::string text = UserConfig::Instance().GetKey(UNCONFIRMED_STARS);
    const JsonNode kept = JsonNode::TryParse(text).value_or(JsonNode());
    JsonNode games = JsonNode::Array();
    for (const JsonNode& game : kept.Items())
        if (game["season"].Int() == ToInt(mine->season()) && game["total"].Int() > ToInt(mine->star()))
            games.Add(game);
    return games;
}

// They leave the list by themselves, since the answer brings the new total.
void SendUnconfirmed(const Callback& callback)
{
    JsonNode calls = JsonNode::Array();
    const JsonNode games = UnconfirmedGames();
    for (const JsonNode& game : games.Items())
        calls.Add(SetTotal({}, game["stage"].Int(), game["total"].Int(), true));
    if (calls.Size() == 0)
        return callback(true);
    Server::Instance().batch(request::Unseen(callback), calls);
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
    if (!event)
        return callback(false);
    const auto answered = [callback](bool success)
    {
        if (success && CountsStars())
            SendUnconfirmed(callback);
        else
            callback(success);
    };
    Server::Instance().starcollector_get(request::Unseen(answered), event->GetSeasonNumber(), 0);
}

void StarCollectorHelper::SetData(const Callback& callback, int stage, int stars)
{
    if (!CountsStars())
        return callback(true);
    const auto mine = ServerModel::Instance().user_star_collector_info();
    JsonNode games = UnconfirmedGames();
    const bool isFirst = games.Size() == 0;
    const int total = stars + (isFirst ? ToInt(mine->star()) : games.Items().back()["total"].Int());
    JsonNode game = JsonNode::Object();
    game.Set("season", ToInt(mine->season())).Set("stage", stage + 1).Set("total", total);
    games.Add(std::move(game));
    UserConfig::Instance().SetKey(UNCONFIRMED_STARS, games.ToText());
    if (isFirst)
        SetTotal(request::Unseen(callback), stage + 1, total, false);
    else
        callback(true); // The next arrival first asks which of them the server has counted.
}

void StarCollectorHelper::SetData(JsonNode& calls, int stage, int stars)
{
    const auto mine = ServerModel::Instance().user_star_collector_info();
    if (CountsStars())
        calls.Add(SetTotal({}, stage + 1, stars + ToInt(mine->star()), true));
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
    Server::Instance().starcollector_group(request::Leavable(answered), mine ? ToInt(mine->season()) : 0,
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
