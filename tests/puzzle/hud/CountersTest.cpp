#include "HudFixture.h"

#include "framework/ui/effects/Effector.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/ui/Picture.h"
#include "puzzle/hud/IGUiHelper.h"
#include "puzzle/hud/missions/GameMissionFragment.h"
#include "puzzle/hud/missions/IGMissionUI.h"
#include "puzzle/hud/missions/PopupGameMissionInfo.h"
#include "puzzle/hud/top/IGScoreUI.h"
#include "puzzle/hud/top/IGTopUI.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/text/Thing.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "tests/server/FillTable.h"

namespace game
{
namespace
{
using testing::Contains;
using testing::ElementsAre;

constexpr uint8_t BLOCK = ETileObjectAttr::BLOCK;
constexpr uint8_t OBSTACLE = ETileObjectAttr::OBSTACLE;

class CountersTest : public HudFixture
{
protected:
    IGMissionUI& Panel() const { return *Hud().TopUI().CurrMissionUI(); }
    platform::Object& Bar(const std::string& child) const
    {
        return Widget("SafeArea/LayoutTop/IGTopUI(Clone)/Background/" + child);
    }
    float Fill() const
    {
        for (const auto* picture : Hud().ScoreUI().GetObject().GetAllInChildren<platform::Picture>())
        {
            if (picture->mode == platform::Picture::Mode::FILLED)
                return picture->FillAmount();
        }
        return -1;
    }
    bool IsLit(int star) const
    {
        return !Hud()
                    .ScoreUI()
                    .GetObject()
                    .Find("Coin_" + std::to_string(star))
                    ->Get<Effector>()
                    ->AnimatorAnimationName()
                    .empty();
    }
};

TEST_F(CountersTest, TheGaugeRunsAheadOfTheScoreAndStarsLightAsItPasses)
{
    FillTable("stage", "{id: 1, stage_id: 1, moves: 20, score_1: 1000, score_2: 2000, score_3: 3000}");
    Start(BoardAround());
    Post(ChangedScore(2500));
    Post(ChangedScore(80));
    Hud().AdvanceTime(0);

    Frames(3);
    EXPECT_EQ(Fill(), 1);
    EXPECT_FALSE(IsLit(1));
    Frames(1);
    EXPECT_FLOAT_EQ(Fill(), 0.875f);
    EXPECT_TRUE(IsLit(1));
    EXPECT_FALSE(IsLit(2));
    Frames(20);
    EXPECT_TRUE(IsLit(2));
    EXPECT_FALSE(IsLit(3));

    Start(BoardAround());
    EXPECT_EQ(Fill(), 0);
    EXPECT_FALSE(IsLit(1));
}

TEST_F(CountersTest, TheTurnsRollAndFretWhenFewAreLeft)
{
    struct Case
    {
        int from;
        const char* roll;
        const char* then;
    };
    const Case cases[] = {
        {120, "UI_turn_count1", "UI_turn_count1"},     {20, "UI_turn_count2", "UI_turn_count2"},
        {11, "UI_turn_count_alarm1", "UI_turn_alarm"}, {10, "UI_turn_count2", "UI_turn_alarm"},
        {4, "UI_turn_count_alarm2", "UI_turn_alarm2"}, {3, "UI_turn_count_alarm1", "UI_turn_alarm2"},
    };
    Start(BoardAround());
    IGTurnUI& turns = Hud().TurnUI();
    for (const Case& turn : cases)
    {
        SCOPED_TRACE(turn.from);
        turns.SetTurnCount(turn.from);
        Post(CostTurnEffect(-1));
        Frames(1);
        EXPECT_EQ(turns.TurnCount(), turn.from - 1);
        EXPECT_EQ(turns.Effector().AnimatorAnimationName(), turn.roll);
        Frames(90);
        EXPECT_EQ(turns.Effector().AnimatorAnimationName(), turn.then);
    }
}

TEST_F(CountersTest, TheTopBarFitsTheStageAndThePlayer)
{
    ReachStage(2);
    Start(BoardAround(), "collect 7 block 1\ncollect 9 block 2");
    EXPECT_EQ(&Panel().GetObject(), &Bar("Mission_1_2"));
    EXPECT_FALSE(Bar("Mission_1_1").IsActive());
    EXPECT_THAT(Texts(Panel().GetObject()), ElementsAre("7", "9"));
    EXPECT_THAT(Texts(Bar("IMG_Title")), Contains("STAGE 2"));
    EXPECT_FALSE(Bar("BTN_pause").IsActive());

    ReachStage(3);
    PlayedGame::Set({.kind = PlayedGame::EKind::LEAGUE, .stage = 5, .season = 1, .mapNumber = 12});
    Start(BoardAround());
    EXPECT_THAT(Texts(Bar("IMG_Title")), Contains("LEAGUE 5"));
    EXPECT_TRUE(Bar("BTN_pause").IsActive());
}

TEST_F(CountersTest, WhatIsCollectedCountsDownToATickAndScores)
{
    Start(BoardAround(), "collect 3 block 1\ncollect 9 block 2");
    const MissionKind red{BLOCK, EBlockObjectType::NORMAL, 1};
    Panel().UpdateCollectMissionUI(red, 1, true);
    Panel().UpdateCollectMissionUI(red, 2, true);
    EXPECT_THAT(Texts(Panel().GetObject()), ElementsAre("1", "9")) << "a late flight raises nothing";
    Panel().UpdateCollectMissionUI(red, 4, false);
    EXPECT_THAT(Texts(Panel().GetObject()), ElementsAre("4", "9"));
    Panel().UpdateCollectMissionUI(red, 0, true);
    EXPECT_THAT(Texts(Panel().GetObject()), ElementsAre("9"));
    Frames(2);
    EXPECT_EQ(Result::Score.Get(), 1500);
}

TEST_F(CountersTest, KindsFindTheirSlot)
{
    using Obstacle = EObstacleObjectType;
    struct Case
    {
        const char* what;
        MissionKind slot;
        MissionKind kind;
        bool counts;
        bool attracts;
    };
    const Case cases[] = {
        {"another colour", {BLOCK, 1, 1}, {BLOCK, 1, 2}, false, false},
        {"another sub-type", {BLOCK, 1, 1}, {BLOCK, 1, 1, EBlockObjectSubType::BEE}, false, true},
        {"a note on any colour", {BLOCK, 1, 0, 1, 1}, {BLOCK, 1, 3, 1, 1}, true, true},
        {"any flower", {BLOCK, 4, 1}, {BLOCK, 4, 2}, true, true},
        {"any number", {OBSTACLE, Obstacle::NUMBER_BOX, 1}, {OBSTACLE, Obstacle::NUMBER_BOX, 4}, true, false},
        {"a colour box",
         {OBSTACLE, Obstacle::COLOR_BOX, 1},
         {OBSTACLE, Obstacle::COLOR_BOX, 1, 0, 3},
         true,
         true},
    };
    Start(BoardAround());
    for (const auto& [what, slot, kind, counts, attracts] : cases)
    {
        SCOPED_TRACE(what);
        TileObjectMapData targets;
        targets.Data = {{slot.Attribute, slot.Type, slot.TypeValue, slot.SubType, slot.SubTypeValue, 5}};
        Panel().Refresh(targets);
        Panel().UpdateCollectMissionUI(kind, 4, false);
        EXPECT_THAT(Texts(Panel().GetObject()), ElementsAre(counts ? "4" : "5"));
        EXPECT_EQ(Panel().GetMissionItemPosition(kind) != platform::Vec2(), attracts);
    }
}

TEST(IGUiHelper, NamesIcons)
{
    EXPECT_EQ(IGUiHelper::GetMissionIconName({BLOCK, 1, 3}), "mission_1_1_3");
    EXPECT_EQ(IGUiHelper::GetMissionIconName({BLOCK, 1, 3, 4}), "mission_1_1_0_4");
    EXPECT_EQ(IGUiHelper::GetMissionIconName({BLOCK, 1, 3, 4}, true), "bubble");
    EXPECT_EQ(IGUiHelper::GetMissionIconName({BLOCK, 3, 1, 0, 7}), "PaperAirplane_block_07");
    EXPECT_EQ(IGUiHelper::GetMissionIconName({OBSTACLE, 12, 2}), "mission_3_12");
}

// None for what no stage can ask for.
std::optional<MissionKind> ReadTarget(const std::string& text)
{
    try
    {
        return MissionKind::Of(Thing::ReadTarget(text).object);
    }
    catch (const StageTextError&)
    {
        return std::nullopt;
    }
}

TEST_F(CountersTest, WhatAStageCanAskForHasAnIcon)
{
    int found = 0;
    for (const ThingKind& kind : ThingKinds::ALL)
    {
        for (int number = 1; number <= kind.most; ++number)
        {
            const std::string text = std::string(kind.name) + " " + std::to_string(number);
            const auto target = ReadTarget(text);
            if (!target)
                continue;
            ++found;
            const std::string icon = IGUiHelper::GetMissionIconName(*target);
            EXPECT_TRUE(IGAssetBundleManager::it().FindSprite(icon)) << text << " needs " << icon;
        }
    }
    EXPECT_GT(found, 20);
}

TEST_F(CountersTest, InsideAGameAPopupShowsWhatIsMissingAndBeforeItTheWholeGoal)
{
    Start(BoardAround(), "collect 7 block 1\ncollect 8 block 2");
    for (const auto& [colour, count] : {std::pair{1, 7}, {2, 3}})
        Post(CheckCollectMissionObject{.Count = count,
                                       .Attribute = BLOCK,
                                       .Type = EBlockObjectType::NORMAL,
                                       .TypeValue = static_cast<uint8_t>(colour)});
    Frames(1);
    PopupManager::Instance().Show<PopupGameMissionInfo>();
    Frames(10);
    auto* goals = PopupManager::Instance().topPopup()->GetObject().GetInChildren<GameMissionFragment>();
    EXPECT_THAT(Texts(goals->GetObject()), ElementsAre("5"));
    goals->UpdateMission(FindMissionTargets(*IGData::StageData()), false);
    EXPECT_THAT(Texts(goals->GetObject()), ElementsAre("7", "8"));
}

TEST_F(CountersTest, TheMissionPopupGoesAtATapOrByItself)
{
    const PopupManager& popups = PopupManager::Instance();
    const auto stage =
        ReadStageText("moves 9\nstars 1 2 3\ncolours 1 2 3 4\ncollect 7 block 1\ncollect 8 block 2\n" +
                          BoardAround(),
                      1)
            .stage;
    game.Start(stage);
    Frames(110);
    ASSERT_TRUE(popups.Has(typeid(PopupGameMissionInfo)));
    EXPECT_THAT(Texts(popups.topPopup()->GetObject()), testing::IsSupersetOf({"7", "8"}));
    Frames(50);
    EXPECT_TRUE(popups.hasNoPopup());

    game.Start(stage);
    Frames(1);
    hand.Tap(At(5, 5));
    Frames(40);
    EXPECT_TRUE(popups.hasNoPopup());
    Frames(120); // Its time comes all the same.
}
}
}
