#pragma once

#include "events/EEventID.h"
#include "server/api/calls/Arguments.h"

#include <cstdint>

namespace game::ServerStatics
{
struct Events;
}

// The league for those who have cleared all stages. None is running.
namespace game::TopLeagueHelper
{
constexpr int EVENT_ID = EEventID::TOP_LEAGUE;

// The league or its reward, for this player.
inline bool IsTopLeague(int eventId)
{
    return false;
}
inline bool IsEndTopLeague()
{
    return true;
}
inline bool IsNeedUIReward(int64_t& season)
{
    season = -1;
    return false;
}

inline int64_t Season()
{
    return 0;
}
inline void SetSeason(const ServerStatics::Events& league) {}
inline void ClearData() {}

// ---- The league's own stages

// One of them is in play.
inline bool IsPlayAble()
{
    return false;
}
inline void SetStage(int stage) {}
// The number that the player sees.
inline int GetPlayStage()
{
    return 0;
}
// The stage's id on the league's map.
inline int GetPlayMapNumber()
{
    return -1;
}
inline int MapNumber()
{
    return 0;
}

// The home page has to change its picture.
inline bool IsChangeEpisodeImage()
{
    return false;
}
inline void SetChangeEpisodeImage(bool change) {}

// ---- From the server
inline void InitTopLeagueData(const request::Callback& callback)
{
    callback(false);
}
inline void InitTopLeagueMapData(const request::Callback& callback, bool force)
{
    callback(false);
}
inline void CheckTopLeagueMapData(const request::Callback& callback)
{
    callback(false);
}
}
