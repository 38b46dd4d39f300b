/*
 * Lets the automatic player go through stages and reads the rows of six texts that HarnessRun
 * reports, one for each game and a last one that sums up. A second run has to give the same rows,
 * so nothing may carry over from the first. The controller is shared, which is why both tests
 * reset it before they play.
 */
#include "puzzle/autoplay/HarnessRun.h"

#include "puzzle/autoplay/PlayThrough.h"
#include "server/statics/PackagedStatics.h"
#include "tests/puzzle/match/OneStage.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
using Log = std::vector<std::array<std::string, 6>>;

Log Play(IGAPController::EPlayType type)
{
    PackagedStatics::Load();
    Log log;
    HarnessRun::Play(type, 3, [&log](const std::array<std::string, 6>& texts) { log.push_back(texts); });
    return log;
}

// With the configuration and the stages that come with the game.
TEST(HarnessRun, GoesOnWithEachClearAndSumsUp)
{
    IGAPController::it().Reset();
    EXPECT_FALSE(IGAPController::it().Config().WisdomsPatterns.empty());
    const Log log = Play(IGAPController::EPlayType::N_STAGE_1);
    ASSERT_GE(log.size(), 3u);
    int stage = 1, clears = 0;
    // Leaves out the last row, the sum. A clear moves on by one stage and a failure repeats it:
    // clear, fail, clear stands for stages 1, 2, 2.
    for (size_t i = 0; i + 1 < log.size(); ++i)
    {
        EXPECT_EQ(log[i][0], std::to_string(stage));
        const bool isClear = log[i][2] == "Clear";
        stage += isClear;
        clears += isClear;
    }
    EXPECT_GT(clears, 0);
    const size_t games = log.size() - 1;
    EXPECT_EQ(log.back()[1], "종료");
    EXPECT_EQ(log.back()[2], "시도횟수:" + std::to_string(games));
    EXPECT_EQ(log.back()[4], "성공횟수:" + std::to_string(clears));
    EXPECT_EQ(Play(IGAPController::EPlayType::N_STAGE_1), log) << "the same seed";
}

// The blocks beside the special one would make five in a row, if only the ghost made room.
TEST(HarnessRun, LeavesGhostsWhereTheyAre)
{
    IGAPController::it().Reset();
    UseOneStage(R"(
moves 3
colours 1 2 3 4 5
collect 150 block 2
view
  o o o o o o o
  o o o s o o o
  4 4 G 4 4 o o
  o o 4 o o o o
  o o o o o o o
key
  s = special 2
  G = ghost
)");
    EXPECT_EQ(PlayThrough().Play(1, 7).Outcome, "fail");
}
}
}
