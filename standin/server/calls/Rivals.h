#pragma once

#include "standin/server/books/Calendar.h"
#include "standin/server/calls/Call.h"

namespace standin
{
// Somebody whom the caller races in an event.
struct Rival
{
    Player player;
    int64_t score;
    int64_t since; // Of equal scores the earlier one is ahead.
};

// What the made-up people do in a race: they get on as its time passes. Who they are and what they reach
// follows from the race alone, so that a prize that is taken weeks later is still that of his place.
struct Race
{
    int64_t season = 0;
    Player::Period period{}; // Without one, it is over.
    int64_t mostScore = 0;   // What the best of them reaches.
    int64_t leastStage = 0;  // Who hadn't got so far when it began stays out of it.
};

// Some made-up people, and all players whom `ofPlayer` gives a score, the caller among them.
std::vector<Rival> RivalsOf(Call& call, const Race& race,
                            const std::function<std::optional<Rival>(const Player&)>& ofPlayer);

// The caller's place in a group that is sorted. It is asked for when the race is over, and from then on fixed
// for everybody in it: some of them race anew before the others have taken their prizes.
int FinalPlace(Call& call, const std::vector<Rival>& group, int& (*placeOf)(Player&));

// By player, how many of the top league's stages those have cleared who play in that season.
std::map<int64_t, int64_t> LeagueClears(Call& call, int64_t season);
// What the event pays for that place; empty for none.
std::string RewardOfRank(const Call& call, int eventId, int64_t rank);
}
