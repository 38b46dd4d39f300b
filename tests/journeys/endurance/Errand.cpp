/*
 * Sets up an evening on which requests may fail, and gives the errands their way of trying again.
 * The constructor prepares phone and server, and StartWith fixes the books that a new player gets.
 * Insist repeats a step until its condition holds, and checks the counters after each try that
 * broke off. StartAgainUntil uses it to restart the game.
 */
#include "tests/journeys/endurance/Errand.h"

#include <gmock/gmock.h>

namespace
{
constexpr int MOST_TRIES = 3;
}

std::vector<Errand::Kind> Errand::All()
{
    std::vector<Kind> all;
    for (const auto& family :
         {WithGoods(), WithGifts(), WithRaces(), WithGuilds(), WithMatches(), WithAccounts()})
        all.insert(all.end(), family.begin(), family.end());
    return all;
}

Errand::Errand(const std::string& folder) : Evening(folder)
{
    phone.ExpectFailedRequests();
    phone.Expect("A frame is damaged.");
    server.KeepVisits();
    StartWith([](standin::Player&) {});
}

void Errand::StartWith(const standin::GameServer::Change& change)
{
    server.StartPlayersWith(
        [change](standin::Player& books)
        {
            books.SkipTo(STAGE);
            books.coins = COINS;
            books.items.clear();
            // The errand's own change comes last, so it can replace the stage, coins and items set
            // above.
            change(books);
        });
}

void Errand::ComeAtNoon()
{
    constexpr double HOURS_TO_NOON = 15;
    clock->Advance(HOURS_TO_NOON * 3600);
}

void Errand::LeaveNoGifts(standin::Player& books)
{
    constexpr int STARS_IN_A_CHEST = 15;
    constexpr int AFTER_ALL_BOXES = 4;
    // Only full fifteens count: 47 stars make 3 opened chests.
    books.chestsOpened = books.Stars() / STARS_IN_A_CHEST;
    books.attendance = {.begun = books.created, .set = AFTER_ALL_BOXES};
}

void Errand::Insist(const std::function<void()>& step, const player::Player::Condition& isDone)
{
    for (int tries = 0; tries < MOST_TRIES; ++tries)
    {
        const bool gotThrough = player.Attempt(step);
        if (!gotThrough)
        {
            ++_setbacks;
            CheckCounters(); // the next answer would set them right
        }
        // With a condition, a try that broke off is still enough if the books show the result, and
        // one that went through is repeated if they don't.
        if (isDone ? isDone() : gotThrough)
            return;
    }
    step(); // it tells where he can't go on
    player.Fail("never got what he came for");
}

void Errand::StartAgainUntil(const player::Player::Condition& isSettled)
{
    const auto startAgain = [this]
    {
        phone.Quit();
        player.FindWayHome();
    };
    // Insist takes the step before it asks, so without this check a settled game would be
    // restarted too.
    if (!isSettled())
        Insist(startAgain, isSettled);
}

void Errand::CheckCounters()
{
    constexpr int UNTIL_ASKED_AGAIN = 6; // seconds
    // The counters get up to six seconds to agree, and the wait ends as soon as they do.
    for (int second = 0; second < UNTIL_ASKED_AGAIN && !FindWrongCounters().empty(); ++second)
        player.Wait(1);
    EXPECT_THAT(FindWrongCounters(), testing::IsEmpty());
    EXPECT_THAT(phone.TakeComplaints(), testing::IsEmpty());
}
