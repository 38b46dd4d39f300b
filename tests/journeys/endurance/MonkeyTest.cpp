#include "tests/player/Monkey.h"

#include "tests/journeys/endurance/Stretch.h"
#include "tests/player/Journey.h"

namespace
{
constexpr int ACTIONS_IN_A_ROUND = 500;

// The parameter is the seed, and decides at which stage the monkey finds the game.
class MonkeyJourney : public Journey, public testing::WithParamInterface<int>
{
};
}

TEST_P(MonkeyJourney, NothingBreaksAndEveryScreenCanBeLeft)
{
    const int seed = GetParam();
    phone.settings.seed = seed;
    phone.settings.language = seed % 2 == 0 ? "Korean" : "English";
    player.StartAsGuestAt(1 + seed * 7 % 17);
    player::Monkey monkey(player, seed);
    for (int round = 0; round < Stretch(2, 10); ++round)
    {
        for (int action = 0; action < ACTIONS_IN_A_ROUND; ++action)
        {
            monkey.Act();
            ASSERT_THAT(phone.TakeComplaints(), testing::IsEmpty()) << monkey.LastActions();
        }
        SCOPED_TRACE(monkey.LastActions());
        ASSERT_NO_THROW(player.FindWayHome());
    }
}

INSTANTIATE_TEST_SUITE_P(Seed, MonkeyJourney, testing::Range(1, 1 + Stretch(2, 40)),
                         testing::PrintToStringParamName());
