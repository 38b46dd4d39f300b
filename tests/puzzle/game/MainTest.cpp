/*
 * Plays a small stage and checks what the game tells the world around it at its start, at its end,
 * in bonus time, in tutorials and in the autoplay scenes. Most tests call Play, which settles a
 * new game and empties the notes of surroundings, and then End, which creates the record that ends
 * the game and returns the notes made since. The notes are strings and often compared as a whole
 * list, so an additional, missing or reordered call fails. Settings, tables and the network state
 * are prepared before the step that reads them, since much of this state lies in singletons and
 * statics.
 */
#include "GameFixture.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/input/Input.h"
#include "puzzle/autoplay/IGAPController.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/hud/missions/PopupGameMissionInfo.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/UnconfirmedClear.h"
#include "tests/analytics/HeardEvents.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using platform::JsonNode;
using Result = IGData::Result;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::MatchesRegex;
using testing::StartsWith;

class MainTest : public GameFixture
{
protected:
    // The target of 99 is more than the 81 blocks of PLAIN_BOARD, so settling the board doesn't
    // win the stage by chance before a test has begun.
    static inline const std::string TEXT =
        "moves 1\nstars 1000 2000 3000\ncolours 1 2 3 4\ncollect 99 block 1\n" + PLAIN_BOARD;

    void Play(int currentStage = -1) { Play(currentStage, {.stage = currentStage}); }
    // The progress and the kind of game are set before Start. The final Take drops the notes of
    // the start, so that a test sees only what follows.
    void Play(int currentStage, const PlayedGame& played)
    {
        ReachStage(currentStage);
        PlayedGame::Set(played);
        Start(TEXT, 10);
        ASSERT_TRUE(game.Settle());
        surroundings.Take();
    }
    // Stores the result, creates a default Record such as ClearGame, and returns what was noted
    // during the next three frames. Whatever takes longer is missing from the list; tests of
    // slower things run frames themselves or use AwaitNote.
    template <class Record>
    std::vector<std::string> End(const char* result)
    {
        game.Engine().MissionController()->SaveResult(result);
        EngineExtension::CreateEntityData(Record{});
        for (int i = 0; i < 3; ++i)
            game.Frame();
        return surroundings.Take();
    }
    static int Count(const char* key) { return UserConfig::Instance().GetKey<int>(key); }
};

// ---- Start

TEST_F(MainTest, ShowsTheMissionBeforeTheBoardComesAlive)
{
    // Starts without Play, because Play settles the board and throws away the very notes that are
    // checked here.
    game.Start(ReadStageText(TEXT, 1).stage);
    game.Frame();
    EXPECT_THAT(surroundings.Take(), ElementsAre("tutorial 4", "tutorial 5"));
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupGameMissionInfo)));
    EXPECT_FALSE(game.Main().IsActivated());
    EXPECT_TRUE(game.Settle());
    EXPECT_TRUE(game.Main().IsActivated());
}

TEST_F(MainTest, PlaysTheMusicOfItsKind)
{
    // The sounds must be loaded before the game starts, as the test looks up the music by name
    // afterwards.
    SoundManager& sounds = SoundManager::Instance();
    sounds.Initialize(SoundManager::CHANNEL_COUNT);
    sounds.Load();
    Start(TEXT, 10);
    EXPECT_NE(sounds.GetSoundSource("bgm_ingame_normal", ESOUND_TYPE::BGM), nullptr);

    Surroundings::Join("quick:1:0:42");
    Start(TEXT, 10);
    EXPECT_NE(sounds.GetSoundSource("bgm_blitz_ingame", ESOUND_TYPE::BGM), nullptr);
    // The second start must also let go of the first game's music, not merely add its own.
    EXPECT_EQ(sounds.GetSoundSource("bgm_ingame_normal", ESOUND_TYPE::BGM), nullptr);
}

TEST_F(MainTest, ATutorialRunsBeforeTheMissionIsShown)
{
    // While this flag is set, the tutorial counts as running and holds back the mission popup. The
    // board settles all the same, and the popup comes one frame after the flag is cleared.
    surroundings.hasTutorial = true;
    Start(TEXT, 10);
    EXPECT_TRUE(game.Settle()) << "it runs on a living board";
    EXPECT_THAT(surroundings.Take(), ElementsAre("tutorial 4", "tutorial 5"));
    surroundings.hasTutorial = false;
    game.Frame();
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupGameMissionInfo)));
    EXPECT_TRUE(game.Settle());
}

TEST_F(MainTest, TheMissionIsNotShownAfterATutorialWhoseMoveHasWonTheStage)
{
    surroundings.hasTutorial = true;
    Start(TEXT, 10);
    ASSERT_TRUE(game.Settle());
    // The win is set before the tutorial ends. In the other order the popup could open in between,
    // and the test would prove nothing.
    IGData::State::AddState(IGData::State::CLEAR_GAME);
    surroundings.hasTutorial = false;
    // In the test above one frame is enough for the popup to open, so 30 leave ample room for one
    // that comes by mistake.
    Frames(30);
    EXPECT_FALSE(PopupManager::Instance().Has(typeid(PopupGameMissionInfo)));
}

TEST_F(MainTest, TheTutorialChecksAlsoRunAsStepsOfTheirOwn)
{
    const StageData stage;
    game.Main().StartRoutine(IGMain::Co_PreCheckRoyalTutorial(stage));
    game.Main().StartRoutine(IGMain::Co_PreCheckInGameTutorial(stage));
    // No frame has run since the two calls, so both routines must ask about their tutorials within
    // StartRoutine itself. Number 8 comes from the first, 4 and 5 from the second.
    EXPECT_THAT(surroundings.Take(), ElementsAre("tutorial 8", "tutorial 4", "tutorial 5"));
}

TEST_F(MainTest, FeelsSeveralFingersOnceItShows)
{
    platform::Input::SetMultiTouch(false); // The lobby leaves it like this.
    // Show must switch multi-touch on again. Otherwise the second touch below would be lost and
    // one finger counted.
    game.Main().Show();
    platform::Input::Current().Touch(0, {10, 10});
    platform::Input::Current().Touch(1, {50, 50});
    game.Frame();
    EXPECT_EQ(platform::Input::Fingers().size(), 2u);
}

TEST_F(MainTest, IsReadiedWhileTheLobbyStillShows)
{
    IGMain& main = game.Main();
    main.Hide();
    main.ClearController();
    main.SetStageData(ReadStageText(TEXT, 1).stage, 1);
    // The stage is set and readied while the game is hidden, and a frame passes like that. Show
    // and StartGame come after it, and the game must still come alive.
    main.ReadyToStartGame();
    game.Frame();
    main.Show();
    main.StartGame();
    EXPECT_TRUE(game.Settle());
}

TEST_F(MainTest, TakesOverWhatThePlayerBrings)
{
    IGMain& main = game.Main();
    main.SetPassiveItems(JsonNode::Parse(R"({"3003": 1, "3001": 1, "4001": 1})"));
    // An empty call must not wipe what the first one has set, as the count of 2 below shows.
    main.SetPassiveItems({});
    EXPECT_EQ(IGData::Item::Count(), 2);
    // The item 3001 comes first although the JSON names 3003 before it, so the order of the input
    // doesn't decide the order of the items.
    EXPECT_EQ(IGData::Item::Get(0), 3001);
    // The entry "2" has the amount 0 and adds no block, which leaves 5 as the only one.
    main.SetInputSpecialBlocks(JsonNode::Parse(R"({"3001": 2, "5": 1, "2": 0})"));
    EXPECT_EQ(IGData::InputSpecialBlock::ItemCount(), 2);
    EXPECT_EQ(IGData::InputSpecialBlock::BlockCount(), 1);
    EXPECT_EQ(IGData::InputSpecialBlock::Get(0), 5);
}

TEST_F(MainTest, StartsAgainstOthersInOrder)
{
    Surroundings::Join("quick:1:0:offline");
    // Given in seconds and noted in milliseconds: 2.5 becomes "time 2500" in the last note.
    surroundings.talentTime = 2.5f;
    Start(TEXT, 10);
    ASSERT_TRUE(game.Settle());
    EXPECT_THAT(surroundings.Take(),
                ElementsAre("tutorial 8", "loaded", "count down", "state 6", "time 2500"));
    EXPECT_TRUE(game.Main().IsActivated());
}

TEST_F(MainTest, LeavesAGameAgainstOthersWithoutTheNetwork)
{
    // The connection is missing for both games. Only the second one needs it, so the first must
    // settle and come alive as usual.
    surroundings.network->status = platform::NetworkState::NOT_CONNECTED;
    Surroundings::Join("quick:1:0:offline"); // A game against bots on this device.
    Start(TEXT, 10);
    ASSERT_TRUE(game.Settle());
    EXPECT_TRUE(game.Main().IsActivated());

    surroundings.Take();
    Surroundings::Join("quick:1:0:42");
    Start(TEXT, 10);
    // This game never comes alive, so it is given a fixed number of frames instead of being
    // settled.
    for (int i = 0; i < 60; ++i)
        game.Frame();
    EXPECT_THAT(surroundings.Take(),
                ElementsAre("tutorial 8", "leave quick:1:0:42", "disconnect", "forced lobby"));
    EXPECT_FALSE(game.Main().IsActivated());
}

TEST_F(MainTest, PausesWhenNobodyLooks)
{
    // Starts a new game for each case, so a ClickPauseButton left by an earlier case mustn't
    // survive the start. No frame runs after OnFocus, which therefore has to create the record at
    // once.
    const auto pausesAt = [this](int currentStage, bool gained)
    {
        Play(currentStage);
        game.Main().OnFocus(gained);
        return IGEntityManager::HasData<ClickPauseButton>();
    };
    EXPECT_TRUE(pausesAt(3, false));
    EXPECT_FALSE(pausesAt(3, true));
    // Losing the focus pauses stage 3 but not stage 2, which is still one of the early stages.
    EXPECT_FALSE(pausesAt(2, false));
    Play(3);
    // A game that is already won isn't paused, even in a stage where losing the focus would
    // otherwise do so.
    IGData::State::AddState(IGData::State::CLEAR_GAME);
    game.Main().OnFocus(false);
    EXPECT_FALSE(IGEntityManager::HasData<ClickPauseButton>());
}

// ---- Ends

TEST_F(MainTest, ReportsAClearBeforeTheEventsHearOfIt)
{
    SetLocalServerTime({2026, 1, 1});
    // The count of 2 must appear as "RC":"2" in the log and be back at 0 after the clear. So the
    // log has to be written before the reset.
    UserConfig::Instance().SetKey<int>("RETRY_COUNT", 2);
    // Stage 20 is the last of episode 1. The batch therefore reports the cleared stage with
    // episode 1 but moves the player to stage 21 with episode 2.
    FillTable("episode", "{id: 1, start_stage: 1, end_stage: 20, episode_num: 1, enable: 1},"
                         "{id: 2, start_stage: 21, end_stage: 40, episode_num: 2, enable: 1}");
    Play(20);
    EXPECT_THAT(
        End<ClearGame>("clear"),
        ElementsAre(AllOf(StartsWith("log stage/clear/20 "), HasSubstr(R"("RC":"2","FC":"1")")),
                    MatchesRegex(R"(batch \[stage/attr/set stage=20 attr_set=\{"star_cnt":"0","score":"0",)"
                                 R"("episode":"1","current_time":"[0-9]+"\}\] )"
                                 R"(\[stage/info/set stage=21 episode=2 force=True\])"),
                    "stars", "result 0", "lobby"));
    EXPECT_EQ(Count("RETRY_COUNT"), 0);

    Play(3);
    EXPECT_EQ(End<ClearGame>("clear").back(), "lobby") << "the first stages show no result";

    // The league clear counts from the player's own place: stage 5 here becomes stage=6 in the
    // request. The map number 112 goes out as stage_id, while the 35 of the played game appears
    // nowhere in it.
    FillModel("top_league_user_info: {stage: 5}");
    Play(20, {.kind = PlayedGame::EKind::LEAGUE, .stage = 35, .season = 7, .mapNumber = 112});
    EXPECT_THAT(End<ClearGame>("clear"),
                ElementsAre(StartsWith("log stage/topleague/clear/7/112"),
                            R"(batch [topleague/stage/clear stage=6 season=7 )"
                            R"(stage_attr_set={"star_cnt":"0","score":"0","stage_id":112}])",
                            "stage/info", "stars", StartsWith("result"), "lobby"));
}

TEST_F(MainTest, AClearIsReportedUntilTheServerHasItAndNotAgain)
{
    // Lets the server answer as told and returns the notes of one attempt. Find is used unchecked,
    // so a clear must have been kept before each call.
    const auto report = [this](bool succeeds)
    {
        surroundings.serverSucceeds = succeeds;
        UnconfirmedClear::Find()->Report();
        // The second Report comes while the first is still waiting for its answer. It must join
        // that attempt, so only one batch is noted, and its callbacks must end the same way.
        const AwaitedCallbacks answer = UnconfirmedClear::Find()->Report();
        Frames(30);
        EXPECT_EQ(answer.HaveSucceeded(), succeeds);
        return surroundings.Take();
    };
    Play(20);
    IGData::Result::StarCount = 3;
    UnconfirmedClear::Keep();
    EXPECT_THAT(report(false), ElementsAre(StartsWith("batch")));
    IGData::Result::StarCount = 1;
    // Keeping the clear again with 1 star must not lower the 3 stars of the clear that still waits
    // for the server.
    EXPECT_EQ(UnconfirmedClear::Keep().stars, 3) << "his best counts";
    EXPECT_THAT(report(true), ElementsAre(StartsWith("batch"), "stars"));
    // Once the server has accepted it, the kept clear is gone and can't be sent a second time.
    EXPECT_FALSE(UnconfirmedClear::Find());

    UnconfirmedClear::Keep();
    // A single failure keeps the clear, as the case above shows. Here it must last into the third
    // attempt, since report looks it up again, and be dropped after that one.
    for (int time = 0; time < 3; ++time)
        report(false);
    EXPECT_FALSE(UnconfirmedClear::Find()) << "the server refuses it for good";
}

TEST_F(MainTest, GoesBackToTheTitleWhenTheClearCantBeReported)
{
    UserConfig::Instance().SetKey<int>("RETRY_COUNT", 2);
    surroundings.serverSucceeds = false;
    Play(20);
    // The failed batch ends the way through the clear: neither stars nor a result follow, and the
    // title takes the place of the lobby.
    EXPECT_THAT(End<ClearGame>("clear"), ElementsAre(StartsWith("log"), StartsWith("batch"), "title"));
    EXPECT_FALSE(game.Main().IsActivated());
    // The retry count is reset only by a clear that was reported, so it keeps its 2 here.
    EXPECT_EQ(Count("RETRY_COUNT"), 2);
}

TEST_F(MainTest, NothingFollowsAClear)
{
    Play(20);
    // Together with the record that End creates, two clears are waiting at once. A fail that comes
    // later must be ignored, while quitting still writes its log and leaves.
    EngineExtension::CreateEntityData(ClearGame{});
    End<ClearGame>("clear");
    EXPECT_THAT(End<FailGame>("fail"), IsEmpty());
    EXPECT_THAT(End<QuitGame>("quit"), ElementsAre(StartsWith("log stage/quit"), "lobby"));
}

TEST_F(MainTest, TellsOfAFailWhereTheSettingsSaySo)
{
    // One build setting and one value of the table, with the beginnings of the reports expected
    // from them.
    struct Case
    {
        bool isService;
        int stageLog;
        std::vector<std::string> reports;
    };
    const std::string log = "log stage/fail/20";
    const std::string call = "stage/fail stage_id=20 attr_set=";
    // Outside SERVICE the fail is logged even with 0. In SERVICE the value decides: 0 makes the
    // call, 1 writes the log, and 2 does both, the call first.
    for (const Case& given :
         {Case{false, 0, {log}}, Case{true, 0, {call}}, Case{true, 1, {log}}, Case{true, 2, {call, log}}})
    {
        SCOPED_TRACE(given.stageLog);
        QelBuildSettings::Instance().deploy = given.isService ? EDeploy::SERVICE : EDeploy::DEV;
        FillTable("systems", "{key: stage_log_enable, value: " + std::to_string(given.stageLog) + "}");
        Play(20);
        std::vector<std::string> reports = End<FailGame>("fail");
        // The two iterators below step back from the end by 2, which is allowed only if there are
        // at least that many notes.
        ASSERT_GE(reports.size(), 2u);
        const std::vector<std::string> rest(reports.end() - 2, reports.end());
        EXPECT_THAT(rest, ElementsAre("retry?", "lobby"));
        // Takes off the two closing notes, so that only the reports remain to be compared with the
        // given ones.
        reports.resize(reports.size() - 2);
        ASSERT_EQ(reports.size(), given.reports.size());
        for (size_t i = 0; i < reports.size(); ++i)
            EXPECT_THAT(reports[i], StartsWith(given.reports[i]));
    }
    // Each of the four cases failed once, and starting a game again doesn't reset the count.
    EXPECT_EQ(Count("RETRY_COUNT"), 4);

    // Runs with the settings of the last case, SERVICE and 2. The stage in the call is the map
    // number, 112.
    Play(20, {.kind = PlayedGame::EKind::LEAGUE, .season = 7, .mapNumber = 112});
    EXPECT_EQ(End<FailGame>("fail").front(), "topleague/stage/fail stage=112 season=7");
}

TEST_F(MainTest, TellsTheAnalyticsOfFailedAndCancelledStages)
{
    // Must exist before the stages are played, or it would miss their events.
    HeardEvents events;
    FillModel("user_info: {id: 7}");
    Play(20);
    End<FailGame>("fail");
    Play(20);
    End<RetryGame>("retry");
    EXPECT_THAT(events.Names(), ElementsAre("RTAPPEND", "IGPLYFAL", "IGPLYCAN"));
    EXPECT_THAT(events.lines.back(), HasSubstr("playinglv=20"));
}

TEST_F(MainTest, BeginsTheSameStageAgain)
{
    Play(20);
    const auto stage = IGData::StageData();
    // Stands for the player's answer to "retry?". The items in it must reach the new start
    // unchanged, as the last note shows.
    surroundings.retry = StageStart{.equippedItems = JsonNode::Parse(R"({"3001": 1})")};
    EXPECT_THAT(End<RetryGame>("retry"),
                ElementsAre(StartsWith("log stage/quit/20"), "retry?", HasSubstr(R"(start {"3001":1})")));
    // The game holds on to its stage while it is down, so StartGame below can begin again without
    // SetStageData.
    EXPECT_EQ(IGData::StageData(), stage);
    EXPECT_FALSE(game.Main().IsActivated());

    game.Main().StartGame();
    ASSERT_TRUE(game.Settle());
    surroundings.Take();
    // One spent turn makes the difference: the same RetryGame was logged as stage/quit on the
    // untouched board and is now logged as stage/retry.
    EngineExtension::CreateEntityData(CostTurn(-1));
    game.Frame();
    EXPECT_THAT(End<RetryGame>("retry").front(), StartsWith("log stage/retry/20"));
}

// The lobby hides the game, and may clear it, in the middle of the step that goes back there.
TEST_F(MainTest, IsTakenAwayAtOnceWhenItIsLeft)
{
    // Called in the middle of a frame, while the game is still in the step that leaves. End then
    // runs its remaining frames on a cleared game, so the step must not go on to use what was
    // cleared.
    surroundings.onLeave = [this]
    {
        game.Main().Hide();
        game.Main().ClearController();
    };
    const auto playAgain = [this]
    {
        // onLeave has hidden the game, so it must be shown again before the next one is played.
        game.Main().Show();
        Play(20);
    };
    Play(20);
    EXPECT_EQ(End<QuitGame>("quit").back(), "lobby");
    playAgain();
    EXPECT_EQ(End<ClearGame>("clear").back(), "lobby");
    playAgain();
    EXPECT_EQ(End<FailGame>("fail").back(), "lobby");
    playAgain();
    // Set after playAgain, so that only the report of this last clear fails and the way leads to
    // the title.
    surroundings.serverSucceeds = false;
    EXPECT_EQ(End<ClearGame>("clear").back(), "title");

    // The forced way out of a match is tried with the same onLeave, since it too ends in the
    // lobby.
    game.Main().Show();
    Surroundings::Join("quick:1:0:42");
    surroundings.network->status = platform::NetworkState::NOT_CONNECTED;
    Start(TEXT, 10);
    for (int i = 0; i < 60; ++i)
        game.Frame();
    EXPECT_EQ(surroundings.Take().back(), "forced lobby");
    EXPECT_FALSE(game.Main().IsActivated());
}

// ---- Bonus time

TEST_F(MainTest, TurnsThatAreLeftCountForTheStars)
{
    // The 10 turns left by Play must raise the score to the second threshold, 25000, but not to
    // the third, 900000. That gives "result 2".
    FillTable("stage", "{stage_id: 20, moves: 10, score_1: 1, score_2: 25000, score_3: 900000}");
    Play(20);
    EngineExtension::CreateEntityData(RequestMissionClearEffect{});
    EXPECT_TRUE(AwaitNote("result 2"));
}

TEST_F(MainTest, ASkippedBonusTimeBecomesPoints)
{
    Play(20);
    // These cells lie on a diagonal of the board, so no two of the special blocks are neighbours.
    for (const int cell : {12, 24, 36, 48})
        game.Board().Get<BlockObject>(cell)->ChangeTypeTo(EBlockObjectType::SPECIAL, 1, 0);
    Result::RemainTurn = 3;
    const int before = Result::Score;
    // The state is set before the record is created, so it already holds when the record is
    // handled in the next frame.
    IGData::State::AddState(IGData::State::SKIP_BONUS_TIME);
    EngineExtension::CreateEntityData(SkipBonusTime{});
    game.Frame();
    // The four special blocks and the three turns left are paid together within a single frame,
    // with no removals to wait for.
    EXPECT_EQ(Result::Score - before, 9500);
    for (int i = 0; i < 3; ++i)
        game.Frame();
    EXPECT_THAT(surroundings.notes, testing::Contains(StartsWith("batch")));
}

TEST_F(MainTest, NothingGoesOffAfterASkip)
{
    Play(20);
    for (const int cell : {12, 24, 36, 48})
        game.Board().Get<BlockObject>(cell)->ChangeTypeTo(EBlockObjectType::SPECIAL, 1, 0);
    // Bonus time is under way for one frame before the skip, so something may already be planned
    // when the skip comes.
    EngineExtension::CreateEntityData(RequestWaitMovementToBonusTime{});
    game.Frame();
    IGData::State::AddState(IGData::State::SKIP_BONUS_TIME);
    EngineExtension::CreateEntityData(SkipBonusTime{});
    for (int i = 0; i < 60; ++i)
        game.Frame();
    // After 60 frames no removal may be waiting, or a special block would still go off on a board
    // that has been settled up.
    EXPECT_FALSE(IGEntityManager::HasData<RequestSingleRemove>());
}

TEST_F(MainTest, SetsOffWhatIsLeftOneByOne)
{
    Play(20);
    // The first and the last cell of the board, as far apart as possible, so that one block going
    // off doesn't take the other with it.
    for (const int cell : {12, 108})
        game.Board().Get<BlockObject>(cell)->ChangeTypeTo(EBlockObjectType::SPECIAL, 2, 0);
    EngineExtension::CreateEntityData(RequestWaitMovementToBonusTime{});
    // Counts the special blocks on the board at the moment of the call, so the loops below can
    // watch them go.
    const auto count = [this]
    {
        return game.Board()
            .GetTileObjectsListInLayer<BlockObject>(BlockObject::LAYER, [](BlockObject& block)
                                                    { return EBlockObjectType::IsSpecial(block.Type()); })
            .size();
    };
    // Stops at the first change. Had both gone off in the same frame, the count would be 0 and not
    // the 1 expected below. The limit of 600 frames keeps a failure from hanging the test.
    for (int i = 0; i < 600 && count() == 2; ++i)
        game.Frame();
    EXPECT_EQ(count(), 1u);
    for (int i = 0; i < 600 && surroundings.notes.empty(); ++i)
        game.Frame();
    EXPECT_EQ(count(), 0u);
    EXPECT_THAT(surroundings.notes, testing::Contains(StartsWith("batch")));
}

// ---- Tutorials

TEST_F(MainTest, TellsATutorialWhenTheBoardHasRested)
{
    Play();
    int calls = 0;
    // The callback must come once the board has been at rest for ten frames: not within the first
    // nine, and exactly once with the tenth.
    game.Main().ToLuaOnStabledCallback([&] { ++calls; });
    for (int i = 0; i < 9; ++i)
        game.Frame();
    EXPECT_EQ(calls, 0);
    game.Frame();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(game.Main().ToLuaGetTileObject(257, 36), game.Board().Get<BlockObject>(36));
    game.Main().ClearController();
    // Asking for a tile after the game has been cleared must give null, as a tutorial's script may
    // still ask then.
    EXPECT_EQ(game.Main().ToLuaGetTileObject(1, 36), nullptr);
}

// ---- Test scenes

class TestScenesTest : public MainTest
{
protected:
    // The scene is named before autoplay is switched on, and both come before any Play, so every
    // game of these tests runs as a test scene.
    TestScenesTest()
    {
        world->SetActiveScene("IGMTScene");
        IGAPController::it().RunAutoPlay();
        IGAPController::it().SetStageList(List());
    }
    // The controller is a singleton. Without this its play type would carry over into the tests
    // that follow.
    ~TestScenesTest() override { IGAPController::it().SetPlayType(IGAPController::EPlayType::NONE); }

    // Two lines, each with a stage number, a tab and the stored stage. Both hold the same board,
    // so only the number tells stage 7 from stage 8.
    static std::string List()
    {
        const std::string stored = ReadStageText(TEXT, 1).stage->ToStoredText();
        return "7\t" + stored + "\n8\t" + stored + "\n";
    }
};

TEST_F(TestScenesTest, WriteALineForEachGame)
{
    IGAPController::it().Clear();
    Play();
    // The line is the only note: a test scene reports nothing to the server and doesn't go to the
    // lobby.
    EXPECT_THAT(End<ClearGame>("clear"), ElementsAre(HasSubstr("|Clear|10|10|0|")));
    EXPECT_TRUE(game.Main().IsActivated()) << "it stays on the cleared board";
}

TEST_F(TestScenesTest, GoOnWithTheNextStage)
{
    IGAPController::it().SetPlayType(IGAPController::EPlayType::N_STAGE_M);
    Play();
    const std::vector<std::string> notes = End<FailGame>("fail");
    ASSERT_GE(notes.size(), 2u);
    EXPECT_THAT(notes[0], HasSubstr("|Fail|"));
    // The totals after one lost game: 1 try, a failure rate of 100.00%, 0 wins and 1 loss.
    EXPECT_THAT(notes[1], HasSubstr("|종료|시도횟수:1|실패율:100.00%|성공횟수:0|실패횟수:1|"));
    // The list began with 7, so 8 shows that the next line was taken, and the new game must come
    // to rest as well.
    EXPECT_EQ(Result::StageNumber.Get(), 8);
    EXPECT_TRUE(game.Settle());
}
}
}
