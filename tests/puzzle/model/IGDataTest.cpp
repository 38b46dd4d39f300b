/*
 * Exercises the static state of a running stage: installing stage data, cell geometry, results,
 * rewards, logs and game flags. A fixture builds small stages in memory, and most tests install
 * one, choose a view and then query cells by index, counted row by row across the view's width. As
 * the state is global, the teardown ends all globals, so that a test starts without the leftovers
 * of the one before. Stage number, table rows and the played game are further global inputs that
 * individual tests set before the call they check.
 */
#include "puzzle/model/state/IGData.h"

#include "framework/ui/rewards/RewardData.h"
#include "platform/scene/Global.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/containers/FixedArray.h"
#include "puzzle/model/containers/InlineFixedArray.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/HarnessState.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "tests/analytics/Inbox.h"
#include "tests/framework/FloorsAbove.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace game
{
namespace
{
using Coordinate = IGData::Coordinate;
using testing::ElementsAre;
using testing::IsEmpty;

class RunningStage : public testing::Test
{
protected:
    FloorsAbove above;
    void SetUp() override
    {
        // The three scores are the star limits of stage 7, the number MakeStage gives its stages.
        FillTable("stage", "{stage_id: 7, score_1: 1000, score_2: 2000, score_3: 3000}");
    }
    void TearDown() override { platform::Globals::EndAll(); }

    // Builds the entry order that SetStageData accepts: the views first, then the mission, then
    // the object map. Each pair is columns and rows, and the obstacle layer is sized to their
    // product so that SetObstacleType has a place for every cell.
    static std::shared_ptr<StageData> MakeStage(std::initializer_list<std::pair<int, int>> views)
    {
        auto stage = std::make_shared<StageData>();
        stage->StageNum = 7;
        for (auto [col, row] : views)
        {
            auto view = std::make_shared<ViewData>();
            view->Col = col;
            view->Row = row;
            view->TileObjectTypeData[ETileObjectAttr::OBSTACLE].resize(col * row);
            stage->Data.push_back(view);
        }
        auto mission = std::make_shared<MissionData>();
        // One more than the number of views, so 2 for a stage with a single view.
        mission->ExtraId = static_cast<int>(stage->Data.size()) + 1;
        stage->Data.push_back(std::move(mission));
        stage->Data.push_back(std::make_shared<MissionObjectMapData>());
        return stage;
    }
    // The stage comes first because the view number picks an entry from it; the top left corner
    // then puts the window at the origin.
    static void Install(int col, int row)
    {
        IGData::SetStageData(MakeStage({{col, row}}));
        IGData::SetStageViewNum(0);
        IGData::SetLeftTopWorldCoord({0, 0});
    }
};

TEST_F(RunningStage, InstallsAStageAndItsViews)
{
    auto stage = MakeStage({{9, 9}, {12, 9}});
    auto second = std::static_pointer_cast<ViewData>(stage->Data[1]);
    // The spawners are set in the order 13, 3, while the list is expected in ascending order and
    // for the chosen view alone.
    second->SetObstacleType(13, EObstacleObjectType::SPAWN_BLOCK);
    second->SetObstacleType(3, EObstacleObjectType::SPAWN_BLOCK);
    IGData::SetStageData(stage);
    EXPECT_TRUE(IGData::IsExpand);
    IGData::SetStageViewNum(0);
    EXPECT_THAT(IGData::SpawnableIndices(), IsEmpty());
    IGData::SetStageViewNum(1);
    EXPECT_THAT(IGData::SpawnableIndices(), ElementsAre(3, 13));
    // The second view is 12 wide, so row 1 begins at 1 * 12 + 0 = 12; with the first view it would
    // be 9.
    EXPECT_EQ(Coordinate::WorldCoordToIndex(0, 1), 12);
    // Entry 2 is the mission and not a view, so there is no current view.
    IGData::SetStageViewNum(2);
    EXPECT_EQ(IGData::CurrentStageViewData(), nullptr);

    IGData::Clear();
    EXPECT_EQ(IGData::StageData(), nullptr);
    // Clear drops the stage, but the view number is back at 0 and the first view can still be
    // reached.
    EXPECT_EQ(IGData::CurrentStageViewData(), stage->Data[0].get());
}

TEST_F(RunningStage, RefusesAStageThatCannotBePlayedAndKeepsTheOldOne)
{
    Install(9, 9);
    const auto installed = IGData::StageData();
    auto noMission = MakeStage({{9, 9}});
    // This takes off the last entry, which is the object map; the mission itself stays in the
    // list.
    noMission->Data.pop_back();
    EXPECT_THROW(IGData::SetStageData(noMission), StageDataError);
    EXPECT_THROW(IGData::SetStageData(MakeStage({})), StageDataError);
    EXPECT_THROW(IGData::SetStageData(nullptr), StageDataError);
    // A refused stage must not replace the installed one, so the checks have to come before the
    // assignment.
    EXPECT_EQ(IGData::StageData(), installed);
    EXPECT_EQ(IGData::LoadStageData(1), nullptr);
}

TEST_F(RunningStage, ChoosesTheStageNumber)
{
    // Installs a fresh stage numbered 7 each time, so the result depends on the argument and the
    // global settings alone.
    const auto numberFor = [&](int given)
    {
        IGData::SetStageData(MakeStage({{9, 9}}), given);
        return IGData::StageData()->StageNum;
    };
    // Precedence grows from line to line: the stage's own 7 holds while the harness says 1,
    // harness number 2 replaces it, an explicit 5 beats the harness, and a reached stage 31 beats
    // the explicit 5.
    HarnessState::Current().stageNumber = 1;
    EXPECT_EQ(numberFor(0), 7);
    HarnessState::Current().stageNumber = 2;
    EXPECT_EQ(numberFor(0), 2);
    EXPECT_EQ(numberFor(5), 5);
    ReachStage(31);
    EXPECT_EQ(numberFor(5), 31);

    // A versus game overrides all of these, and the last part of the room topic decides which
    // number is used.
    PlayedGame versus{.kind = PlayedGame::EKind::VERSUS};
    for (const auto& [topic, number] : {std::pair{"quick:1:0:tutorial", 65534},
                                        {"quick:1:0:royalTest", 65535},
                                        {"quick:1:0:offline", 65535}})
    {
        versus.room.Update(topic);
        PlayedGame::Set(versus);
        EXPECT_EQ(numberFor(5), number) << topic;
    }
}

// No stage is installed here, so ending the session has to clear these stores without relying on
// one.
TEST_F(RunningStage, TheNextPlayerFindsNothingEvenIfNoStageWasInstalled)
{
    IGData::NonClearInfo::Set<std::string>("stage_group", "b");
    IGData::Item::Add(3001);
    platform::Globals::EndSession();
    EXPECT_FALSE(IGData::NonClearInfo::Has<std::string>("stage_group"));
    EXPECT_EQ(IGData::Item::Count(), 0);
}

TEST_F(RunningStage, MovementAreasStayInsideTheView)
{
    IGData::SetStageData(MakeStage({{9, 30}}));
    IGData::SetStageViewNum(0);
    IGData::SetLeftTopWorldCoord({0, 4});
    // The view has 30 rows and the window starts at row 4; the area reaches up to row 0 and no
    // further, and is 14 rows high.
    EXPECT_EQ(IGData::Area::Get(0), (Rectangle{0, 0, 9, 14}));
    // An area that does not exist reads as the empty rectangle, and removing it changes nothing.
    EXPECT_EQ(IGData::Area::Get(1), Rectangle::Empty);
    IGData::Area::Remove(1);
    EXPECT_EQ(IGData::Area::Count(), 1);
}

TEST_F(RunningStage, StepsEndAtTheSidesOfTheView)
{
    Install(9, 9);
    struct Case
    {
        int from;
        uint32_t direction;
        int distance, expected;
    };
    using D = EDirection;
    // Plain index arithmetic would wrap at the sides: 9 - 1 = 8 is a real cell but lies at the end
    // of the row above, so the step must give -1. Likewise 17 to the top right would be 17 - 9 + 1
    // = 9, on the far left. A valid diagonal is 40 + 4 * (9 - 1) = 72. CENTER ignores the
    // distance, and two opposite directions together are not a direction.
    const Case cases[] = {
        {9, D::LEFT, 1, -1},         {8, D::RIGHT, 1, -1},         {3, D::LEFT, 2, 1},
        {2, D::LEFT, 5, -1},         {0, D::TOP, 1, -1},           {72, D::BOTTOM, 1, -1},
        {10, D::TOP_LEFT, 1, 0},     {9, D::TOP_LEFT, 1, -1},      {8, D::TOP_RIGHT, 1, -1},
        {17, D::TOP_RIGHT, 1, -1},   {0, D::CENTER, 7, 0},         {40, D::NONE, 1, -1},
        {40, D::BOTTOM_LEFT, 4, 72}, {40, D::BOTTOM_RIGHT, 5, -1}, {40, D::LEFT | D::RIGHT, 1, -1},
        {-1, D::RIGHT, 1, -1},
    };
    for (const Case& one : cases)
        EXPECT_EQ(Coordinate::GetWorldIndexByDirection(one.from, one.direction, one.distance), one.expected)
            << one.from << " " << IGDirectionManager::ToString(one.direction) << " " << one.distance;
}

TEST_F(RunningStage, ListsShapesOfCells)
{
    Install(9, 9);
    // Gives each call a new list, since the shape functions add to what they are handed.
    const auto list = [](auto fill)
    {
        FixedArray512<int> cells;
        fill(cells);
        return cells.ToArray();
    };
    using D = EDirection;
    // Cells come direction by direction and nearest first: 31 and 22 upwards, then 39 and 38 to
    // the left.
    EXPECT_THAT(list([](auto& l) { Coordinate::GetIndicesListByDirRange(l, 40, 2, {D::TOP, D::LEFT}); }),
                ElementsAre(31, 22, 39, 38));
    EXPECT_THAT(list([](auto& l) { Coordinate::GetIndicesListByDirRange(l, 0, 2, {D::LEFT}); }), IsEmpty());
    EXPECT_THAT(list([](auto& l) { Coordinate::GetIndicesListByCircular(l, 40, 1); }),
                ElementsAre(31, 39, 40, 41, 49));
    // Range 0 differs between the shapes: the circular one lists nothing, while the square one
    // lists the cell itself.
    EXPECT_THAT(list([](auto& l) { Coordinate::GetIndicesListByCircular(l, 40, 0); }), IsEmpty());
    EXPECT_THAT(list([](auto& l) { Coordinate::GetIndicesListBySquare(l, 40, 0); }), ElementsAre(40));
    // Cell 80 is the bottom right corner, so just 4 of the 9 cells of the square are inside the
    // view.
    EXPECT_THAT(list([](auto& l) { Coordinate::GetIndicesListBySquare(l, 80, 1); }),
                ElementsAre(70, 71, 79, 80));
    // The starting cell is left out. 61 is row 6, column 7, so 70 and 79 remain below it.
    EXPECT_THAT(list([](auto& l) { Coordinate::GetIndicesListByVerticalAndDirection(l, 61, D::BOTTOM); }),
                ElementsAre(70, 79));
    // Upwards the list still runs from the top row down, 1 before 10, not outwards from the start.
    EXPECT_THAT(list([](auto& l) { Coordinate::GetIndicesListByVerticalAndDirection(l, 19, D::TOP); }),
                ElementsAre(1, 10));
    // Where a row and a column cross, the cell is listed once.
    EXPECT_EQ(list(
                  [](auto& l)
                  {
                      // Row and column have 9 cells each and share cell 40, which gives 9 + 9 - 1
                      // = 17.
                      Coordinate::GetIndicesListByHorizontal(l, 40);
                      Coordinate::GetIndicesListByVertical(l, 40);
                  })
                  .size(),
              17u);
}

TEST_F(RunningStage, ListsAWholeViewHoweverLarge)
{
    Install(20, 15);
    // 300 cells exceed the 128 ints that fit into 512 bytes, so the list is sized from the view.
    FixedArray<int> cells(IGData::CurrentStageViewData()->TileCount());
    Coordinate::GetAllIndicesList(cells);
    EXPECT_EQ(cells.Length(), 300);
    EXPECT_EQ(cells[299], 299);
}

TEST_F(RunningStage, TranslatesBetweenWorldScreenAndPixels)
{
    Install(9, 9);
    // The screen grid has a border of one cell around the 9 by 9 view and is 11 wide, so world
    // cell (0, 0) becomes 1 * 11 + 1 = 12.
    EXPECT_EQ(Coordinate::WorldToScreenIndex(0), 12);
    EXPECT_EQ(Coordinate::ScreenToWorldIndex(12), 0);
    EXPECT_TRUE(Coordinate::ContainsScreen(8, 0));
    EXPECT_FALSE(Coordinate::ContainsScreen(9, 0));
    EXPECT_EQ(Coordinate::ScreenIndexToPosition(12), (platform::Vec2{56, 923}));
    // Cells are 76 pixels wide, and y falls as rows go down. The grid of 11 * 76 = 836 pixels
    // spans x from -58 to 778, the right end excluded, and y from 1037 down to 201, so the last
    // four points miss it narrowly. The point (18, 961) lies on the corner shared with cell 0 and
    // belongs to cell 12.
    for (auto [x, y, screen] : {std::tuple{-20.f, 999.f, 0},
                                {18.f, 961.f, 12},
                                {-59.f, 999.f, -1},
                                {778.f, 999.f, -1},
                                {0.f, 200.f, -1},
                                {0.f, 1038.f, -1}})
        EXPECT_EQ(Coordinate::ScreenPositionToIndex({x, y}), screen) << x << ", " << y;
    EXPECT_EQ(Coordinate::GetPositionToCoord({3, 2}), (platform::Vec2{-152, 76}));
}

TEST_F(RunningStage, RelatesTwoCells)
{
    Install(9, 9);
    using D = EDirection;
    struct Case
    {
        int to;
        uint32_t direction;
        int distance;
        bool near;
    };
    // Cell 40 is the middle, row 4, column 4. A diagonal step counts as distance 1, so 80 is 4
    // away and not 8, yet diagonal neighbours are not near. A cell compared with itself reports
    // RIGHT, so the distance must be checked before the direction is used.
    for (auto [to, direction, distance, near] :
         {Case{40, D::RIGHT, 0, false}, Case{41, D::RIGHT, 1, true}, Case{30, D::TOP_LEFT, 1, false},
          Case{32, D::TOP_RIGHT, 1, false}, Case{48, D::BOTTOM_LEFT, 1, false}, Case{4, D::TOP, 4, false},
          Case{49, D::BOTTOM, 1, true}, Case{36, D::LEFT, 4, false}, Case{80, D::BOTTOM_RIGHT, 4, false}})
    {
        SCOPED_TRACE(to);
        EXPECT_EQ(IGDirectionManager::GetDirectionBetweenIndexes(40, to), direction);
        EXPECT_EQ(Coordinate::GetDistanceBetweenIndexes(40, to), distance);
        EXPECT_EQ(IGDirectionManager::IsNearIndex(40, to), near);
        // For equal cells both directions are RIGHT, which is not its own reverse, so that case is
        // left out.
        if (distance > 0)
        {
            EXPECT_EQ(IGDirectionManager::Reverse(direction),
                      IGDirectionManager::GetDirectionBetweenIndexes(to, 40));
        }
    }
    // A number that is no single direction reverses to 0, while CENTER is its own opposite.
    EXPECT_EQ(IGDirectionManager::Reverse(3), 0u);
    EXPECT_EQ(IGDirectionManager::Reverse(D::CENTER), D::CENTER);
    EXPECT_EQ(IGDirectionManager::ToString(12), "bottom_left");
}

TEST_F(RunningStage, ResultsAreAbsentUntilWritten)
{
    using Result = IGData::Result;
    Result::RemainTurn = 5;
    Result::Clear();
    // After Clear the score is present again with a starting value, but the turns are absent and
    // merely read as 0. Has is therefore needed to tell a missing value from a zero.
    EXPECT_TRUE(Result::Has("Score"));
    EXPECT_FALSE(Result::Has("RemainTurn"));
    EXPECT_EQ(Result::RemainTurn, 0);
    EXPECT_EQ(Result::ResultType, "none");

    Result::RoyalLeftTime = 30;
    // The field and its key have different names, so a lookup by text must use the key.
    EXPECT_EQ(Result::Get("BlitzLeftTime"), 30);
    // Values are kept apart by type as well as by key: the bool under "Score" does not disturb the
    // int, which goes from 0 to 100, and it is still true afterwards.
    Result::Set("Score", true);
    Result::Score += 100;
    // Assigning one field to another copies the value and does not tie the two together.
    Result::StarCount = Result::Score;
    EXPECT_EQ(Result::StarCount, 100);
    EXPECT_TRUE(Result::Get<bool>("Score"));
}

TEST_F(RunningStage, AddsUpWhatTheServerGranted)
{
    Install(9, 9);
    // Entries are triples split by colons, and the last number is added up under the first: 100 +
    // 50 = 150 for 1, and 1 for 3. The entries without triples add nothing and do not stop the
    // rest.
    FillModel(R"(reward_list: [{item_ids: "1:0:100,3:4001:1"}, {item_ids: none}, {item_ids: "1:0:50"},
                               {item_ids: broken}])");
    const platform::World world;
    Inbox chat;
    // The channel has to point at the local inbox before parsing, which is when the message is
    // posted.
    QelBuildSettings::Instance().slackChannel = chat.Url();
    IGData::Result::ParseClearReward();
    EXPECT_THAT(IGData::Result::Rewards, ElementsAre(std::pair(1, 150), std::pair(3, 1)));
    EXPECT_THAT(chat.Take().at(0).body, testing::HasSubstr("StageID : 7"));
    IGData::Result::Score = 2500;
    IGData::Result::UpdateStarCount();
    // 2500 passes the limits 1000 and 2000 but not 3000, so two stars.
    EXPECT_EQ(IGData::Result::StarCount, 2);
}

TEST_F(RunningStage, QueuesStageLogs)
{
    // RequestModels hands over the queued logs and empties the queue, so each call sees just what
    // was sent since the last one.
    const auto messages = []
    {
        auto calls = platform::JsonNode::Array();
        IGData::Analytics::RequestModels(calls);
        std::vector<std::string> texts;
        for (const auto& call : calls.Items())
        {
            EXPECT_EQ(call["api"].Text(), "/logs/stats/v1");
            texts.push_back(call["args"]["msg"].Text());
        }
        return texts;
    };
    QelBuildSettings::Instance().deploy = EDeploy::SERVICE;
    IGData::Analytics::SendLogsStats("try", 12, {});
    IGData::Analytics::SendLogsStats("clear", 12, {});
    // Without the table switch the "clear" log is dropped and "try" still goes out.
    EXPECT_THAT(messages(), ElementsAre("stage/try/12"));
    FillTable("systems", "{key: stage_log_enable, value: 1}");
    PlayedGame::Set({.kind = PlayedGame::EKind::LEAGUE, .season = 202604, .mapNumber = 9});
    IGData::Analytics::SendLogsStats("clear", 12, {});
    // A league game is logged by its season and map number; the 12 passed in does not appear.
    EXPECT_THAT(messages(), ElementsAre("stage/topleague/clear/202604/9"));
    EXPECT_THAT(messages(), IsEmpty());
}

TEST_F(RunningStage, KnowsWhatTheGameIsAt)
{
    using State = IGData::State;
    State::AddState(State::BONUS_TIME);
    EXPECT_TRUE(State::IsTouchableToUI());
    State::AddState(State::CLEAR_GAME);
    // Bits go only if all of the mask is set. FAIL_GAME is not, so CLEAR_GAME stays as well.
    State::RemoveState(State::CLEAR_GAME | State::FAIL_GAME);
    EXPECT_TRUE(State::HasState(State::CLEAR_GAME));
    EXPECT_FALSE(State::IsTouchableToUI());

    IGData::InputSpecialBlock::Add(1);
    IGData::InputSpecialBlock::Add(2);
    IGData::InputSpecialBlock::AddItem(1003);
    EXPECT_EQ(IGData::InputSpecialBlock::AllCount(), 3);
    // Blocks and items are counted apart: Add(1) does not make an item 1, though AllCount sums
    // both.
    EXPECT_EQ(IGData::InputSpecialBlock::GetItem(1), 0);

    FillModel("stage_set: {12: {star_cnt: 2}}");
    // The model already holds 2 stars for stage 12, which makes it a replay.
    IGData::SetStageData(MakeStage({{9, 9}}), 12);
    EXPECT_TRUE(IGData::Stage::IsReplayStage());
    EXPECT_EQ(IGData::Stage::GetStageSetStarCount(), 2);
    EXPECT_EQ(IGData::Stage::GetShownNumber(), 12);
    PlayedGame::Set({.kind = PlayedGame::EKind::LEAGUE, .stage = 5, .season = 1, .mapNumber = 9});
    // A league game shows its own stage number, 5, instead of the installed 12 or the map number
    // 9.
    EXPECT_EQ(IGData::Stage::GetShownNumber(), 5);
    // Besides the stage, Clear also resets the chosen blocks and the state bits.
    IGData::Clear();
    EXPECT_EQ(IGData::InputSpecialBlock::AllCount(), 0);
    EXPECT_FALSE(State::HasState(State::BONUS_TIME));
}
}
}
