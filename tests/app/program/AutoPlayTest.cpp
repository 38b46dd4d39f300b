/*
 * Checks the summary that automatic play prints for several games of one stage, where just the
 * cleared ones may count towards moves left and scores.
 */
#include "app/program/AutoPlay.h"

#include "app/program/Options.h"
#include "platform/data/Format.h"
#include "puzzle/autoplay/PlayThrough.h"
#include "server/statics/PackagedStatics.h"

#include <gmock/gmock.h>

using namespace game;

namespace
{
TEST(AutoPlayTest, ManyGamesTellOfTheClearsAlone)
{
    constexpr int HARD_STAGE = 32;
    PackagedStatics::Load();
    PlayedStage cleared;
    uint64_t lostSeed = 0;
    // Looks for two neighbouring seeds, a lost one and then a cleared one. If lostSeed + 1 is lost
    // too, the next round goes on from there.
    for (PlayThrough player; cleared.Outcome != "clear";)
    {
        while (player.Play(HARD_STAGE, ++lostSeed).Outcome == "clear")
            continue;
        cleared = player.Play(HARD_STAGE, lostSeed + 1);
    }

    Options options;
    options.stage = HARD_STAGE;
    options.seed = lostSeed;
    options.count = 2;
    testing::internal::CaptureStdout();
    AutoPlay(options);
    EXPECT_EQ(testing::internal::GetCapturedStdout(),
              platform::Format("stage {0}: 50.0 % of 2 cleared, {1} to {1} moves left, scores {2} {2} {2}\n",
                               HARD_STAGE, cleared.MovesLeft, cleared.Score));
}
}
