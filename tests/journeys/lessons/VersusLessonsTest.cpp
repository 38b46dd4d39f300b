// The way into games against others.
#include "platform/ui/Picture.h"
#include "tests/player/Journey.h"
#include "versus/match/Aftermath.h"

namespace
{
using standin::Fault;

// Players who stand at the first stage with matches and differ in the lessons they have learnt.
// The usual path is Arrive, EnterLesson, Learn and FinishMatch. Which lesson he gets isn't chosen
// by the test but follows from the list given to Arrive: with "14,210" it is 211, the first of 210
// to 213 that is missing.
class VersusNewcomer : public Journey
{
protected:
    static constexpr int FIRST_WITH_MATCHES = 18;
    static constexpr double LONGEST_MATCH = 600;

    void SignIn(const std::string& learnt)
    {
        server.StartPlayersWith(
            [learnt](standin::Player& books)
            {
                books.SkipTo(FIRST_WITH_MATCHES);
                // Comes after SkipTo, so that the list is exactly the one the test asks for.
                books.flags["TUTORIAL_CLEAR"] = learnt;
            });
        player.SignInAsGuest();
    }
    // Goes on to the home page, where SignIn stops short of it for a test that wants to see the
    // guide lead there.
    void Arrive(const std::string& learnt)
    {
        SignIn(learnt);
        player.ReachHome();
    }
    static constexpr int FIRST = 210;
    static constexpr int LAST = 213;

    int64_t Count(int item) const { return Books().items[std::to_string(item)].count; }
    // Starts from a page with the bottom bar and ends with the guide on the screen, so Learn or
    // FollowGuide can come next.
    void EnterLesson()
    {
        player.Tap("BlitzButton").WaitFor("BTN_QuickMatch").Wait(1);
        player.Tap("BTN_QuickMatch").WaitForPopup("PopupTutorial").Tap("BTN_Training").AwaitTutorial();
    }
    bool HasLearnt(int lesson) const
    {
        // Looks once and doesn't wait. The flag has to exist, since at() throws without it; SignIn
        // sees to that even with an empty list, which becomes ",," and holds no lesson.
        const std::string all = "," + Books().flags.at("TUTORIAL_CLEAR") + ",";
        return all.find("," + std::to_string(lesson) + ",") != std::string::npos;
    }
    // "0 1 2" for a tutorial outside of games whose first three steps the server has heard of.
    std::string StepsOf(int tutorial) const
    {
        // The slash at the end keeps tutorial 2 from matching the messages of 20.
        const std::string level = "tutorial_outgame/" + std::to_string(tutorial) + "/";
        std::string steps;
        for (const standin::Visit& visit : server.Visits())
        {
            for (const standin::Visit::Call& call : visit.calls)
            {
                for (const auto& [name, value] : call.parameters)
                {
                    // Takes what follows the level, so "tutorial_outgame/20/3" gives "3"; messages
                    // that don't end in a digit are passed over. Steps stay in the order of the
                    // calls and repeated ones are kept, so a step reported twice shows in the
                    // result.
                    if (name == "msg" && value.starts_with(level) && std::isdigit(value.back()))
                        steps += (steps.empty() ? "" : " ") + value.substr(level.size());
                }
            }
        }
        return steps;
    }
    void FinishMatch()
    {
        // Each time it is asked he tries a winning move and closes the ranking if it is up. The
        // match is over when the page's RoyalContainer can be seen.
        const auto isOver = [this]
        {
            player.MakeMove(player::BoardSense::Aim::WIN);
            if (player.CanTap("PopupBlitzRank/BTN_Close"))
                player.Tap("PopupBlitzRank/BTN_Close");
            return player.Sees("RoyalContainer");
        };
        player.WaitUntil("the page again", isOver, LONGEST_MATCH);
    }
};

struct Lesson
{
    int number;
    // Lessons learnt earlier, separated by commas. Behind "14," this gives "14,210,211" for lesson
    // 212, and for 210 just "14,", whose empty last entry HasLearnt passes over.
    std::string before;
    int item;
};

class VersusLessons : public VersusNewcomer, public testing::WithParamInterface<Lesson>
{
};

TEST_P(VersusLessons, TeachPayAndAreStampedInTheList)
{
    const Lesson& lesson = GetParam();
    Arrive("14," + lesson.before);
    const int64_t before = Count(lesson.item);
    EnterLesson();
    player.Learn();
    // Noted as soon as the guide is done, while the match still has to be played to its end. The
    // gift's popup comes after that.
    EXPECT_TRUE(HasLearnt(lesson.number));
    FinishMatch();
    // Only the first lesson is followed by this second guide, which has to be heard before the
    // gift is awaited.
    if (lesson.number == FIRST)
        player.AwaitTutorial().Learn(); // the page's guide to all rules
    player.WaitForPopup("PopupCommonReward").Tap("BTN_OK").WaitForPopup("PopupTutorial");
    EXPECT_EQ(player.Reads("BTN_Training/TXT_TutoClear"), lesson.number == LAST ? "Close" : "Start lesson");
    EXPECT_EQ(Count(lesson.item), before + 2);
}

INSTANTIATE_TEST_SUITE_P(Of, VersusLessons,
                         testing::Values(Lesson{210, "", 3001}, Lesson{211, "210", 4001},
                                         Lesson{212, "210,211", 3002}, Lesson{213, "210,211,212", 4003}),
                         [](const auto& test) { return std::to_string(test.param.number); });

TEST_F(VersusNewcomer, GoesOnWithTheTargetsThatHeHasChosen)
{
    Arrive("14,210");
    EnterLesson();
    player.Learn().Wait(3);
    // The button's picture tells which targets are chosen: after lesson 211 it has to be the one
    // for the top in its lit state.
    const platform::Object* icon = player::Sight::Find("BTN_Top/Background/IMG_Icon").at(0);
    EXPECT_EQ(icon->Get<platform::Picture>()->sprite, platform::Sprite::Load("Versus/Bars/top_on"));
}

// It lies in the bundle of the first episode, which he has left behind by then.
TEST_F(VersusNewcomer, FindsTheArenaAsItIsPainted)
{
    constexpr int LAST_OF_FIRST_EPISODE = 12;
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(LAST_OF_FIRST_EPISODE); });
    // Clearing stage 12 takes him past the episode before he opens the page.
    player.SignInAsGuest().ReachHome().ClearStage().Tap("BlitzButton").Wait(1);
    const platform::Object* arena = player::Sight::Find("IMG_InGameBG").at(0);
    // A sprite alone isn't enough, as it has to have its texture, too.
    EXPECT_TRUE(arena->Get<platform::Picture>()->sprite->Texture());
}

// The parameter is the list of lessons learnt, so the three values lead to lessons 210, 211 and
// 212.
class Practice : public VersusNewcomer, public testing::WithParamInterface<std::string>
{
};

// What he has done with the guide's help doesn't count.
TEST_P(Practice, IsAnnouncedWithNothingDone)
{
    Arrive(GetParam());
    EnterLesson();
    player.BeCurious();
    const auto mission = [this] { return player.Reads("TXT_TutoMission"); };
    // Follows the guide until the mission's text has a count with a slash in it. A text with ":
    // 0/3" would pass below, one with ": 1/3" would not.
    while (mission().find('/') == std::string::npos)
    {
        player.FollowGuide();
        player.Wait(0.5);
    }
    EXPECT_THAT(mission(), testing::HasSubstr(": 0/"));
}
INSTANTIATE_TEST_SUITE_P(Of, Practice, testing::Values("14", "14,210", "14,210,211"));

// ---- Whoever doesn't want to listen

class ImpatientPlayer : public VersusNewcomer, public testing::WithParamInterface<double>
{
protected:
    static int Clock()
    {
        return std::stoi(player::Sight::WordsIn(*player::Sight::Find("MeContainer/TXT_Timer").at(0)));
    }
};

// The next step would have stopped the room again.
TEST_P(ImpatientPlayer, SkipsAheadIntoAMatchThatRuns)
{
    Arrive("14");
    EnterLesson();
    player.BeCurious();
    player.WaitUntil("the hand",
                     [this]
                     {
                         // Asked before the guide is followed, so the loop ends with the hand
                         // still waiting. The move it shows is made after the loop, and the
                         // parameter's seconds run from there to the skip.
                         if (player.Sees("_handAnimator"))
                             return true;
                         player.FollowGuide();
                         player.Wait(0.5);
                         return false;
                     });
    player.FollowGuide();
    player.Wait(GetParam()).Tap("_btnSkip").Wait(5);
    // Two readings five seconds apart: the clock counts down, so a smaller second one proves that
    // the match runs.
    const int before = Clock();
    player.Wait(5);
    EXPECT_LT(Clock(), before);
    player.WaitUntil("a move", [this] { return player.MakeMove(player::BoardSense::Aim::WIN); });
    player.Learn();
    EXPECT_TRUE(HasLearnt(210));
}
INSTANTIATE_TEST_SUITE_P(SecondsAfterHisMove, ImpatientPlayer, testing::Values(0.1, 1, 3.5));

TEST_F(VersusNewcomer, FindsTheSameLessonAfterARestart)
{
    Arrive("14,210");
    EnterLesson();
    // A single step, so that he leaves in the middle of lesson 211 and the list has to offer it
    // again.
    player.FollowGuide();
    player.Wait(1).Restart().Tap("BlitzButton").Tap("BTN_QuickMatch").WaitForPopup("PopupTutorial");
    EXPECT_EQ(player.Reads("TXT_Training"), "2. Attacks");
    EXPECT_FALSE(HasLearnt(211));
    player.Tap("BTN_Training").AwaitTutorial().Learn();
    EXPECT_TRUE(HasLearnt(211));
}

TEST_F(VersusNewcomer, IsGuidedOnThoughHeHasLookedElsewhereFirst)
{
    Arrive("14");
    EnterLesson();
    player.Learn();
    game::Aftermath::Instance().isMatchForChest =
        true; // He has yet to see what an earlier match has brought.
    server.Spoil({.kind = Fault::LATE, .call = "royal/chest", .times = Fault::ALWAYS, .seconds = 2});
    FinishMatch();
    // Longer than the two seconds by which the chest's answer is late, so it can arrive while he
    // is at home. The guide may not show there but has to come when he returns to the page.
    player.Tap("HomeButton").Wait(4);
    EXPECT_FALSE(player.SeesTutorial());
    player.Tap("BlitzButton").AwaitTutorial().Learn();
    player.WaitForPopup("PopupCommonReward");
}

TEST_F(VersusNewcomer, IsPaidOnceThoughTheAnswerIsLost)
{
    Arrive("14");
    const int64_t before = Count(3001);
    EnterLesson();
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "royal/tutorial/complete"});
    // A minute leaves room for the call to be repeated. If the repetition were booked as well, the
    // count would be 4 higher instead of 2.
    player.Learn().Wait(60).FindWayHome();
    player.Restart();
    EXPECT_EQ(Count(3001), before + 2);
    EXPECT_TRUE(HasLearnt(210));
}

TEST_F(VersusNewcomer, GoesOnAsUsualThoughTheServerCannotNoteHisLessonYet)
{
    Arrive("14");
    const int64_t before = Count(3001);
    EnterLesson();
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "royal/tutorial/complete"});
    player.Learn();
    FinishMatch();
    player.AwaitTutorial().Learn();
    player.WaitForPopup("PopupCommonReward").Tap("BTN_OK").FindWayHome();
    // The books are compared after a restart, by which time the lesson has to be paid for, and
    // once only.
    player.Restart();
    EXPECT_EQ(Count(3001), before + 2);
}

TEST_F(VersusNewcomer, RepeatsALessonFromTheGuideForNothing)
{
    constexpr int FIRST_WITH_LESSON = 3;
    Arrive("14,210,19,211,21,212,22,213,20");
    const int64_t before = Count(3001);
    player.Tap("BlitzButton").Tap("BTN_Help").WaitForPopup("PopupRoyalGuide");
    // From page 1 two taps lead to page 3.
    for (int page = 1; page < FIRST_WITH_LESSON; ++page)
        player.Tap("BTN_Right").Wait(1);
    player.BeCurious();
    player.Tap("BTN_Go").AwaitTutorial();
    EXPECT_EQ(player.Reads("TXT_TutoMission"), "Lesson 1: Time");
    player.Learn();
    FinishMatch();
    player.Wait(3);
    EXPECT_TRUE(player.CanTap("BTN_QuickMatch")); // no list comes up to stamp it again
    EXPECT_EQ(Count(3001), before);
}

// ---- From the bottom bar into his first match

TEST_F(VersusNewcomer, LearnsFromTheGuideAloneAndPlays)
{
    constexpr double LONGEST = 3000;
    // Has to come before he signs in, so that StepsOf finds the calls from the very start.
    server.KeepVisits();
    player.BeCurious();
    SignIn("");
    const auto isThrough = [this]
    {
        player.PlayOn();
        return HasLearnt(20);
    };
    player.WaitUntil("the end of the lessons", isThrough, LONGEST);
    for (const int lesson : {14, 210, 19, 211, 21, 212, 22, 213, 20})
        EXPECT_TRUE(HasLearnt(lesson)) << lesson;
    player.WaitForPopup("PopupCommonReward").Tap("BTN_OK"); // he had closed the list before its stamp came
    player.Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady");
    player.WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
    FinishMatch();
    EXPECT_EQ(Books().flags["royal_test_cnt"], "1");
    // The number of the first stage with matches is also that of its tutorial, 18. Each step has
    // to be reported once and in order.
    EXPECT_EQ(StepsOf(FIRST_WITH_MATCHES), "0 1 2 3 4 5 6 7");
    EXPECT_EQ(StepsOf(19), "0 1 2 3 4");
    EXPECT_EQ(StepsOf(20), "0 1 2 3");
}
}
