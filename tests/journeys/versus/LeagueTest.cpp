// What the player builds up between matches costs him what the server's books say, whatever the line does.
#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"
#include "platform/time/MessageBus.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/components/EServerModelUpdateEventKey.h"
#include "server/statics/Statics.h"
#include "server/statics/service/Systems.h"
#include "standin/server/books/Moment.h"
#include "standin/server/books/Refusal.h"
#include "tests/journeys/versus/MatchJourney.h"
#include "tests/player/Sight.h"
#include "versus/match/BlitzManager.h"

namespace
{
using standin::Fault;
using standin::Player;

// Prepares the server's books and then looks at the arena. ArriveWith sets up a guest before he
// signs in; PlayWithOpenChest and WatchAdUntilChestOpens change the books of one who has already
// arrived, and restart the game so that it reads them anew. Tests compare the books with the
// screen, because a lost or late answer can make the two differ.
class LeagueJourney : public MatchJourney
{
protected:
    void ArriveWith(int64_t coins)
    {
        const auto prepare = [=](Player& books)
        {
            books.SkipTo(PAST_ALL_LOCKS);
            books.coins = coins;
        };
        server.StartPlayersWith(prepare);
        player.SignInAsGuest().ReachHome();
        player.Tap("BlitzButton").WaitFor("BTN_Talent").Wait(1);
    }
    // Until he is back in the arena.
    void PlayWithOpenChest(int matchesBefore = 0)
    {
        StartAfterMatches(1);
        const auto open = [=](Player& books)
        {
            // A moment long past, so the chest's time is up and it can be filled by matches.
            books.leagueChests["silver"].opens = 1;
            books.leagueChests["silver"].matches = matchesBefore;
        };
        server.ChangeBooks(Books().id, open);
        // The label with the prepared count shows that the game has taken up the changed books
        // before he plays.
        player.Restart().Tap("BlitzButton").WaitFor(std::to_string(matchesBefore) + " / 3");
        player.Tap("BTN_QuickMatch");
        PlayOn(0.5);
        player.WaitFor("Play again").Tap("BTN_Close");
    }
    // As one does while nothing seems to happen.
    void TapAgainAndAgain(std::string_view button, double seconds)
    {
        // Measured once and then tapped by position, also when the button has gone or another one
        // has taken its place. With 0.4 seconds and a pause of 0.3 that makes two taps or so.
        const platform::Vec2 place = player::Sight::AreaOf(*player::Sight::Find(button).front()).Center();
        for (const double end = phone.Now() + seconds; phone.Now() < end;)
            player.TapAt(place).Wait(0.3);
    }
    // The ad is to skip the time of that chest.
    void WatchAdUntilChestOpens(int matches)
    {
        const auto prepare = [=](Player& books)
        {
            // An age is entered together with the time it was told, so that no question about it
            // comes between him and the ad.
            books.profile.age = 30;
            books.profile.ageTold = books.created;
            books.leagueChests["silver"].matches = matches;
        };
        server.ChangeBooks(Books().id, prepare);
        player.Restart().Tap("BlitzButton");
        // The ad is begun with 5 seconds left and runs for 10, so the chest opens behind it.
        player.WaitUntil("the chest's last seconds", [&] { return player.Sees("00:05"); }, 200);
        player.Tap("BTN_TimeSkip").Tap("PopupRoyalBoxUnlock/BTN_AD").Wait(10).Tap("BTN_AdDone");
        player.WaitForPopup("");
    }
    int Levels() const
    {
        int sum = 0;
        for (const auto& [type, level] : Books().talents)
            sum += level;
        return sum;
    }
};

// Runs twice, once leaving the offer with the back key and once accepting it. The stored key is
// reset before each start, or the second round would get no offer.
TEST_F(LeagueJourney, OnlyTheButtonOfTheOfferLeadsToTheTalents)
{
    ArriveWith(0);
    for (const bool accepts : {false, true})
    {
        game::UserConfig::Instance().SetKey<bool>("SHOW_SKILL_UNLOCK_OPEN", false);
        phone.Quit();
        phone.Start();
        player.AwaitGreeting("PopupSimple");
        accepts ? player.Tap("Take a look") : player.PressBack();
        player.Wait(3);
        EXPECT_EQ(player.Sees("PopupRoyalTalent"), accepts);
    }
}

TEST_F(LeagueJourney, ATalentYetToBeLearntTellsWhatItsFirstLevelBrings)
{
    ArriveWith(0);
    player.Tap("BTN_Talent").WaitForPopup("PopupRoyalTalent").Tap("Head Start");
    player.WaitFor("+0.2s on your clock at the start");
}

// The buttons that buy some lie where the one that leads there was.
TEST_F(LeagueJourney, WhoTapsTwiceOnTheTalentsBuysNone)
{
    // He has coins enough, so that taps which reach a buying button would show in the levels.
    ArriveWith(1000);
    TapAgainAndAgain("BTN_Talent", 0.4);
    player.WaitForPopup("PopupRoyalTalent");
    EXPECT_TRUE(player.CanTap("Head Start"));
    // Now the popup is open and the same spot lies on its buttons. Right after opening they must
    // not take these taps.
    TapAgainAndAgain("BTN_Talent", 0.8);
    player.Wait(5);
    EXPECT_EQ(Levels(), 0);
    // Buying on purpose has to work afterwards, which also shows that the zero before wasn't for
    // lack of coins.
    player.Tap("BTN_GetTenTalents").Wait(6);
    EXPECT_GT(Levels(), 1);
}

TEST_F(LeagueJourney, NoButtonPromisesMoreTalentsThanStagesEarn)
{
    // Ten levels each of three talents and one of a fourth make 31, at a place past the last
    // stage. The 1000 coins rule out that the button is missing because he can't pay.
    const auto learnAll = [](Player& books)
    {
        books.SkipTo(player::Player::LAST_STAGE + 1);
        books.coins = 1000;
        books.talents = {{"1", 10}, {"2", 10}, {"3", 10}, {"4", 1}};
    };
    server.StartPlayersWith(learnAll);
    player.SignInAsGuest().ReachHome().Tap("BlitzButton").Tap("BTN_Talent").WaitForPopup("PopupRoyalTalent");
    player.WaitFor("That's all for now!").Wait(1);
    EXPECT_FALSE(player.CanTap("BTN_GetTalent"));
}

// One talent costs 10 of his 20 coins. The server books it but the answer is lost, so the game
// asks again within the 30 seconds; paid twice, it would leave him with 0.
TEST_F(LeagueJourney, ATalentIsPaidOnceThoughItsAnswerIsLost)
{
    ArriveWith(20);
    player.Tap("BTN_Talent").WaitForPopup("PopupRoyalTalent").Wait(1);
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "atalent/inc"});
    player.Tap("BTN_GetTalent").Wait(30);
    EXPECT_EQ(Levels(), 1);
    EXPECT_EQ(Books().coins, 10);
    EXPECT_EQ(player.Reads("PopupRoyalTalent/TXT_Level"), "1/16");
}

// After the refusal all nine labels must read 0, which a level shown too early and not taken back
// would break. The second tap goes through and leaves 10 of the 20 coins.
TEST_F(LeagueJourney, ARefusedTalentLeavesNoTrace)
{
    ArriveWith(20);
    player.Tap("BTN_Talent").WaitForPopup("PopupRoyalTalent").Wait(1);
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "atalent/inc", .code = 987});
    player.Tap("BTN_GetTalent").Wait(6);
    EXPECT_EQ(Levels(), 0);
    const auto levels = player::Sight::Find("PopupRoyalTalentItem/TXT_Level");
    EXPECT_EQ(levels.size(), 9);
    for (const platform::Object* level : levels)
        EXPECT_EQ(std::string(level->Get<platform::Label>()->text), "0");
    player.Tap("BTN_GetTalent").Wait(6);
    EXPECT_EQ(Levels(), 1);
    EXPECT_EQ(Books().coins, 10);
}

TEST_F(LeagueJourney, HisBoostIsHeardOnlyWhereItsCardIs)
{
    // Asks whether the sound has a source, and not whether it is audible, so it also notices one
    // that has just been set up.
    const auto isHeard = []
    { return game::SoundManager::Instance().GetSoundSource("sfx_royal_boost_u", "sfx") != nullptr; };
    StartAfterMatches(TEST_ROOMS);
    server.ChangeBooks(Books().id, [](Player& books) { books.flags["boost"] = "11"; });
    phone.Quit();
    phone.Start();
    player.WaitFor("BTN_Stage");
    // Looks after each single frame for 5 seconds, as the fanfare might sound for a moment while
    // the home page comes up.
    for (const double end = phone.Now() + 5; phone.Now() < end; phone.Frames(1))
        ASSERT_FALSE(isHeard());
    player.ReachHome().Tap("BlitzButton").WaitUntil("the fanfare", isHeard);
}

TEST_F(LeagueJourney, APriceThatWasRaisedMeanwhileIsReadBeforeItIsPaid)
{
    constexpr const char* NOTICE = "Our prices may have changed.\nPlease have another look.";
    // Changes the price in the game's own tables and leaves the server's as it is. The message
    // makes pages that are open show the new price.
    const auto makeCheaper = [](const char* key, const char* price)
    {
        const auto row = std::make_shared<game::ServerStatics::Systems>(price);
        row->key = key;
        game::Statics::Instance().systems.Put(row);
        platform::MessageBus::Send(game::EServerModelUpdateEventKey::statics);
    };
    StartAfterMatches(1);
    const int64_t coins = Books().coins;
    makeCheaper("royal_boost_cost", "1:0:3");
    // The refusal tells the game that its prices are old. It has to fetch them again, and the
    // button goes from 3 back to 10 before he pays anything.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "royal/boost", .code = standin::Refusal::OLD_PRICES});
    EXPECT_EQ(player.Reads("BTN_BoostDraw/TXT_Coin"), "3");
    player.Tap("BTN_BoostDraw").WaitFor(NOTICE);
    EXPECT_EQ(player.Reads("BTN_BoostDraw/TXT_Coin"), "10");

    makeCheaper("talent_cost", "3");
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "atalent/inc", .code = standin::Refusal::OLD_PRICES});
    player.Tap("BTN_Talent").WaitForPopup("PopupRoyalTalent").Wait(2);
    EXPECT_EQ(player.Reads("BTN_GetTalent_Small/TXT_GetTalentCost1"), "3");
    player.Tap("BTN_GetTalent_Small").WaitFor(NOTICE);
    EXPECT_EQ(player.Reads("BTN_GetTalent_Small/TXT_GetTalentCost1"), "10");
    // Two attempts at two buttons, and neither may have cost him a coin.
    EXPECT_EQ(Books().coins, coins);
}

// A boost costs 10: the first burst of taps takes him from 100 to 90, the second to 80. That
// second one lasts 2.1 seconds while the answer takes 1.5, so he is still tapping when the boost
// arrives.
TEST_F(LeagueJourney, WhoTapsUntilHisBoostComesPaysForOne)
{
    constexpr double SLOW = 1.5;
    StartAfterMatches(1);
    player.Wait(1);
    TapAgainAndAgain("BTN_BoostDraw", 0.6);
    EXPECT_EQ(Books().coins, 90);
    player.Wait(2);
    server.Spoil({.kind = Fault::LATE, .call = "royal/boost", .seconds = SLOW});
    TapAgainAndAgain("BTN_BoostDraw", SLOW + 0.6);
    EXPECT_EQ(Books().coins, 80);
}

// Three refusals with three outcomes. Code 987 brings the general notice; 200 brings a reason of
// its own, which half a second later must not have been replaced by the general one; 100 brings a
// popup that he closes. None of them costs any of his 100 coins.
TEST_F(LeagueJourney, WhoDrawsNoBoostReadsSoUnlessHeReadsWhy)
{
    StartAfterMatches(1);
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "royal/boost", .code = 987});
    player.Tap("BTN_BoostDraw").WaitFor("The draw has failed.\nPlease try again!").Wait(4);
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "royal/boost", .code = 200});
    player.Tap("BTN_BoostDraw").WaitFor("Not enough coins.").Wait(0.5);
    EXPECT_TRUE(player.Sees("Not enough coins."));
    player.WaitForPopup("");
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "royal/boost", .code = 100});
    player.Tap("BTN_BoostDraw").Tap("PopupSimple/ButtonCenter").Wait(1);
    EXPECT_EQ(player::Sight::TopPopup(), "");
    EXPECT_EQ(Books().coins, 100);
}

TEST_F(LeagueJourney, ABoostOutlivesARestartAndHelpsInOneMatch)
{
    StartAfterMatches(1);
    player.Tap("BTN_BoostDraw").WaitFor("TXT_BoostTitle");
    EXPECT_EQ(Books().coins, 90);
    player.Restart().Tap("BlitzButton").WaitFor("TXT_BoostTitle");
    // Kept to compare with the waiting room, since the test doesn't fix which grade he draws.
    const std::string grade = player.Reads("TXT_BoostGrade");
    player.Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady");
    EXPECT_EQ(player.Reads("PopupBlitzReady/TXT_BoostGrade"), grade);
    PlayOn(0.5);
    player.WaitFor("Play again").Tap("BTN_Close").WaitFor("TXT_BoostDesc2");
    // The match has used the boost up, so the books no longer hold it and the page offers a draw
    // again.
    EXPECT_FALSE(Books().flags.contains("boost"));
}

// The call that uses the boost gets no answer. The match has to go on without asking him to try
// again, while the books still hold the boost.
TEST_F(LeagueJourney, ABoostThatTheServerCannotTakeBackYetCoversNoMatchAndHelpsInNoOther)
{
    StartAfterMatches(TEST_ROOMS);
    player.Tap("BTN_BoostDraw").WaitFor("TXT_BoostTitle");
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "royal/boost/use", .times = Fault::ALWAYS});
    EnterMatch();
    player.Wait(2);
    EXPECT_FALSE(player.Sees("Try again"));
    EXPECT_TRUE(Books().flags.contains("boost"));

    phone.Quit();
    // The server answers again only while the game is closed, so it is the next start that has to
    // settle the boost.
    server.EndFaults();
    phone.Start();
    player.ReachHome().Tap("BlitzButton").WaitFor("TXT_BoostDesc2");
    EXPECT_FALSE(Books().flags.contains("boost"));
}

TEST_F(LeagueJourney, ABoostOutlivesAMatchThatNeverBeginsForHim)
{
    StartAfterMatches(TEST_ROOMS);
    player.Tap("BTN_BoostDraw")
        .WaitFor("TXT_BoostTitle")
        .Tap("BTN_QuickMatch")
        .WaitForPopup("PopupBlitzReady");
    // The countdown is the last state before the match. Losing the line here means that it never
    // begins for him, and the boost must still be there, on the page and after a restart.
    const auto isEveryoneThere = []
    { return game::BlitzManager::Instance().GameState() == game::EGameState::COUNTDOWN; };
    player.WaitUntil("the others", isEveryoneThere, 60);
    phone.SetOnline(false);
    player.WaitFor("BTN_QuickMatch").WaitFor("TXT_BoostTitle");
    phone.SetOnline(true);
    player.Restart().Tap("BlitzButton").WaitFor("TXT_BoostTitle");
}

TEST_F(LeagueJourney, AChestThatOpensLaterThanReckonedIsAskedForEveryFewSeconds)
{
    ArriveWith(0);
    // The books put the opening far into the future, while the game keeps reckoning with the time
    // it was told on arrival.
    server.ChangeBooks(Books().id, [](Player& books) { books.leagueChests["silver"].opens *= 2; });
    player.Wait(180);
    // Visits are kept only from here on, when the 3 minutes that the game reckons with are over.
    server.KeepVisits();
    player.Wait(60);
    const auto asks = [](const standin::Visit& visit)
    { return std::ranges::count(visit.calls, "royal/chest", &standin::Visit::Call::name) > 0; };
    // Between 8 and 13 questions in 60 seconds means one every 4.6 to 7.5 seconds: neither giving
    // up nor flooding the server.
    EXPECT_THAT(std::ranges::count_if(server.Visits(), asks),
                testing::AllOf(testing::Ge(8), testing::Le(13)));
}

// Its start is told in whole seconds.
TEST_F(LeagueJourney, AChestOpensWhenItsTimeIsUpThoughItBeganLateInItsSecond)
{
    using standin::Moment;
    ArriveWith(0);
    const auto beginLate = [](Player& books)
    {
        Player::LeagueChest& chest = books.leagueChests["silver"];
        // Moves the start to the last instant of its second. If a second had 1000 units, 5300
        // would become 5300 + 999 - 300 = 5999, and a start cut to whole seconds would be off by
        // 999.
        chest.started += Moment::SECOND - 1 - chest.started % Moment::SECOND;
        chest.opens = chest.started + 3 * Moment::MINUTE;
    };
    server.ChangeBooks(Books().id, beginLate);
    // The chest takes 180 seconds, which leaves 5 for the game to notice that it has opened.
    player.Wait(185);
    EXPECT_TRUE(player.Sees("0 / 3"));
}

// The chest already has its 3 matches, so it can be emptied after the ad. The next one must then
// offer its skip again, although the ad for the first has come too late to be of use.
TEST_F(LeagueJourney, WhoseChestOpensBehindTheAdCanStillSkipTheNextOne)
{
    ArriveWith(100);
    WatchAdUntilChestOpens(3);
    player.Tap("BTN_ChestReward").Wait(5).FindWayHome();
    player.Tap("BlitzButton").Tap("BTN_TimeSkip").WaitForPopup("PopupRoyalBoxUnlock");
}

TEST_F(LeagueJourney, WhoseChestOpensBehindTheAdCanStillSkipThatOfTheNextDay)
{
    clock->SetDate("2026-01-01 14:50"); // Ten minutes before the server's midnight.
    ArriveWith(100);
    WatchAdUntilChestOpens(0);
    // The 600 seconds away are the ten minutes to midnight, so he comes back on the new day. Here
    // the first chest is still empty, and it is the date that brings the next one.
    player.LeaveFor(600).WaitFor("BTN_TimeSkip").Tap("BTN_TimeSkip").WaitForPopup("PopupRoyalBoxUnlock");
}

TEST_F(LeagueJourney, ANewDayBringsItsChestsAtOnce)
{
    clock->SetDate("2026-01-01 14:58"); // Shortly before the server's midnight.
    ArriveWith(0);
    // The clock starts two minutes before midnight and his arrival uses up some of them, so 120
    // seconds are enough.
    player.WaitUntil("midnight", [&] { return player.Sees("00:00:01"); }, 120);
    player.Wait(4);
    // The countdown must have a real time again 4 seconds into the new day.
    EXPECT_FALSE(player.Sees("99:99:99"));
}

TEST_F(LeagueJourney, ChestsAndTalentsThatComeLateShowWhileHeLooksAtThePage)
{
    clock->SetDate("2026-01-01 12:00"); // While events are on, his arrival takes longer.
    phone.ExpectFailedRequests();
    // The first four requests for the chests and the first two for the talents stay unanswered, so
    // he reaches the page before either has come. Both must then appear without his leaving it.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "royal/chest", .times = 4});
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "atalent", .times = 2});
    ArriveWith(0);
    EXPECT_FALSE(player.Sees("BTN_TimeSkip") || player.Sees("BTN_Talent/Ani_TalentAlarm"));
    player.WaitFor("BTN_TimeSkip").WaitFor("BTN_Talent/Ani_TalentAlarm");
}

// The new grade has to wait: 8 seconds on the home page bring no popup, the return to the arena
// does, and a further visit doesn't repeat it.
TEST_F(LeagueJourney, ANewGradeIsCelebratedWhenHeLooksAtThePage)
{
    StartAfterMatches(0, 0);
    player.Tap("BTN_QuickMatch");
    PlayOn(0.5);
    player.WaitFor("Play again").Tap("BTN_Close").WaitFor("BTN_QuickMatch").Tap("HomeButton").Wait(8);
    EXPECT_FALSE(SeesGradeUp());
    player.ReachHome().Tap("BlitzButton").WaitForPopup("PopupRoyalGradeUp").Tap("BTN_OK").WaitForPopup("");
    EXPECT_EQ(player.Reads("RoyalContainer/TXT_Grade"), LeagueScore());
    player.Tap("HomeButton").Wait(2).Tap("BlitzButton").Wait(5);
    EXPECT_FALSE(SeesGradeUp());
}

// Crowns aren't numbered on from wings.
TEST_F(LeagueJourney, ThePointsForTheFirstCrownFlyWithABadge)
{
    constexpr int BELOW_CROWNS = 4599;
    const auto badges = [] { return player::Sight::Find("UI_Badge/image"); };
    StartAfterMatches(0, BELOW_CROWNS);
    player.Tap("BTN_QuickMatch");
    PlayOn(0.5);
    player.Tap("PopupBlitzRank/BTN_Close").WaitUntil("the points", [&] { return !badges().empty(); });
    // The badge's object exists whether or not a picture was found for it, so the sprite itself is
    // tested.
    EXPECT_TRUE(*badges().at(0)->Get<platform::Picture>()->sprite);
    player.WaitForPopup("PopupRoyalGradeUp");
}

TEST_F(LeagueJourney, ANewGradeIsCelebratedThoughItsNewsIsLate)
{
    StartAfterMatches(0, 0);
    player.Tap("BTN_QuickMatch");
    // The score comes 20 seconds late, when he has closed the ranking and is back on the page. The
    // popup has to come there, without another visit.
    server.Spoil({.kind = Fault::LATE, .call = "royalranking/score", .seconds = 20});
    PlayOn(0.5);
    player.Tap("PopupBlitzRank/BTN_Close").WaitFor("BTN_QuickMatch").WaitForPopup("PopupRoyalGradeUp");
}

TEST_F(LeagueJourney, AGradeThatNobodyKnewIsNoNewOne)
{
    // Set before he arrives, so the game has no earlier grade to compare with. The grade after the
    // match must be shown but not celebrated.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "royalranking", .times = Fault::ALWAYS, .code = 987});
    StartAfterMatches(0);
    player.Tap("BTN_QuickMatch");
    PlayOn(0.5);
    player.WaitFor("Play again").Tap("BTN_Close").WaitFor("BTN_QuickMatch").Wait(8);
    EXPECT_FALSE(SeesGradeUp());
    EXPECT_EQ(player.Reads("RoyalContainer/TXT_Grade"), LeagueScore());
}

TEST_F(LeagueJourney, PracticeChangesNeitherScoreNorChests)
{
    StartAfterMatches(TEST_ROOMS);
    const auto fillAlmost = [](Player& books)
    {
        books.leagueChests["silver"].opens = 1;
        // One match short of full, so if practice counted, the reward button would appear.
        books.leagueChests["silver"].matches = 2;
    };
    server.ChangeBooks(Books().id, fillAlmost);
    player.Restart().Tap("BlitzButton").WaitFor("2 / 3");
    player.Tap("BTN_OfflineMode").WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
    player.PressBack().WaitForPopup("PopupStageQuit").Tap("BTN_Leave").WaitFor("BTN_QuickMatch");
    // Looks every 0.1 seconds for 8 seconds, because a wrong score or a full chest might show only
    // briefly after his return.
    for (int look = 0; look < 80; ++look)
    {
        const platform::Object& score = *player::Sight::Find("RoyalContainer/TXT_Grade").at(0);
        ASSERT_EQ(std::string(score.Get<platform::Label>()->text), LeagueScore());
        ASSERT_FALSE(player.Sees("BTN_ChestReward"));
        player.Wait(0.1);
    }
}

// The count has to rise from 0 to 1 both on the page and in the books.
TEST_F(LeagueJourney, AMatchFillsTheOpenChest)
{
    PlayWithOpenChest();
    player.WaitFor("1 / 3");
    EXPECT_EQ(Books().leagueChests["silver"].matches, 1);
}

TEST_F(LeagueJourney, AChestThatIsStillToFillDoesntLookFull)
{
    PlayWithOpenChest(1);
    player.Tap("HomeButton").Wait(5).Tap("BlitzButton");
    // The match takes the chest from 1 to 2 of 3. For 15 seconds after his return the reward
    // button may not even flash up, and at the end the label must say so.
    for (int look = 0; look < 150; ++look)
    {
        ASSERT_FALSE(player.Sees("BTN_ChestReward")) << look;
        player.Wait(0.1);
    }
    EXPECT_TRUE(player.Sees("2 / 3"));
}

// He leaves the page at once, while the chest would still be filling on it, and must find the new
// count when he comes back.
TEST_F(LeagueJourney, NothingIsAmissWhenHeLeavesTheArenaBeforeItsChestsAreFilled)
{
    PlayWithOpenChest();
    player.Tap("HomeButton").Wait(10).Tap("BlitzButton").WaitFor("1 / 3");
}
}
