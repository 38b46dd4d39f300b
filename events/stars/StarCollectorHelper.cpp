#include "events/stars/StarCollectorHelper.h"

#include "account/profile/PlayersOwn.h"
#include "events/EventController.h"
#include "events/EventPeriod.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "platform/scene/Global.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "server/records/events/GroupStarCollectorInfo.h"
#include "server/records/events/UserStarCollectorInfo.h"
#include "server/records/player/EUserFlag.h"
#include "shell/rank/RankPlace.h"
#include "shell/rank/RankedPlayers.h"

namespace game
{
using platform::JsonNode;
using QelExtensionMethod::ToInt;
using request::Callback;
using ServerStatics::Events;

namespace
{
// The start of the latest race that he has had explained on this device.
constexpr Setting<std::string> EXPLAINED_RACE{"STARS_EXPLAINED"};

// For a batch.
JsonNode CallForTotal(int stage, int total)
{
    const auto mine = ServerModel::Instance().user_star_collector_info();
    return Server::Instance().starcollector_set({}, ToInt(mine->group_id()), ToInt(mine->season()), stage,
                                                total, true);
}

// ---- Games whose stars the server has not confirmed

// Kept on the device, the oldest first: [{"season": 3, "stage": 12, "total": 31}, ...]. Each has the player's
// total after it, so that no game counts twice. Until his entry is known, "stars" and "time" stand in its
// place; there is no time if he had asked to join before that game.
constexpr Setting<std::string> UNCONFIRMED_STARS{"STARS_UNCONFIRMED"};

// The start of the race that he has asked to join.
std::string& AskedRace()
{
    static platform::SessionGlobal<std::string> start;
    return *start;
}

// The end of the race whose group is in the model and changes no more.
std::string& FinalEnd()
{
    static platform::SessionGlobal<std::string> end;
    return *end;
}

JsonNode KeptGames()
{
    const auto kept = JsonNode::TryParse(UserConfig::Instance().GetKey(UNCONFIRMED_STARS));
    return kept && kept->IsArray() ? *kept : JsonNode::Array();
}

void KeepGames(const JsonNode& games)
{
    UserConfig::Instance().SetKey(UNCONFIRMED_STARS, games.ToText());
}

// Only with the player's entry can be told which games count: those since he has joined. The server cuts that
// moment to the second, and the clear that opens the race to him comes just before it.
JsonNode UnconfirmedGames()
{
    constexpr double SECOND = 1000;
    const auto mine = ServerModel::Instance().user_star_collector_info();
    const auto joined = ServerTime::Parse(mine->created());
    int total = ToInt(mine->star());
    const JsonNode kept = KeptGames();
    JsonNode games = JsonNode::Array();
    for (JsonNode game : kept.Items())
    {
        if (game["season"].Int() != ToInt(mine->season()))
            continue;
        if (!game.Has("total"))
        {
            const bool counts =
                joined && (!game.Has("time") || joined->UnixMilliseconds() + SECOND <= game["time"].Double());
            game.Set("total", total + (counts ? game["stars"].Int() : 0));
        }
        if (game["total"].Int() <= total)
            continue;
        total = game["total"].Int();
        games.Add(std::move(game));
    }
    return games;
}

// They leave the list by themselves, since the answer brings the new total.
void SendUnconfirmed(const Callback& callback)
{
    JsonNode calls = JsonNode::Array();
    const JsonNode games = UnconfirmedGames();
    KeepGames(games);
    for (const JsonNode& game : games.Items())
        calls.Add(CallForTotal(game["stage"].Int(), game["total"].Int()));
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

bool StarCollectorHelper::IsExplained()
{
    return IsExplanationNoted() || UserConfig::Instance().GetKey(EXPLAINED_RACE) == GetStartTime();
}

bool StarCollectorHelper::IsExplanationNoted()
{
    return ServerModel::Instance().GetUserFlag(EUserFlag::OPEN_STARCOLLECOTR_SEASON) == GetStartTime();
}

void StarCollectorHelper::NoteExplanation(const Callback& callback)
{
    UserConfig::Instance().SetKey(EXPLAINED_RACE, GetStartTime());
    Server::Instance().userflag_update(request::Unseen(callback),
                                       std::string(EUserFlag::OPEN_STARCOLLECOTR_SEASON), GetStartTime());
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
    const auto heard = [callback](bool success)
    {
        if (success && IsPlaying())
            SendUnconfirmed(callback);
        else
            callback(success);
    };
    // Its group is another one, and an answer only adds to the group that is known.
    if (std::exchange(AskedRace(), event->strStart()) != event->strStart())
        ServerModel::Instance().group_star_collector_info_set().ClearFromServer();
    Ask(
        {{EServerModelUpdateEventKey::user_star_collector_info}, event->strStart()},
        [season = event->GetSeasonNumber()](const auto& answered)
        { Server::Instance().starcollector_get(answered, season, 0); }, heard);
}

void StarCollectorHelper::SetData(const Callback& callback, int stage, int stars)
{
    if (!IsPlaying())
        return callback(true);
    const bool isKnown{ServerModel::Instance().user_star_collector_info()};
    JsonNode games = isKnown ? UnconfirmedGames() : KeptGames();
    const bool isFirst = games.Size() == 0;
    JsonNode game = JsonNode::Object()
                        .Set("season", GetEnableEventData()->GetSeasonNumber())
                        .Set("stage", stage + 1)
                        .Set("stars", stars);
    if (AskedRace() != GetStartTime())
        game.Set("time", static_cast<int64_t>(ServerTime::Now().UnixMilliseconds()));
    games.Add(std::move(game));
    KeepGames(games);
    if (!isFirst)
        callback(true); // The next arrival first asks which of them the server has counted.
    else if (isKnown)
        SendUnconfirmed(callback);
    else
        UpdateData(callback);
}

void StarCollectorHelper::SetData(JsonNode& calls, int stage, int stars)
{
    const auto mine = ServerModel::Instance().user_star_collector_info();
    if (IsPlaying() && IsJoined())
        calls.Add(CallForTotal(stage + 1, stars + ToInt(mine->star())));
}

void StarCollectorHelper::GetGroupData(const Callback& callback)
{
    const auto mine = ServerModel::Instance().user_star_collector_info();
    const auto event = GetEnableEventData();
    const bool isFinal = event && event->GetLeftTimeByEndTime() <= platform::TimeSpan{};
    const auto answered = [callback, end = isFinal ? event->strEnd() : ""](bool success)
    {
        if (!success)
            return callback(false);
        for (const auto& [id, member] : ServerModel::Instance().group_star_collector_info_set())
            member->user_id = id;
        const auto named = [callback, end](bool)
        {
            FinalEnd() = end;
            callback(true);
        };
        LoadNames(named);
    };
    Server::Instance().starcollector_group(callback.HeardBy(answered), mine ? ToInt(mine->season()) : 0,
                                           mine ? ToInt(mine->group_id()) : 0);
}

// ---- The group

void StarCollectorHelper::LoadNames(const Callback& callback)
{
    std::vector<std::string> players;
    std::vector<std::string> guilds;
    for (const auto& [id, member] : ServerModel::Instance().group_star_collector_info_set())
    {
        players.push_back(id);
        guilds.push_back(member->family_info_id());
    }
    RankedPlayers::Load(players, guilds, callback);
}

bool StarCollectorHelper::HasFinalGroup()
{
    const auto event = GetEnableEventData();
    return event && FinalEnd() == event->strEnd();
}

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
