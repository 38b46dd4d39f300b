/*
 * Keeps the session's view of the league: the season, the stages of the player's map and whether
 * his reward is taken. InitTopLeagueData fetches his record, notes a new season and then tries the
 * cached map. InitTopLeagueMapData fetches a map if none is held, and CheckTopLeagueMapData moves
 * on to the next once he is past the last stage. SetSeason drops the old map along with the old
 * season. The reward note lives in a user flag on the server, backed by a setting on the device.
 */
#include "events/league/TopLeagueHelper.h"

#include "events/EventController.h"
#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "platform/scene/Global.h"
#include "puzzle/model/state/PlayedGame.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "server/records/events/TopLeagueMap.h"
#include "server/records/events/TopLeagueUserInfo.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/Statics.h"

namespace game
{
using platform::JsonNode;
using QelExtensionMethod::ToInt;
using request::Callback;
using ServerStatics::Events;

namespace
{
constexpr std::string_view LEAGUE_MAP = "TOP_LEAGUE_MAP_INFO"; // A key of the local cache.
// The last season whose reward he has had on this device: the server may not have noted it.
constexpr Setting<int64_t> REWARDED_SEASON{"TOP_LEAGUE_REWARDED"};

struct LeagueState
{
    int64_t season = 0;
    int64_t mapNumber = 1;
    bool changeEpisodeImage = false;
    std::vector<std::string> stageIDs; // The stages of that map.
};

LeagueState& League()
{
    static platform::SessionGlobal<LeagueState> state;
    return *state;
}

// The stage in the player's record. What is missing or no number counts as 0.
int StageOnMap()
{
    const auto record = ServerModel::Instance().top_league_user_info();
    return record ? ToInt(record->stage()) : 0;
}

int64_t MapOfPlayer()
{
    const auto record = ServerModel::Instance().top_league_user_info();
    return record ? ToInt(record->map_number()) : 0;
}

// A season that has ended is known for as long as its reward waits.
int64_t SeasonOf(const Events& league)
{
    const auto reward = TopLeagueHelper::GetSeasonReward();
    const int64_t left = TimeManager::WholeSeconds(league.EndDateTime() - ServerTime::Now());
    // With season 7 in the row and its end an hour ago, an open note for 7 still gives 7. A taken
    // one, or a note for 6, gives 0.
    const bool isRewardWaiting =
        left < 0 && reward && reward->season == league.event_val1 && !reward->isTaken;
    return left >= 1 || isRewardWaiting ? league.event_val1 : 0;
}

// One stored map may hold the same stages several times over, from answers that were once added up.
bool IsRepeated(const std::vector<std::string>& ids)
{
    // Compares the list with itself shifted by each length up to half its size. For a b a b a, a
    // shift of 2 sets a b a against a b a and matches; a b c tries only 1 and fails. A last copy
    // that is cut short is found too.
    for (size_t length = 1; length <= ids.size() / 2; ++length)
        if (std::equal(ids.begin() + static_cast<std::ptrdiff_t>(length), ids.end(), ids.begin()))
            return true;
    return false;
}

void KeepMap()
{
    JsonNode ids = JsonNode::Array();
    for (const std::string& id : League().stageIDs)
        ids.Add(id);
    JsonNode map = JsonNode::Object();
    // Season and map number are stored with the stages because GetLocalCacheMapData accepts a map
    // only if both match.
    map.Set("Season", League().season).Set("MapNumber", League().mapNumber).Set("StageIDs", std::move(ids));
    LocalCacheHelper::SetKey(LEAGUE_MAP, map.ToText());
}
}

// ---- Whether it runs

ServerStatics::RowPtr<Events> TopLeagueHelper::GetEnableEventData(int eventId)
{
    // In that scene no event counts as running, so IsTopLeague is false there and IsEndTopLeague
    // true.
    return EScene::IsIGMTScene() ? nullptr : EventController::Running(eventId);
}

bool TopLeagueHelper::IsTopLeague(int eventId)
{
    const auto event = GetEnableEventData(eventId);
    // The end is checked only for the league itself; other events, such as the reward, need just
    // to run and have their minimum stage reached. With min_stage 50, a player on 49 is left out.
    return event && !(eventId == EVENT_ID && IsEndTopLeague()) &&
           ServerModel::Instance().currentStage() >= event->min_stage;
}

bool TopLeagueHelper::IsEndTopLeague()
{
    const auto league = GetEnableEventData(EVENT_ID);
    return !league || TimeManager::WholeSeconds(league->GetLeftTimeByEndTime()) < 1;
}

// ---- The season

// It ends also for who is there, and for whom no league has begun.
int64_t TopLeagueHelper::Season()
{
    // The row only tells whether the season is over; the number comes from the session. If 7 is
    // held and the row already runs 8, this gives 7 until SetSeason takes over the new one.
    const auto league = Statics::Instance().events.Find(EVENT_ID);
    return league && SeasonOf(*league) == 0 ? 0 : League().season;
}

// Each has maps of its own.
void TopLeagueHelper::SetSeason(const Events& league)
{
    const int64_t season = SeasonOf(league);
    // The same season keeps its loaded stages. SetSeasonReward comes through here after its
    // answers, so clearing regardless would throw away the map in use.
    if (season == League().season)
        return;
    // Has to come before the assignment, since it also sets the season to 0.
    ClearData();
    League().season = season;
}

int64_t TopLeagueHelper::GetRewardSeason()
{
    const auto event = GetEnableEventData(EEventID::TOP_LEAGUE_REWARD);
    return event ? event->event_val1 : 0;
}

void TopLeagueHelper::ClearData()
{
    LeagueState& league = League();
    league.season = 0;
    league.stageIDs.clear();
    league.mapNumber = 1;
}

std::optional<TopLeagueHelper::SeasonReward> TopLeagueHelper::GetSeasonReward()
{
    const std::string text = ServerModel::Instance().GetUserFlag(EUserFlag::TOP_LEAGUE_SEASON);
    // A missing or unreadable flag means no note at all, which callers take as no reward waiting.
    const auto flag = QelExtensionMethod::IsNullOrEmpty(text) ? std::nullopt : JsonNode::TryParse(text);
    if (!flag || !flag->IsObject())
        return std::nullopt;
    const int64_t season = (*flag)["Season"].Long();
    // A mark on either side is enough. The device's counts only for the season it names, so having
    // had 6 doesn't touch 7.
    const bool isTaken = UserConfig::Instance().Find(REWARDED_SEASON) == season;
    return SeasonReward{season, isTaken || (*flag)["Reward"].Bool()};
}

void TopLeagueHelper::SetSeasonReward(const SeasonReward& reward, const Callback& callback)
{
    // Written before the request, so GetSeasonReward reports the reward as taken even if the
    // server's answer is lost.
    if (reward.isTaken)
        UserConfig::Instance().SetKey(REWARDED_SEASON, reward.season);
    const auto answered = [callback](bool success)
    {
        // Done after a failed answer too, because the device's mark alone can already end the
        // season.
        if (const auto league = Statics::Instance().events.Find(EVENT_ID))
            SetSeason(*league); // With its reward, a season is over for him.
        callback(success);
    };
    JsonNode flag = JsonNode::Object();
    flag.Set("Season", reward.season).Set("Reward", reward.isTaken);
    Server::Instance().userflag_update(request::Unseen(answered), std::string(EUserFlag::TOP_LEAGUE_SEASON),
                                       flag.ToText());
}

bool TopLeagueHelper::IsNeedUIReward(int64_t& season)
{
    const auto reward = GetSeasonReward();
    // Set even when the result is false: to the noted season, or -1 without a note.
    season = reward ? reward->season : -1;
    if (!reward || reward->isTaken)
        return false;
    const auto league = GetEnableEventData(EVENT_ID);
    // Either the league's row still carries the noted season and has ended, or the reward event is
    // on for that season and the player has reached its stage.
    return (league && league->event_val1 == season && IsEndTopLeague()) ||
           (IsTopLeague(EEventID::TOP_LEAGUE_REWARD) && GetRewardSeason() == season);
}

bool TopLeagueHelper::IsUIShowTopLeague()
{
    const auto event = GetEnableEventData(EEventID::TOP_LEAGUE_REWARD);
    const auto reward = GetSeasonReward();
    // Unlike IsNeedUIReward, this asks for no minimum stage, but the reward event must have time
    // left.
    return event && reward && !reward->isTaken && reward->season == event->event_val1 &&
           TimeManager::WholeSeconds(event->GetLeftTime()) > 0;
}

bool TopLeagueHelper::IsSeasonNoted()
{
    const auto reward = GetSeasonReward();
    return reward && reward->season == Season();
}

// ---- Its stages

bool TopLeagueHelper::IsPlayAble()
{
    return PlayedGame::Current().IsLeague();
}

int TopLeagueHelper::GetPlayStage()
{
    const LeagueState& league = League();
    // Counts on across maps, taking the earlier ones to be as long as this one: stage 5 on map 3
    // with 20 stages gives 5 + 20 * 2 = 45.
    return StageOnMap() + static_cast<int>(std::ssize(league.stageIDs) * (league.mapNumber - 1));
}

int TopLeagueHelper::GetPlayMapNumber()
{
    const std::vector<std::string>& ids = League().stageIDs;
    if (ids.empty())
        return -1;
    // Stages count from 1, so stage 5 reads ids[4]. The clamp makes 0 read the first and 21 of 20
    // the last.
    return ToInt(ids[std::clamp<int64_t>(StageOnMap() - 1, 0, std::ssize(ids) - 1)]);
}

bool TopLeagueHelper::HasPlayStage()
{
    // The stage is compared as well, because the clamp in GetPlayMapNumber still finds an id for a
    // player past the last stage.
    return ServerModel::Instance().top_league_user_info() && GetPlayMapNumber() > 0 &&
           StageOnMap() <= std::ssize(League().stageIDs);
}

bool TopLeagueHelper::IsChangeEpisodeImage()
{
    return League().changeEpisodeImage;
}

void TopLeagueHelper::SetChangeEpisodeImage(bool change)
{
    League().changeEpisodeImage = change;
}

// ---- From the server

void TopLeagueHelper::InitTopLeagueData(const Callback& callback)
{
    // The cache is read only after the answer, since a stored map is checked against the map
    // number in the new record.
    const auto ready = [callback](bool success)
    {
        if (success)
            GetLocalCacheMapData();
        callback(success);
    };
    const auto heard = [ready](bool success)
    {
        // A season already noted is left alone: noting it again would send its reward as not
        // taken.
        if (!success || Season() == 0 || IsSeasonNoted()) // The league may have ended meanwhile.
            ready(success);
        else // He may play though this is lost.
            SetSeasonReward({.season = Season(), .isTaken = false}, [ready](bool) { ready(true); });
    };
    Ask(
        {{EServerModelUpdateEventKey::top_league_user_info}, std::to_string(Season())},
        [](const auto& answered) { Server::Instance().topleague(answered, Season()); }, heard);
}

void TopLeagueHelper::InitTopLeagueMapData(const Callback& callback, int64_t mapNumber)
{
    if (!League().stageIDs.empty())
    {
        callback(true);
        return;
    }
    // 0 stands for the map in the player's record.
    if (mapNumber == 0)
        mapNumber = MapOfPlayer();
    const auto heard = [callback, mapNumber](bool success)
    {
        if (success)
        {
            // Another answer may have filled the list since the check at the top, and adding to it
            // would repeat the stages.
            League().stageIDs.clear();
            for (const auto& row : ServerModel::Instance().top_league_map_list())
                League().stageIDs.push_back(row->stage_id());
            League().mapNumber = mapNumber;
            // Writes what the session holds, so it follows both the stages and their map number.
            KeepMap();
        }
        // An answer without stages counts as a failure, as there would be nothing to play.
        callback(success && !League().stageIDs.empty());
    };
    Ask(
        {{EServerModelUpdateEventKey::top_league_map_list},
         std::to_string(Season()) + '/' + std::to_string(mapNumber)},
        [mapNumber](const auto& answered)
        { Server::Instance().topleague_map(answered, Season(), mapNumber); }, heard);
}

void TopLeagueHelper::CheckTopLeagueMapData(const Callback& callback)
{
    // A map of 20 stages serves up to stage 20; stage 21 asks for the next map. A missing record
    // counts as stage 0 and passes.
    if (std::ssize(League().stageIDs) >= StageOnMap())
    {
        callback(true);
        return;
    }
    // InitTopLeagueMapData returns at once while stages are held, so the finished map has to go
    // first.
    League().stageIDs.clear();
    const auto loaded = [callback](bool success)
    {
        if (success)
            InitTopLeagueData(callback); // The record stands on the new map now.
        else
            callback(false);
    };
    InitTopLeagueMapData(loaded, League().mapNumber + 1);
}

void TopLeagueHelper::GetLocalCacheMapData()
{
    // Stages already held win over the cache.
    if (!League().stageIDs.empty() || !LocalCacheHelper::LoadDataFromFile())
        return;
    const JsonNode map =
        JsonNode::TryParse(LocalCacheHelper::GetKey<std::string>(LEAGUE_MAP)).value_or(JsonNode());
    // A map from another season, or one he has left, is of no use; the stages then stay empty for
    // InitTopLeagueMapData to fetch.
    if (map["Season"].Long() != Season() || map["MapNumber"].Long() != MapOfPlayer())
        return;
    std::vector<std::string> ids;
    for (const JsonNode& id : map["StageIDs"].Items())
        ids.push_back(id.Text());
    if (IsRepeated(ids))
        return;
    // Number and stages change together, because GetPlayStage reckons with both.
    League().mapNumber = map["MapNumber"].Long();
    League().stageIDs = std::move(ids);
}
}
