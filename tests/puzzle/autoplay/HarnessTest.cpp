/*
 * Checks the harness that plays stages in series: first how its configuration text is parsed, then
 * a run through a stage list with play counts, clears and the blocks given for a winning streak.
 * The second test works on the shared IGAPController and on static game data, so its steps build
 * on one another and it tidies up at the end.
 */
#include "platform/data/Files.h"
#include "puzzle/autoplay/IGAPController.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataGame.h"
#include "tests/platform/FreshStart.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
std::string StoredStage(int turns)
{
    StageData stage;
    // The number of turns is the mark by which a test recognises the stage later.
    stage.TurnCount = turns;
    stage.Data = {std::make_shared<MissionData>()};
    return stage.ToStoredText();
}

using Harness = FreshStart;

TEST_F(Harness, ReadsAConfigurationThatPeopleEdit)
{
    IGAPConfigParser config;
    // Loosely written on purpose: a comment, keys without quotes and entries that must be dropped.
    // M0_X, the special of type 2 without a value and the wisdom without an id don't come through.
    config.Parse(R"(
        // judged by hand
        { matchablePatterns: { patterns: [Tools.MatchableMethod.M4_S1, "MatchableMethod+M3_H11", M0_X] },
          maxPlayCount: {},
          specials: [ { type: 1, value: 4 }, { type: 2 } ],
          combines: [ { type: 101, value: 20 } ],
          winningStreak: ["2: rocket", "3001: ball"],
          wisdoms: [ { score: 50 },
                     { id: 1, score: 3, from_pos_x: [1], from_pos_y: [2], from_index: 0, to_pos: [0, 1] },
                     { id: 2, score: 9, from_pos_x: [0, 1], from_pos_y: [2, -2], from_index: 1, to_pos: [0, 1],
                       same_pos_x: [3], same_pos_y: [4] } ] })");
    ASSERT_EQ(config.MatchablePatterns.size(), 2u);
    EXPECT_EQ(config.MatchablePatterns[1]->Id, 302);
    // An empty maxPlayCount gives the default of 100, unlike an empty text, which gives 0 further
    // down.
    EXPECT_EQ(config.MaxPlayCount, 100);
    EXPECT_EQ(config.SingePatterns, (std::map<int, int>{{1, 4}}));
    EXPECT_EQ(config.CombinePatterns, (std::map<int, int>{{101, 20}}));
    ASSERT_EQ(config.WisdomsPatterns.size(), 2u);
    // Sorted by score, so 9 comes before 3 though it is written later. Its positions pair x and y
    // by index: the second is 1 with -2.
    EXPECT_EQ(config.WisdomsPatterns[0].id, 2) << "the best first";
    EXPECT_EQ(config.WisdomsPatterns[0].from_pos[1], (Cell{1, -2}));
    EXPECT_EQ(config.WisdomsPatterns[0].same_pos[0], (Cell{3, 4}));

    config.Parse("");
    EXPECT_TRUE(config.SingePatterns.empty() && config.MaxPlayCount == 0);
    // Braces without content are an error, while no text at all is a valid, empty configuration. A
    // type listed twice is refused as well.
    EXPECT_THROW(config.Parse("{}"), std::runtime_error);
    EXPECT_THROW(config.Parse("{ matchablePatterns: { patterns: [] },"
                              "  specials: [ { type: 1, value: 4 }, { type: 1, value: 5 } ] }"),
                 std::runtime_error);
}

TEST_F(Harness, GoesThroughItsStagesAndGivesForAStreak)
{
    const std::string file = testing::TempDir() + "harness";
    platform::Files::Write(file + ".json",
                           "{ matchablePatterns: { patterns: [] }, maxPlayCount: { value: 2 },"
                           "  winningStreak: [\"2: rocket\", \"3001: ball\", \"3\"] }");
    IGAPController& harness = IGAPController::it();
    // Takes the path without ".json", which the file on disk has.
    harness.Reset(file);
    // The line without a tab is skipped. Stage 8 has a number but no text: it counts as the fourth
    // stage, yet yields null when its turn comes.
    harness.SetStageList("5\t" + StoredStage(15) + "\nno stage\n6\t" + StoredStage(16) + "\n7\t" +
                         StoredStage(17) + "\n8\t\n");
    EXPECT_EQ(harness.StageCount(), 4);
    EXPECT_EQ(harness.StageNumber(), 5);
    harness.SetPlayType(IGAPController::EPlayType::N_STAGE_1_WS);
    harness.RunAutoPlay();

    harness.IncreasePlayCount();
    harness.IncreasePlayResult(true);
    EXPECT_TRUE(harness.PossibleContinue());
    // The second play reaches maxPlayCount, which ends this stage; the next one starts counting
    // afresh.
    harness.IncreasePlayCount();
    EXPECT_FALSE(harness.PossibleContinue());

    ASSERT_NE(harness.GoToNextStage(true), nullptr);
    EXPECT_EQ(harness.ClearCount(), 1);
    EXPECT_TRUE(harness.PossibleContinue());
    // The first step of the streak gives the first entry, "2: rocket", and the second gives 3001.
    // What was given is cleared in between, so that place 0 shows the new gift alone.
    EXPECT_EQ(IGData::InputSpecialBlock::Get(0), 2);
    EXPECT_EQ(IGData::InputSpecialBlock::AllCount(), 1);

    IGData::InputSpecialBlock::Clear();
    EXPECT_EQ(harness.GoToNextStage(false)->TurnCount, 17);
    // Passing false leaves no clears for the new stage, but the streak still goes on to 2.
    EXPECT_EQ(harness.ClearCount(), 0);
    EXPECT_EQ(harness.WinningStreak(), 2);
    EXPECT_EQ(IGData::InputSpecialBlock::GetItem(0), 3001);
    IGData::InputSpecialBlock::Clear();
    EXPECT_EQ(harness.GoToNextStage(true), nullptr) << "no text";
    EXPECT_EQ(harness.GoToNextStage(true), nullptr) << "no such stage";
    EXPECT_EQ(harness.WinningStreak(), 3);

    // Ends the run and goes back to the first stage of the list.
    harness.Clear();
    EXPECT_FALSE(harness.IsRunning());
    EXPECT_EQ(harness.StageNumber(), 5);
    IGData::InputSpecialBlock::Clear();
    platform::Files::Remove(file + ".json");
}
}
}
