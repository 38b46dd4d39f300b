/*
 * Leads new players through the tutorial's lessons and checks that each is noted in the server's
 * books. A test first shapes the books of players yet to come, then signs in, since
 * StartPlayersWith has to be there before the guest is made. ReachLesson ends with the guide on
 * the screen, Listen follows him until he has gone, and HasLearnt then waits for the server to
 * hear of it. The parameterized suites run this path for many stages, while the later tests play
 * on freely, skip the guide or disturb his calls.
 */
#include "platform/draw/Lifted.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/state/IGDataResult.h"
#include "tests/player/Journey.h"
#include "tutorial/script/TutorialScript.h"

namespace
{
using Result = game::IGData::Result;
using player::Player;
using player::Sight::AreaOf;

class Newcomer : public Journey
{
protected:
    // Stages below this are entered without the home page: for 2 ReachLesson plays on to the
    // board, for 3 it goes through the stage button.
    static constexpr int FIRST_FROM_HOME = 3;

    void ReachLesson(int stage)
    {
        server.StartPlayersWith([stage](standin::Player& books) { books.SkipTo(stage); });
        player.SignInAsGuest();
        if (stage < FIRST_FROM_HOME)
            EnterStage();
        else
            player.ReachHome().Tap("BTN_Stage").WaitForPopup("PopupGameStart").Tap("BTN_MainStart");
        player.AwaitTutorial();
    }
    // He does what the guide shows, and else goes straight on.
    void EnterStage()
    {
        player.BeCurious();
        // The condition does the playing, too: each time it is asked, he takes one more step and
        // then looks whether the board is there.
        player.WaitUntil("the board",
                         [this]
                         {
                             player.PlayOn();
                             return player::BoardSense::IsShown();
                         });
    }
    // Until the guide has gone. What he explains or has him swap is to be seen beside his words.
    void Listen()
    {
        while (Player::SeesTutorial())
        {
            player.FollowGuide();
            player.Wait(0.5);
            const auto words = player::Sight::Find("_imgBG");
            const platform::Rect card = words.empty() ? platform::Rect() : AreaOf(*words.front());
            // Only the centre of a lit piece counts, so the card may overlap its edge.
            for (const platform::Lifted* lit : LitPieces())
                EXPECT_FALSE(card.Contains(AreaOf(lit->GetObject()).Center()))
                    << player::Sight::WordsIn(*words.front());
            // Keeps the peak and not the sum: looks that find 4, 10 and 6 pieces leave 10.
            mostLit = std::max(mostLit, LitPieces().size());
        }
    }
    // Searches beneath the tutorial's own object, so what is lifted elsewhere isn't counted.
    static std::vector<platform::Lifted*> LitPieces()
    {
        return game::TutorialScript::Game().GetObject().GetAllInChildren<platform::Lifted>(true);
    }
    size_t mostLit = 0; // pieces at a time

    // On a slow line the server hears of it later.
    bool HasLearnt(int lesson)
    {
        const auto isNoted = [&]
        {
            // The flag is a list such as "20,201". With commas at both ends each number can be
            // sought with its own commas, so that lesson 1 isn't found in 201 and the first and
            // last entries are found like the others.
            const std::string all = "," + Books().flags["TUTORIAL_CLEAR"] + ",";
            return all.find("," + std::to_string(lesson) + ",") != std::string::npos;
        };
        // Returns at once if the lesson is noted, else asks again each second, for a minute at
        // most.
        for (int seconds = 0; seconds < 60 && !isNoted(); ++seconds)
            player.Wait(1);
        return isNoted();
    }
};

// ---- Each lesson on its board

struct Guided
{
    int lesson;
    int stage;
    int moves; // that the guide has him make. One that does nothing isn't counted by the game
};

class GuidedMoves : public Newcomer, public testing::WithParamInterface<std::tuple<Guided, int>>
{
};

TEST_P(GuidedMoves, DoWhatTheGuideSays)
{
    const auto& [guided, seed] = GetParam();
    // Has to be set before ReachLesson, which starts the game on its board.
    phone.settings.seed = seed;
    ReachLesson(guided.stage);
    // Read before the guide's first step, as the moves are counted by the turns they use up.
    // Guided{203, 3, 4} needs RemainTurn to end 4 lower, and a 0 as for lesson 208 means that it
    // may not change at all.
    const int turns = Result::RemainTurn;
    Listen();
    EXPECT_EQ(turns - Result::RemainTurn, guided.moves);
    player.AwaitTurn();
    EXPECT_TRUE(HasLearnt(guided.lesson));
}

// Nine lessons with three seeds each make 27 tests, named by both, as in 201_1. The names have to
// differ, so the seed is part of them.
INSTANTIATE_TEST_SUITE_P(
    Of, GuidedMoves,
    testing::Combine(testing::Values(Guided{201, 1, 1}, Guided{202, 2, 2}, Guided{203, 3, 4},
                                     Guided{204, 4, 4}, Guided{208, 5, 0}, Guided{205, 6, 2},
                                     Guided{209, 7, 0}, Guided{206, 12, 2}, Guided{207, 14, 2}),
                     testing::Values(1, 2, 3)),
    [](const auto& test)
    {
        return std::to_string(std::get<Guided>(test.param).lesson) + "_" +
               std::to_string(std::get<int>(test.param));
    });

struct Obstacle
{
    int lesson;
    int stage;
    size_t pieces; // that stand out, with who is in them
};

class Obstacles : public Newcomer, public testing::WithParamInterface<Obstacle>
{
};

TEST_P(Obstacles, StandOutWhileTheyAreExplained)
{
    ReachLesson(GetParam().stage);
    Listen();
    // An exact number: a piece too many fails as much as one that stays dark. For lessons 120 and
    // 121 it is 0, so nothing may be lifted at any look.
    EXPECT_EQ(mostLit, GetParam().pieces);
    player.AwaitTurn();
    EXPECT_TRUE(HasLearnt(GetParam().lesson));
}

INSTANTIATE_TEST_SUITE_P(Of, Obstacles,
                         testing::Values(Obstacle{101, 9, 36}, Obstacle{102, 11, 10}, Obstacle{105, 13, 24},
                                         Obstacle{118, 16, 14}, Obstacle{111, 17, 5}, Obstacle{108, 19, 12},
                                         Obstacle{110, 21, 9}, Obstacle{103, 24, 10}, Obstacle{119, 25, 3},
                                         Obstacle{116, 27, 8}, Obstacle{120, 29, 0}, Obstacle{121, 31, 0},
                                         Obstacle{117, 33, 42}, Obstacle{107, 37, 72}, Obstacle{115, 39, 10},
                                         Obstacle{112, 41, 21}, Obstacle{104, 42, 50}, Obstacle{109, 49, 32},
                                         Obstacle{106, 50, 7}, Obstacle{114, 52, 52}, Obstacle{113, 54, 14}),
                         [](const auto& test) { return std::to_string(test.param.lesson); });

// ---- At home and before a stage

struct Shown
{
    int stage;
    // To be noted by the time he is on the board. Stage 8 has two, 6 and 15.
    std::vector<int> lessons;
};

class AtHome : public Newcomer, public testing::WithParamInterface<Shown>
{
};

TEST_P(AtHome, TheGuideLeadsIntoTheStage)
{
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(GetParam().stage); });
    player.SignInAsGuest();
    // Unlike ReachLesson this taps no buttons of its own, so he gets from home to the board by
    // what PlayOn does.
    EnterStage();
    for (const int lesson : GetParam().lessons)
        EXPECT_TRUE(HasLearnt(lesson)) << lesson;
}

INSTANTIATE_TEST_SUITE_P(At, AtHome,
                         testing::Values(Shown{3, {3}}, Shown{4, {23}}, Shown{8, {6, 15}}, Shown{10, {17}},
                                         Shown{11, {8, 16}}, Shown{14, {12}}, Shown{20, {18}}),
                         [](const auto& test) { return "Stage" + std::to_string(test.param.stage); });

// Stage 8 is also where AtHome expects lessons 6 and 15. Here item 8003 is endless from the start,
// and the test passes if he still gets to the board within the time that WaitUntil allows.
TEST_F(Newcomer, NeedsNoLessonInChoosingWhatComesAlongByItself)
{
    const auto prepare = [](standin::Player& books)
    {
        books.SkipTo(8);
        books.items["8003"].endlessUntil = books.created + 3'600'000;
    };
    server.StartPlayersWith(prepare);
    player.SignInAsGuest();
    EnterStage();
}

// ---- The first stages as he meets them

TEST_F(Newcomer, LearnsTheFirstStagesFromTheGuideAlone)
{
    constexpr int LAST = 8;
    constexpr double LONGEST = 3000;
    server.StartPlayersWith(
        [](standin::Player& books)
        {
            books.profile.age = 30; // he is offered ads, too
            books.profile.ageTold = books.created;
        });
    player.SignInAsGuest();
    const auto isThrough = [this]
    {
        player.PlayOn();
        // True from stage 9 on, that is, once the eighth is cleared and booked.
        return Books().stage > LAST;
    };
    EnterStage();
    player.WaitUntil("the later stages", isThrough, LONGEST);
    for (const int lesson : {1, 2, 3, 23, 9, 4, 5, 10, 6, 15, 201, 202, 203, 204, 208, 205, 209})
        EXPECT_TRUE(HasLearnt(lesson)) << lesson;
}

TEST_F(Newcomer, MaySkipEverything)
{
    player.SignInAsGuest().ReachHome();
    while (Books().stage <= 8)
        player.ClearStage();
    // The same lessons as in the guided journey above except 5 and 15, which aren't asked for
    // here.
    for (const int lesson : {1, 2, 3, 23, 9, 4, 10, 6, 201, 202, 203, 204, 208, 205, 209})
        EXPECT_TRUE(HasLearnt(lesson)) << lesson;
}

TEST_F(Newcomer, GetsWhatANewItemBringsWhileHeIsThereThoughItsCallHasFailed)
{
    constexpr int NOTICE = 9;
    phone.ExpectFailedRequests();
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(5); });
    // Two calls stay unanswered, so the third is the first that can bring the gift. He isn't
    // restarted in between: the game has to ask again while he is at home.
    server.Spoil({.kind = standin::Fault::NO_ANSWER, .call = "reward/tutorial", .times = 2});
    const auto isPaid = [this] { return Books().tutorialsPaid.contains(std::to_string(NOTICE)); };
    player.SignInAsGuest().ReachHome().WaitUntil("the gift", isPaid, 60);
}

// As who taps the stage button before the home page has its answers.
TEST_F(Newcomer, GetsWhatNewItemsBringAlsoIfHeHasGonePastTheirNotices)
{
    player.StartAsGuestAt(9);
    // With the list gone, the notices of all the stages behind him are due again.
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.flags.erase("TUTORIAL_CLEAR"); });
    const int64_t before = Books().items["3001"].count;
    for (int visit = 0; visit < 6; ++visit) // One is told at each.
        player.Restart();
    for (const int notice : {9, 4, 10, 6})
        EXPECT_TRUE(HasLearnt(notice)) << notice;
    // Compared after all six visits, so a gift paid twice would show here as well as one left out.
    EXPECT_EQ(Books().items["3001"].count, before + 3);
}
}
