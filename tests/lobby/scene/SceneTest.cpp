/*
 * Plays whole switches between the lobby, a stage and a versus game, and checks what the player
 * sees and what the server is sent. The tests fill the model and the tables, open the lobby, ask
 * for a switch and let frames run until all is at rest. What opening itself uses, such as a cached
 * clear or the server's answers, has to be set before Open. StartSwitchToStage only asks for a
 * switch, while EnterStage and Return also wait for its end.
 */
#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/ui/popups/PopupSimple.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/StageButton.h"
#include "lobby/scene/NextStage.h"
#include "lobby/stage/start/PopupGameStart.h"
#include "lobby/system/PopupUpdate.h"
#include "platform/data/Format.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/scene/template/Template.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/stage/VersusStage.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/statics/Statics.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "shell/pages/Page.h"
#include "tests/lobby/InLobby.h"
#include "tests/server/FillTable.h"
#include "versus/page/PageBlitz.h"

namespace game
{
namespace
{
using platform::JsonNode;
using platform::Routine;
using testing::ElementsAre;
using testing::HasSubstr;

class SceneTest : public InLobby
{
protected:
    static constexpr std::string_view CLEAR_KEY = "STAGE_CLEAR_INFO";

    // Returns before the switch is done, so a test can step in while it runs. The stage is the one
    // that NextStage holds at the time of this call, and the empty argument is the step before the
    // lobby is left.
    static void StartSwitchToStage()
    {
        Lobby().ChangeScene(EScene::MATCH3_PUZZLE_SCENE, {},
                            Lobby().Co_SetStageAndReadyGameStart(NextStage::Loaded(), 0),
                            Lobby().Co_StartGame());
    }
    void EnterStage()
    {
        StartSwitchToStage();
        // ASSERT leaves only this helper: the test that called it goes on after a failure.
        ASSERT_TRUE(AwaitRest());
    }
    void Return()
    {
        Lobby().ChangeScene(EScene::LOBBY);
        ASSERT_TRUE(AwaitRest());
    }
    // Needs a game object to ask, so it can't be used after GoToTitle, when IGMain() is null.
    static bool ShowsLobby()
    {
        return Find("BTN_Stage").IsActive() && Find("HomeButton").IsActive() && !Lobby().IGMain()->IsActive();
    }

    // Notes what the player sees when it runs.
    Routine Co_Note(std::string step)
    {
        // The step is taken by value because the routine runs later, when a reference to the
        // caller's text would be dead.
        steps.push_back(step + (Lobby().LobbyUI().IsActive() ? " in the lobby" : " in the game") +
                        (SceneLoading::IsActive() ? ", covered" : ""));
        co_await platform::NextFrame();
    }

    // Stores a clear with its numbers as strings: stage 5 gives
    // {"star_cnt":"2","score":"900","stage":"5"}.
    static void LeaveClearUnconfirmed(int stage)
    {
        LocalCacheHelper::SetKey(CLEAR_KEY, R"({"star_cnt":"2","score":"900","stage":")" +
                                                std::to_string(stage) + "\"}");
    }
    static bool HasUnconfirmedClear() { return !LocalCacheHelper::GetKey<std::string>(CLEAR_KEY).empty(); }
    void AnswerBatchesWith(const std::string& answer)
    {
        // The answer is copied into the lambda, which is called after this helper has returned.
        server.answer = [answer](const auto& call)
        { return call.method == EServerMethod::BATCH ? answer : "{}"; };
    }

    std::vector<std::string> steps;
};

TEST_F(SceneTest, OnlyTheBuildOfTheStoreHasNoDeveloperMenu)
{
    Open();
    EXPECT_TRUE(world->Find("DevEditor"));
    QelBuildSettings::Instance().deploy = EDeploy::SERVICE;
    Open();
    EXPECT_FALSE(world->Find("DevEditor"));
}

TEST_F(SceneTest, TheDeveloperMenuLiesOverNothingBeforeItsFirstFrame)
{
    EXPECT_FALSE(platform::Instantiate("DevEditor/DevEditor").Get<platform::Canvas>()->IsOverAll());
}

// ---- The switch

TEST_F(SceneTest, PlaysAStageAndComesBackAtTheNextOne)
{
    Open();
    EXPECT_EQ(Reads("TXT_Stage"), "STAGE 5");
    EnterStage();
    EXPECT_TRUE(Await([] { return Lobby().IGMain()->IsActivated(); }));
    EXPECT_FALSE(Find("HomeButton").IsActive());
    EXPECT_EQ(IGData::Result::StageNumber, 5);

    // The model moves on before the way back, so that the lobby returns with the next stage on its
    // button.
    FillModel("stage_info: {current_stage: 6, current_episode: 1}");
    Return();
    EXPECT_TRUE(ShowsLobby());
    EXPECT_EQ(Reads("TXT_Stage"), "STAGE 6");
    EXPECT_TRUE(NextStage::Loaded());
    EXPECT_THAT(Sent(EServerMethod::LOGS_STATS), HasSubstr("try"));
    EXPECT_EQ(std::ranges::count_if(Lobby().PageHelper().Pages(), &Page::IsActive), 1);

    EnterStage();
    EXPECT_TRUE(Await([] { return Lobby().IGMain()->IsActivated(); }));
    EXPECT_EQ(IGData::Result::StageNumber, 6);
}

TEST_F(SceneTest, RunsTheCallersStepsInTheirPlacesAndOneSwitchAfterTheOther)
{
    Open();
    PopupSimple::Alert("Hello");
    // The lobby is already shown, so the step is dropped, but the popup is closed all the same.
    Lobby().ChangeScene(EScene::LOBBY, Co_Note("same scene"));
    EXPECT_TRUE(PopupManager::Instance().hasNoPopup());

    Lobby().ChangeScene(EScene::MATCH3_PUZZLE_SCENE, Co_Note("previous"), Co_Note("current"),
                        Co_Note("complete"));
    // These two wait behind the first switch. When its turn comes the game is already there, so
    // "twice" is not noted, while the last one leads back and runs its first step under the cover.
    Lobby().ChangeScene(EScene::MATCH3_PUZZLE_SCENE, Co_Note("twice"));
    Lobby().ChangeScene(EScene::LOBBY, Co_Note("next"));
    ASSERT_TRUE(AwaitRest());
    EXPECT_THAT(steps, ElementsAre("previous in the lobby, covered", "current in the game, covered",
                                   "complete in the game", "next in the game, covered"));
    EXPECT_TRUE(ShowsLobby());
}

TEST_F(SceneTest, IsWholeAgainWhereverASwitchIsGivenUp)
{
    Open();
    const platform::Camera& camera = Lobby().MainCamera();
    // Three moments to give up: at once, while the camera has a target, and once the game object
    // is active. Each round starts from the lobby that the one before has restored, so something
    // left behind could also spoil the next.
    for (const std::function<bool()>& moment :
         std::initializer_list<std::function<bool()>>{[] { return true; },
                                                      [&] { return static_cast<bool>(camera.target); },
                                                      [] { return Lobby().IGMain()->IsActive(); }})
    {
        StartSwitchToStage();
        ASSERT_TRUE(Await(moment));
        Lobby().ChangeSceneToForce(EScene::MATCH3_PUZZLE_SCENE, EScene::LOBBY);
        ASSERT_TRUE(AwaitRest());
        EXPECT_TRUE(ShowsLobby());
        EXPECT_FALSE(camera.target || Find("IG_Blur").IsActive());
    }
}

TEST_F(SceneTest, ComesBackWithANoticeWhenThereIsNoBoard)
{
    Open();
    // Without a stage the setup can't succeed, and the step that would start the game must not
    // run: steps stays empty.
    Lobby().ChangeScene(EScene::MATCH3_PUZZLE_SCENE, {}, Lobby().Co_SetStageAndReadyGameStart(nullptr, 0),
                        Co_Note("start"));
    ASSERT_TRUE(AwaitRest());
    EXPECT_TRUE(ShowsLobby());
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupSimple)));
    EXPECT_THAT(steps, testing::IsEmpty());
}

TEST_F(SceneTest, SetsUpTheBoardOfAVersusGameAndComesBackOnItsPage)
{
    Open();
    Lobby().ChangeScene(EScene::BLITZ_MODE_SCENE, {}, Lobby().Co_SetBlitzStageDataToGame());
    ASSERT_TRUE(AwaitRest());
    ASSERT_EQ(Lobby().CurrSceneType(), EScene::BLITZ_MODE_SCENE);
    EXPECT_EQ(IGData::StageData()->FindData<MissionData>()->Mode, EMissionMode::TIME_ATTACK);

    Return();
    EXPECT_EQ(Lobby().CurrentPageType(), EPageType::BLITZ);
    // IMG_CloseBG is the cover that holds the words about unlocking: he comes back to this page
    // though it is still locked.
    EXPECT_TRUE(Find("IMG_CloseBG").IsActive());
    EXPECT_TRUE(NextStage::Loaded());
}

// The answer may come when he is back on its page.
TEST_F(SceneTest, TheArenaShowsWhatAMatchHasCostHim)
{
    FillModel("royal_ranking_info: {grade: 3, score: 340}");
    Open();
    Lobby().OnMoveScreen(EPageType::BLITZ);
    ASSERT_TRUE(AwaitRest());
    EXPECT_EQ(Reads("TXT_Grade"), "340");
    // No frame runs before the next check, so the label has to follow the model at once.
    FillModel("royal_ranking_info: {grade: 2, score: 325}");
    EXPECT_EQ(Reads("TXT_Grade"), "325");
}

// Its own goal gives way to the clock, so it needs none.
TEST_F(SceneTest, PlaysAVersusBoardWithoutAGoalOfItsOwn)
{
    Open();
    // The board is loaded, its first goal set to zero and the result stored as the row for the
    // same number, so that the switch below plays the changed one.
    const std::shared_ptr<StageData> board = IGData::LoadStageData(VERSUS_BOARD);
    board->FindData<MissionObjectMapData>()->Data[0].Count = 0;
    FillTable("map_data", "{id: 1, stage_id: " + std::to_string(VERSUS_BOARD) + ", group: a, data: \"" +
                              board->ToStoredText() + "\"}");
    Lobby().ChangeScene(EScene::BLITZ_MODE_SCENE, {}, Lobby().Co_SetBlitzStageDataToGame());
    ASSERT_TRUE(AwaitRest());
    EXPECT_EQ(Lobby().CurrSceneType(), EScene::BLITZ_MODE_SCENE);
}

TEST_F(SceneTest, AStageFromALaterVersionAsksForAnUpdate)
{
    Open();
    // An unknown kind of data asks for an update, while a known one without content gets the plain
    // notice. The types are held by pointer because type_info can't be copied.
    for (const auto& [item, popup] :
         {std::pair("NewKindOfData", &typeid(PopupUpdate)), {"MissionData", &typeid(PopupSimple)}})
    {
        // Doubled braces stand for single ones, so the second round has StageData: [{MissionData:
        // {}}]. The keys have no quotes, which needs the relaxed parser.
        const JsonNode stage = JsonNode::ParseRelaxed(
            platform::Format("{{ID: {0}, StageData: [{{{1}: {{}}}}]}}", StageData::ID, item));
        FillTable("map_data", "{id: 1, stage_id: 5, group: a, data: \"" + stage.ToCompressedBase64() + "\"}");
        NextStage::Load(5);
        NextStage::TellMissing();
        Frames(30);
        EXPECT_TRUE(PopupManager::Instance().Has(*popup)) << item;
        PopupManager::Instance().Clear();
        // The exchange empties the list, so each round is held to a single message of its own.
        EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("Stage 5 can't be played")));
    }
}

TEST_F(SceneTest, EndsItsGameOnTheWayToTheTitle)
{
    Open();
    EnterStage();
    Lobby().GoToTitle();
    Frames(30);
    EXPECT_EQ(Lobby().IGMain(), nullptr);
    EXPECT_EQ(Lobby().CurrSceneType(), "");
}

// ---- Arrivals

TEST_F(SceneTest, SendsAnUnconfirmedClearAgain)
{
    LeaveClearUnconfirmed(5);
    AnswerBatchesWith(R"({"stage_info": {"current_stage": 6, "current_episode": 1}})");
    Open();
    // The stage leaves the cached set and becomes an argument of the call, while the episode and
    // the time are added to the set.
    EXPECT_THAT(
        Sent(EServerMethod::STAGE_ATTR_SET),
        HasSubstr(R"(stage=5 attr_set={"star_cnt":"2","score":"900","episode":"1","current_time":")"));
    EXPECT_THAT(Sent(EServerMethod::STAGE_INFO_SET), HasSubstr("stage=6 episode=1"));
    EXPECT_EQ(Reads("TXT_Stage"), "STAGE 6");
    EXPECT_FALSE(HasUnconfirmedClear());
}

TEST_F(SceneTest, KeepsAClearThatTheServerRefusesAndOpensAlsoWithoutAnAnswer)
{
    constexpr int NEVER_CALLS_BACK = 100;
    LeaveClearUnconfirmed(3);
    AnswerBatchesWith(FakeGameServer::Failure(NEVER_CALLS_BACK));
    Open();
    EXPECT_NE(Sent(EServerMethod::STAGE_ATTR_SET), "");
    EXPECT_EQ(Sent(EServerMethod::STAGE_INFO_SET), ""); // he is past that stage
    // A refused clear must stay in the cache, or there would be nothing left to send again.
    EXPECT_TRUE(HasUnconfirmedClear());
    EXPECT_TRUE(ShowsLobby());
    errors.clear();
}

TEST_F(SceneTest, PutsOnTheDecorationsThatThePlayerOwns)
{
    FillModel(
        R"(adventure_user_profile: {user_id: "7"}, adventure_item_set: {10002: {item_id: 10002, count: 1}})");
    Open();
    EXPECT_THAT(Sent(EServerMethod::AITEM_USE), HasSubstr("10002"));
    EXPECT_NE(Sent(EServerMethod::APROFILE), "");
}

TEST_F(SceneTest, PutsOnNothingInPlaceOfWhatThePlayerWearsWithoutItsKnowledge)
{
    FillModel(
        R"(adventure_user_profile: {user_id: "7"}, adventure_item_set: {10002: {item_id: 10002, count: 1}})");
    // The server knows of a decoration that the model filled above lacks. Its profile has to be in
    // before anything is put on, else 10002 would take the place of 10004.
    server.answer = [](const FakeGameServer::Call& call)
    {
        return call.method == EServerMethod::APROFILE
                   ? R"({"adventure_user_profile": {"user_id": "7", "custom_ids": "10004"}})"
                   : "{}";
    };
    Open();
    EXPECT_EQ(Sent(EServerMethod::AITEM_USE), "");
}

TEST_F(SceneTest, PutsOnADecorationOnlyWhereThePlayerWearsNone)
{
    FillModel(R"(adventure_item_set: {10002: {item_id: 10002, count: 1}, 10004: {item_id: 10004, count: 1}},
                 adventure_user_profile: {user_id: "7", custom_ids: "10004"})");
    Open();
    EXPECT_EQ(Sent(EServerMethod::AITEM_USE), "");

    // 12002 has a place of its own, so it joins the worn 10004 in one call; 10002 stays out
    // because 10004 holds its place.
    FillModel("adventure_item_set: {12002: {item_id: 12002, count: 1}}");
    EnterStage();
    Lobby().ChangeScene(EScene::LOBBY);
    ASSERT_TRUE(Await([this] { return !Sent(EServerMethod::AITEM_USE).empty(); }));
    EXPECT_THAT(Sent(EServerMethod::AITEM_USE), HasSubstr(R"({"12002":1,"10004":1})"));
}

TEST_F(SceneTest, ATapSkipsTheStarsOnTheirWayAndTheLobbyGoesOn)
{
    Open();
    EnterStage();
    FillModel("stage_info: {current_stage: 6, current_episode: 1, star3_cnt: 1}");
    FillTable("systems", "{key: skill_unlock_level, value: 6}");
    Lobby().ChangeScene(EScene::LOBBY);
    // Waiting for rest would let the stars arrive. This stops once the cover is gone, while the
    // progress still changes.
    ASSERT_TRUE(Await([] { return !SceneLoading::IsActive(); }));
    Frames(5);
    ASSERT_TRUE(Lobby().IsProgressChange());
    hand.Tap(platform::Vec2{360, 700});
    Frames(2);
    EXPECT_FALSE(Lobby().IsProgressChange() || SimpleLoading::IsActive());
    ASSERT_TRUE(AwaitRest());
    Frames(120);
    EXPECT_EQ(Reads("TXT_Stage"), "STAGE 6");
    // One stage with three stars counts as 1 * 3 = 3.
    EXPECT_EQ(Reads("TXT_Gauge"), "3/15");
    EXPECT_EQ(PopupManager::Instance().displayedPopupCount(), 1);
}

TEST_F(SceneTest, APageShowsFromTheFrameInWhichItSlidesIn)
{
    Open();
    const platform::UiRect& content = Lobby().ScrollSnap().scrollRect();
    const float atHome = content.AnchoredPosition().x;
    Lobby().OnMoveScreen(EPageType::BLITZ);
    // Stops at the first frame in which the content has moved; waiting for rest would miss a page
    // that shows too late.
    ASSERT_TRUE(Await([&] { return content.AnchoredPosition().x != atHome; }));
    EXPECT_TRUE(Lobby().PageOf(EPageType::BLITZ).GetObject().IsActive());
}

TEST_F(SceneTest, LockedPagesTellWhenTheyOpen)
{
    FillTable("systems", "{key: blitz_unlock_level, value: 6}, {key: familly_unlock_level, value: 7}");
    Open();
    const auto words = [](EPageType page, std::string_view cover) -> std::string
    {
        const platform::Object& shown = Lobby().PageOf(page).GetObject();
        return shown.FindBelow(cover)->FindBelow("TXT_Unlock")->Get<platform::Label>()->text;
    };
    EXPECT_EQ(words(EPageType::BLITZ, "IMG_CloseBG"), "Opens at stage 6");
    EXPECT_EQ(words(EPageType::FAMILY, "OBJ_Lock"), "Opens at stage 7");
}

// ---- The stage button

TEST_F(SceneTest, TheStageButtonStartsOnlyWhatThePopupConfirms)
{
    Open();
    // Taps the button, then closes the popup with or without a start among its parameters. Only
    // that parameter tells the two answers apart, so closing alone must start nothing.
    const auto answer = [this](bool starts)
    {
        hand.Tap(*Lobby().PageHome->GetObject().Find("Fragmnet_UI/BTN_Stage/ButtonArea"));
        auto* popup = PopupManager::Instance().GetPopup<PopupGameStart>();
        ASSERT_TRUE(popup);
        if (starts)
            popup->SetParam(PopupGameStart::KEY_START,
                            StageStart{.equippedItems = platform::JsonNode::Parse(R"({"3002": "1"})")});
        popup->CloseNow();
        ASSERT_TRUE(AwaitRest());
    };
    answer(false);
    EXPECT_TRUE(ShowsLobby());
    answer(true);
    EXPECT_EQ(Lobby().CurrSceneType(), EScene::MATCH3_PUZZLE_SCENE);
    EXPECT_EQ(IGData::Item::Count(), 1);
}

TEST_F(SceneTest, NoHeartIsAskedForAStageThatIsNotThere)
{
    Open();
    // An episode up to 999 makes 900 a stage that belongs to the game and 1000 one that does not.
    FillTable("episode",
              R"({id: 1, episode_num: 1, start_stage: 1, end_stage: 999, enable: 1, version: "1.0.0"})");
    for (const int stage : {900, 1000}) // without a board, and past the last episode
    {
        ReachStage(stage);
        PopupManager::Instance().Clear();
        Lobby().PageHome->stageButton().OnStageButton();
        EXPECT_EQ(PopupManager::Instance().displayedPopupCount(), 1);
        EXPECT_FALSE(PopupManager::Instance().Has(typeid(PopupGameStart)));
    }
    // One entry for two rounds: the missing board is reported as an error, the end of the last
    // episode is not.
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("no stage 900")));
}
}
}
