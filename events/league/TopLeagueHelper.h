#pragma once

#include "server/api/calls/Arguments.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/table/Rows.h"

#include <cstdint>
#include <optional>

namespace game::ServerStatics
{
struct Events;
}

// The league for those who have cleared all stages. While it runs, the stage button leads through a map of
// stages that the server has chosen, and then through the next. The season's reward waits until it is taken.
namespace game::TopLeagueHelper
{
constexpr int EVENT_ID = EEventID::TOP_LEAGUE;

ServerStatics::RowPtr<ServerStatics::Events> GetEnableEventData(int eventId);
// Whether the league, or its reward, runs for this player.
bool IsTopLeague(int eventId);
bool IsEndTopLeague();

// ---- The season, and its reward
int64_t Season(); // 0 for none
void SetSeason(const ServerStatics::Events& league);
int64_t GetRewardSeason(); // Known while the reward's own event runs.
void ClearData();

// The user flag that names the season whose reward waits, or was taken.
struct SeasonReward
{
    int64_t season;
    bool isTaken;
};
std::optional<SeasonReward> GetSeasonReward();
void SetSeasonReward(const SeasonReward& reward, const request::Callback& callback);
bool IsSeasonNoted(); // Whether the server knows that he may wait for the present one's reward.

bool IsNeedUIReward(int64_t& season); // `season` becomes -1 where none is known.
bool IsUIShowTopLeague();             // True only within the reward's own event.

// ---- The league's own stages
bool IsPlayAble();      // Whether one of them is in play.
int GetPlayStage();     // The number that the player sees.
int GetPlayMapNumber(); // The stage's id; -1 without a map.
bool HasPlayStage();    // False until the map on which the player stands has come.

// Whether the home page has to change its picture.
bool IsChangeEpisodeImage();
void SetChangeEpisodeImage(bool change);

// ---- From the server. Each calls back once, however it went.
void InitTopLeagueData(const request::Callback& callback);
// Map 0 is the player's own map.
void InitTopLeagueMapData(const request::Callback& callback, int64_t mapNumber = 0);
// Goes on to the next map after the last stage.
void CheckTopLeagueMapData(const request::Callback& callback);
void GetLocalCacheMapData();
}
