/*
 * Plays a run of quick matches and then a run of slow ones, and compares the mean places of the
 * two. PlayMatches starts with a match already asked for and leaves the next one asked for, so the
 * second run follows the first without a return to the page.
 */
#include "tests/journeys/endurance/Stretch.h"
#include "tests/journeys/versus/MatchJourney.h"

#include <numeric>

namespace
{
class ManyMatches : public MatchJourney
{
protected:
    static constexpr int LEAGUE_SCORE = 1200; // of a player whom bots take seriously

    // His places in so many matches, one after the other.
    std::vector<int> PlayMatches(int count, double secondsBeforeMove)
    {
        std::vector<int> places;
        while (std::ssize(places) < count)
        {
            player.WaitForPopup("PopupBlitzReady")
                .WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
            PlayOn(secondsBeforeMove);
            player.WaitUntil("the end", [&] { return player.Sees("Play again"); }, LONGEST_MATCH);
            // std::stoi stops at the slash, so "3/20" gives 3.
            places.push_back(std::stoi(player.Reads("TXT_PlayerCnt"))); // "3/20"
            PlayAgain();
        }
        return places;
    }
    static double Mean(const std::vector<int>& places)
    {
        // The 0.0 keeps the sum a double: places 3 and 4 give 3.5. An empty list would give NaN,
        // so count must be at least 1.
        return std::accumulate(places.begin(), places.end(), 0.0) / static_cast<double>(places.size());
    }
};

TEST_F(ManyMatches, EachEndsWithARankingAndWhoPlaysBetterPlacesBetter)
{
    const int count = Stretch(2, 100);
    StartAfterMatches(TEST_ROOMS, LEAGUE_SCORE);
    player.Tap("BTN_QuickMatch");
    const double quick = Mean(PlayMatches(count, 0.5));
    const double slow = Mean(PlayMatches(count, 6));
    EXPECT_LT(quick, slow);
}
}
