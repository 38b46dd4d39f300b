#include "server/records/player/EUserFlag.h"
#include "tests/player/Journey.h"
#include "tests/player/Sight.h"

namespace
{
using standin::Fault;

class StoryJourney : public Journey
{
protected:
    // Who has followed the story only up to that stage.
    void StartAt(int stage, int seenUpTo, const std::string& lessons = {})
    {
        // The books are filled by a callback, so it has to be handed over before the guest signs
        // in. It copies the arguments and so doesn't depend on this call still running.
        server.StartPlayersWith(
            [=](standin::Player& books)
            {
                books.SkipTo(stage);
                books.flags[SEEN] = std::to_string(seenUpTo);
                books.storyGiftsUpTo = seenUpTo;
                // The lessons are simply appended, so they have to begin with a comma: ",210"
                // gives "...,10,210".
                books.flags["TUTORIAL_CLEAR"] = "1,2,4,6,8,9,10" + lessons;
            });
        player.SignInAsGuest();
    }

    // Polls until a scene's next button shows, and clears at most one obstacle per poll: the
    // download, the question for his age, or something that can be skipped.
    void AwaitScene()
    {
        const auto isThere = [this]
        {
            // The skip button is tapped only while no next button shows, or else the awaited scene
            // would itself be skipped.
            if (player.CanTap("_btnStartDownload"))
                player.Tap("_btnStartDownload");
            else if (player.CanTap("IV_INP_Age"))
                player.Type("IV_INP_Age", "30").Tap("IV_BTN_Ok");
            else if (player.CanTap("BTN_Skip") && !player.Sees("BTN_Next"))
                player.Tap("BTN_Skip");
            return player.Sees("BTN_Next/Art");
        };
        player.WaitUntil("a scene", isThere, 300);
    }

    // He reads on until the friends ask for his name.
    void AwaitQuestion()
    {
        AwaitScene();
        while (player::Sight::TopPopup() != "PopupUserProfile")
            player.Tap("BTN_Next").Wait(0.4);
    }

    std::string Seen() const { return Books().flags[SEEN]; }

    static inline const std::string SEEN{game::EUserFlag::USER_SHOW_CUTSCENE_STAGE};
};

TEST_F(StoryJourney, TheFriendsMeetTheirPlayerOnce)
{
    StartAt(3, 0);
    AwaitScene();
    player.PressBack().Wait(0.5);
    EXPECT_TRUE(player.Sees("BTN_Next/Art"));
    EXPECT_FALSE(player.Sees("PageCutscene/Area/BTN_Skip"));

    // Taken once, while the next button is there, and then tapped by position, so that later taps
    // land on whatever has taken its place. None of them may save a name for him.
    const platform::Vec2 mark = player::Sight::AreaOf(*player::Sight::Find("BTN_Next/Art").at(0)).Center();
    while (player::Sight::TopPopup() != "PopupUserProfile")
        player.TapAt(mark).Wait(0.4);
    for (int tap = 0; tap < 10; ++tap) // The button that saves has come just there.
        player.TapAt(mark).Wait(0.4);
    const std::string widest(12, 'W');
    player.Type("_inputFieldName", widest).Tap("BTN_Save").WaitFor("BTN_Next/Art").Wait(1);
    const auto answer = player::Sight::Find(widest + "!\nIt's in my notebook. Lead the way!");
    ASSERT_EQ(answer.size(), 1);
    EXPECT_GE(player::Sight::AreaOf(*answer.at(0)).x, 0) << "its bubble leaves the screen";

    // The call that stores the flag is refused, so the books still say 0 while the feed goes on.
    // After the restart the flag is 3, and the coins may not exceed 150.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "userflag/update", .code = 100});
    player.Tap("BTN_Next").Wait(0.5).Tap("BTN_Next").Tap("ButtonCenter");
    EXPECT_EQ(Seen(), "0"); // the feed stays open, and tells it again some other time
    player.WaitForPopup("PopupSnsEpisode").ReachHome();

    player.Restart();
    EXPECT_EQ(Seen(), "3");
    EXPECT_EQ(Books().profile.nickname, widest);
    EXPECT_EQ(Books().coins, 150); // with their gift
    EXPECT_EQ(player.Reads("TXT_Cash"), "150");
}

TEST_F(StoryJourney, TheirAnswerToAWideNameStaysOnTheScreenInKoreanToo)
{
    phone.settings.language = "Korean";
    StartAt(3, 0);
    AwaitQuestion();
    const std::string widest(12, 'W');
    player.Type("_inputFieldName", widest).Tap("BTN_Save").WaitFor("BTN_Next/Art").Wait(1);
    const auto answer = player::Sight::Find(widest + "!\n수첩에 적었어요. 길잡이를 부탁해요!");
    ASSERT_EQ(answer.size(), 1);
    // Measures the parent of the text, so what surrounds the words must stay on the screen too.
    EXPECT_GE(player::Sight::AreaOf(*answer.at(0)->Parent()).x, 0) << "its bubble leaves the screen";
}

// Two presses of the back key get him past the question. He ends with the same 150 coins as one
// who answers, and with a nickname that he didn't type.
TEST_F(StoryJourney, WhoWouldRatherNotTellHisNameGetsTheFriendsGiftToo)
{
    StartAt(3, 0);
    AwaitQuestion();
    player.PressBack().PressBack().WaitFor("BTN_Next/Art");
    EXPECT_EQ(Books().coins, 150);
    EXPECT_FALSE(Books().profile.nickname.empty());
}

// He stands at stage 5 but has seen nothing. The scene that comes is that of stage 3, so the flag
// ends at 3 and not at 5.
TEST_F(StoryJourney, WhoPlaysOnBeforeTheFriendsHaveComeMeetsThemLater)
{
    StartAt(5, 0);
    AwaitQuestion();
    player.PressBack().PressBack().WaitFor("BTN_Next/Art");
    EXPECT_EQ(Books().coins, 150); // with their gift
    player.ReachHome();
    EXPECT_EQ(Seen(), "3");
}

TEST_F(StoryJourney, WhoLosesTheNetworkAsHeTellsHisNameReadsThatAndTriesAgain)
{
    StartAt(3, 0);
    AwaitQuestion();
    phone.ExpectFailedRequests();
    phone.SetOnline(false);
    player.Type("_inputFieldName", "BoPeep").Tap("BTN_Save").WaitFor("Try again");
    phone.SetOnline(true);
    // The answer takes 5 seconds and the look comes 2 seconds after the tap, so the request is
    // still under way and saving again must be impossible.
    server.Spoil({.kind = Fault::LATE, .call = "murlefeed/init", .seconds = 5});
    player.Tap("Try again").Wait(2);
    EXPECT_FALSE(player.CanTap("BTN_Save"));
    player.WaitFor("BTN_Next/Art");
    EXPECT_EQ(Books().profile.nickname, "BoPeep");
}

// Giving up has to leave the flag at 0, or the friends wouldn't ask again. The second visit, with
// the faults ended, brings the gift once.
TEST_F(StoryJourney, FriendsWhoDidNotHearHisNameAskAgainAtHisNextVisit)
{
    StartAt(3, 0);
    AwaitQuestion();
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "murlefeed/init", .times = Fault::ALWAYS});
    player.Type("_inputFieldName", "BoPeep").Tap("BTN_Save").WaitFor("Try again").Wait(1).PressBack();
    player.WaitFor("BTN_Next/Art").FindWayHome();
    EXPECT_EQ(Seen(), "0");

    server.EndFaults();
    phone.Quit();
    phone.Start();
    AwaitQuestion();
    player.Type("_inputFieldName", "BoPeep").Tap("BTN_Save").WaitFor("BTN_Next/Art");
    EXPECT_EQ(Books().profile.nickname, "BoPeep");
    EXPECT_EQ(Books().coins, 150); // with their gift
}

TEST_F(StoryJourney, WhoLeavesForHoursInsteadOfTellingHisNameMeetsTheFriendsAgain)
{
    StartAt(3, 0);
    AwaitQuestion();
    player.LetHoursPass(6);
    AwaitQuestion();
}

TEST_F(StoryJourney, ANewEpisodeBeginsWithItsScene)
{
    StartAt(12, 12);
    player.ReachHome().ClearStage(); // and skips it
    EXPECT_EQ(Seen(), "13");
}

// The same step as above, now from 24 to 25, with a practice match in between that he leaves
// halfway.
TEST_F(StoryJourney, ANewEpisodeBeginsWithItsSceneAlsoAfterAMatch)
{
    StartAt(24, 24, ",210,211,212,213");
    player.ReachHome().Tap("BlitzButton").Tap("BTN_OfflineMode");
    player.WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
    player.PressBack().WaitForPopup("PopupStageQuit").Tap("BTN_Leave").WaitFor("BTN_QuickMatch").Wait(3);
    player.Tap("HomeButton").ReachHome().ClearStage();
    EXPECT_EQ(Seen(), "25");
}

// New episodes begin at 13 and 25 in the tests above, so stage 26 lies in the third. The scene he
// missed after 12 belongs to the second.
TEST_F(StoryJourney, ASceneThatHeCatchesUpOnComesOutOfItsOwnEpisode)
{
    StartAt(26, 12);
    AwaitScene();
    EXPECT_TRUE(player.Sees("Episode 2"));
    EXPECT_FALSE(player.Sees("Episode 3"));
}

// A scene that is still open doesn't count as told: the flag says 12 until the restart has brought
// it again.
TEST_F(StoryJourney, ASceneThatBrokeOffPlaysAtTheNextVisit)
{
    StartAt(13, 12);
    AwaitScene();
    EXPECT_EQ(Seen(), "12");
    player.Restart();
    EXPECT_EQ(Seen(), "13");
}

TEST_F(StoryJourney, AReaderOfTheFeedKeepsHisPlaceWhenCommentsUnfold)
{
    const std::string list = "PopupSnsEpisode/_scroll";
    const auto heightOf = [](const std::string& words)
    { return player::Sight::AreaOf(*player::Sight::Find(words).at(0)).Center().y; };
    // The button changes its words but must keep its place, so its height is compared under both
    // texts. Needs a post whose comments are folded.
    const auto unfold = [&]
    {
        const float height = heightOf("Show all comments");
        player.Tap("Show all comments").Wait(0.2);
        EXPECT_NEAR(heightOf("Hide comments"), height, 1);
    };
    StartAt(60, 60);
    player.ReachHome().Tap("BTN_SNS").WaitForPopup("PopupSnsEpisode").Scroll(list, {0, -700}).Wait(1);
    unfold();
    player.Scroll(list, {0, 700}).Scroll(list, {0, 300}).Wait(1);
    unfold(); // and folds the one above
}

TEST_F(StoryJourney, ATapOnAnOpenCommentSaysNothingOfLockedOnes)
{
    StartAt(8, 8);
    player.ReachHome().Tap("BTN_SNS").WaitForPopup("PopupSnsEpisode");
    player.Tap("Show all comments").Wait(0.5).Tap("BTN_Comment").Wait(0.5);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupSnsEpisode");
}

TEST_F(StoryJourney, TheBackKeyPutsAwayAnEnlargedPictureAndThenTheFeed)
{
    StartAt(60, 60);
    player.ReachHome()
        .Tap("BTN_SNS")
        .WaitForPopup("PopupSnsEpisode")
        .Scroll("PopupSnsEpisode/_scroll", {0, -900});
    player.Wait(1).Tap("BTN_Full").WaitFor("BTN_FullView").PressBack().Wait(1);
    EXPECT_FALSE(player.Sees("BTN_FullView"));
    EXPECT_EQ(player::Sight::TopPopup(), "PopupSnsEpisode");
    player.PressBack().WaitForPopup("");
}

TEST_F(StoryJourney, TheHomePageIsThereUntilTheFeedHidesIt)
{
    player.StartAsGuestAt(8);
    int emptyFrames = 0;
    // Runs each frame and then looks at the screen. A frame is empty when neither the home page's
    // stage button nor the feed's close button is there, so a gap of a single frame is caught on
    // opening and on closing.
    phone.aroundFrame = [&](const auto& frame)
    {
        frame();
        emptyFrames += !player.Sees("BTN_Stage") && !player.CanTap("PopupSnsEpisode/BTN_Close");
    };
    player.Tap("BTN_SNS").WaitForPopup("PopupSnsEpisode").PressBack().WaitForPopup("");
    EXPECT_EQ(emptyFrames, 0);
}

TEST_F(StoryJourney, AGiftOnTheWayTellsWhereItWaitsUntilTheNextTouch)
{
    StartAt(8, 8);
    player.ReachHome().Tap("BTN_SNS").WaitForPopup("PopupSnsEpisode").Tap("OBJ_GiftBox").Wait(0.5);
    EXPECT_TRUE(player.Sees("IMG_Ballon"));
    player.TapAt({360, 700}).Wait(0.1);
    EXPECT_FALSE(player.Sees("IMG_Ballon"));
}

TEST_F(StoryJourney, WhoHasClearedAllStagesFindsHisPlaceInTheFeedAndItsLastGift)
{
    // One past the last stage, with the last gift still open: the mark has to go from LAST_STAGE -
    // 1 to LAST_STAGE and stop there.
    StartAt(player::Player::LAST_STAGE + 1, player::Player::LAST_STAGE - 1);
    player.ReachHome();
    EXPECT_EQ(Books().storyGiftsUpTo, player::Player::LAST_STAGE);
    player.Tap("BTN_SNS").WaitForPopup("PopupSnsEpisode").Wait(1);
    EXPECT_TRUE(player.Sees("Episode 5"));
}

TEST_F(StoryJourney, NoGiftIsAnnouncedThatHeMayHaveHad)
{
    StartAt(8, 7);
    player.ReachHome();
    // The history fails twice, and the mark must stay at 7, which at stage 8 is the last gift due,
    // as the next test shows.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "murlefeed/history", .times = 2, .code = 100});
    player.Restart();
    EXPECT_EQ(Books().storyGiftsUpTo, 7);
}

// With the mark at 3, gifts 4 and 7 are due. A refusal pays nothing, so the mark stays at 3. A
// lost answer comes after the payment, so the mark is 4 and the coins are up by 10. The next visit
// brings an item and the mark 7, and one more visit changes nothing.
TEST_F(StoryJourney, EachGiftOfTheFeedIsPaidOnceWhateverFails)
{
    StartAt(8, 3); // two comments wait for him
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "murlefeed/reply/reward", .code = 987});
    player.ReachHome();
    EXPECT_EQ(Books().storyGiftsUpTo, 3);
    const int64_t coins = Books().coins;

    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "murlefeed/reply/reward"});
    player.Restart();
    EXPECT_EQ(Books().storyGiftsUpTo, 4);
    EXPECT_EQ(Books().coins, coins + 10);
    const int64_t items = Books().items["3001"].count;
    player.Restart();
    EXPECT_EQ(Books().storyGiftsUpTo, 7);
    EXPECT_EQ(Books().items["3001"].count, items + 1);
    player.Restart();
    EXPECT_EQ(Books().coins, coins + 10);
    EXPECT_EQ(Books().items["3001"].count, items + 1);
}
}
