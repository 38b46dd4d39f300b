/*
 * Brings a new guest to stage 3 and expects the next start to take the same account straight home.
 */
#include "tests/player/Journey.h"

TEST_F(Journey, TheFirstStartLeadsThroughTwoStagesAndTheSecondAsksNothing)
{
    player.StartAsGuestAt(1);
    EXPECT_THAT(player.Reads("BTN_Stage"), testing::HasSubstr("3"));
    const int64_t id = Books().id;

    phone.Quit();
    phone.Start();
    player.WaitUntil("the home page", [&] { return player.CanTap("BTN_Stage"); });
    EXPECT_EQ(Books().id, id);
}
