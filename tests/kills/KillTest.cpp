/*
 * Kills the real program again and again at random moments, on many phones side by side. A phone
 * is a folder with an Owner who remembers what was confirmed and throws if a later start shows
 * otherwise. The threads take phone numbers from a shared counter and add to a shared tally.
 */
#include "tests/journeys/endurance/Stretch.h"
#include "tests/kills/Owner.h"

#include <gtest/gtest.h>

#include <atomic>
#include <random>
#include <thread>

using namespace kills;

namespace
{
constexpr int SIDE_BY_SIDE = 10; // the program mostly waits for its next frame

// The latest that a kill may come; the dice choose an earlier one. The short stretch takes the first rows.
constexpr Moment FIRST_STARTS[]{
    {.step = "start", .saves = 60},
    {.step = "start", .seconds = 15},
    {.step = "start", .saves = 20},
};
constexpr Moment LATER[]{
    {.step = "switched", .seconds = 0.01}, {.step = "paying", .saves = 8},
    {.step = "paid", .seconds = 0.01},     {.step = "cleared", .seconds = 0.01},
    {.step = "start", .saves = 20},        {.step = "cleared", .saves = 10},
    {.step = "switching", .saves = 2},     {.step = "playing", .seconds = 30},
    {.step = "start", .seconds = 6},       {.step = "paying", .seconds = 0.5},
    {.step = "result", .seconds = 3},
};

// Draws a moment no later than the given one: 20 saves become 1 to 20. Zero saves stay zero,
// because a distribution from 1 to 0 is not allowed.
Moment Before(const Moment& latest, std::mt19937& dice)
{
    return {.step = latest.step,
            .seconds = std::uniform_real_distribution(0.0, latest.seconds)(dice),
            .saves = latest.saves == 0 ? 0 : std::uniform_int_distribution(1, latest.saves)(dice)};
}

void WearOut(int phone, Tally& tally)
{
    const int firstStarts = Stretch(1, 2);
    const int later = Stretch(1, 8);
    // Seeded by the phone's number, so a phone draws the same moments in the next run.
    std::mt19937 dice(phone);
    Owner owner(testing::TempDir() + "phone-" + std::to_string(phone), tally);
    const auto kill = [&](const Moment& latest)
    { tally.Add("killed: " + owner.PlayUntil(Before(latest, dice))); };
    for (int i = 0; i < firstStarts; ++i)
        kill(FIRST_STARTS[(phone + i) % std::size(FIRST_STARTS)]);
    // Each phone goes on in the table where the one before it stopped: with 8 kills each, phone 0
    // takes rows 0 to 7, and phone 1 rows 8 to 10 and then 0 to 4.
    for (int i = 0; i < later; ++i)
        kill(LATER[(phone * later + i) % std::size(LATER)]);
    owner.PlayUntil({.step = "checked"}); // what the last kill has left
}
}

TEST(RealProgram, KilledAtAnyMomentItStartsAgainAndHasLostNothingConfirmed)
{
    Tally tally;
    std::atomic<int> next = 0;
    const auto wearOutPhones = [&]
    {
        // An exception that left the thread would end the whole test program; here it fails the
        // test and the thread takes the next phone.
        for (int phone = next++; phone < Stretch(4, 20); phone = next++)
            EXPECT_NO_THROW(WearOut(phone, tally));
    };
    std::vector<std::jthread> hands;
    for (int i = 0; i < SIDE_BY_SIDE; ++i)
        hands.emplace_back(wearOutPhones);
    hands.clear(); // waits for them
    tally.Print();
}
