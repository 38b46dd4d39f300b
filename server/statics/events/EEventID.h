#pragma once

#include <algorithm>
#include <array>

namespace game
{
// The kinds of event, as the table `events` has them in `event_id`.
struct EEventID
{
    enum : int
    {
        TOP_LEAGUE = 1,
        TOP_LEAGUE_REWARD = 4,
        ACCURE_CHARGE = 2,
        OPEN_PACKAGE = 3,
        FAM_CHEST = 301,
        STAR_COLLECTOR = 101,
        FISHING_KING = 602,
        WINNING_STREAK = 501,
        RECOMMEND_POINT_EVENT = 10001,
        EVENT_ATTEND = 10002,
        FRIEND_INVITE = 1001,
        TOVELA_ROYAL = 11001,
        TOVELA_STAGE = 10003,
        UNKNOWN_706 = 706,
        UNKNOWN_707,
        UNKNOWN_708,
        UNKNOWN_709,
        UNKNOWN_710,
    };

    // The others never run, whatever the table says.
    static bool IsValid(int id)
    {
        constexpr std::array VALID{TOP_LEAGUE,     OPEN_PACKAGE,  TOP_LEAGUE_REWARD,     STAR_COLLECTOR,
                                   WINNING_STREAK, FRIEND_INVITE, RECOMMEND_POINT_EVENT, EVENT_ATTEND,
                                   TOVELA_STAGE};
        return std::ranges::find(VALID, id) != VALID.end();
    }
};
}
