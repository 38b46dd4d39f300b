/*
 * Checks that the pause between requests grows with failures up to a limit and shrinks after a
 * success.
 */
#include "shell/features/RetryPause.h"

#include "tests/platform/FreshStart.h"

namespace game
{
namespace
{
class RetryPauseTest : public FreshStart
{
protected:
    int SecondsAfter(bool success)
    {
        pause.OnAnswer(success);
        int seconds = 0;
        for (; !pause.IsOver(); ++seconds)
            Frames(60);
        return seconds;
    }

    RetryPause pause{150};
};

TEST_F(RetryPauseTest, AServerThatFailsIsAskedEverMoreSeldom)
{
    EXPECT_TRUE(pause.IsOver());
    // The pause doubles from 60 to 120 and then stops at the limit of 150 instead of 240. A
    // success brings it down to 5, and the next failure begins at 60 again.
    constexpr std::pair<bool, int> ANSWERS[] = {
        {false, 60}, {false, 120}, {false, 150}, {true, 5}, {false, 60}};
    for (const auto& [success, seconds] : ANSWERS)
        EXPECT_NEAR(SecondsAfter(success), seconds, 1);
}
}
}
