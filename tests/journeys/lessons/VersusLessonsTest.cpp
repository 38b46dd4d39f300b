// The way into games against others.
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "tests/player/Journey.h"
#include "tutorial/TutorialManager.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/offline/OfflineSocket.h"

namespace
{
using standin::Fault;

class VersusNewcomer : public Journey
{
protected:
    static constexpr int FIRST_WITH_MATCHES = 18;
    static constexpr double LONGEST_MATCH = 600;

    void Arrive(const std::string& learnt)
    {
        server.StartPlayersWith(
            [learnt](standin::Player& books)
            {
                books.SkipTo(FIRST_WITH_MATCHES);
                books.flags["TUTORIAL_CLEAR"] = learnt;
            });
        player.SignInAsGuest().ReachHome();
    }
    void OpenPage() { player.Tap("BlitzButton").WaitFor("BTN_QuickMatch").Wait(1); }
    void EnterLesson()
    {
        player.Tap("BTN_QuickMatch").WaitForPopup("PopupTutorial").Tap("BTN_Training").AwaitTutorial();
    }
    bool HasLearnt(int lesson) const
    {
        const std::string all = "," + Books().flags.at("TUTORIAL_CLEAR") + ",";
        return all.find("," + std::to_string(lesson) + ",") != std::string::npos;
    }
    void FinishMatch()
    {
        const auto isOver = [this]
        {
            player.MakeMove(player::BoardSense::Aim::WIN);
            return player::Sight::TopPopup() == "PopupBlitzRank" || player.CanTap("BTN_QuickMatch") ||
                   player::Sight::TopPopup() == "PopupTutorial";
        };
        player.WaitUntil("the end of the match", isOver, LONGEST_MATCH);
    }
};

struct Lesson
{
    int number;
    std::string before;
    int item;
};

class VersusLessons : public VersusNewcomer, public testing::WithParamInterface<Lesson>
{
};

TEST_P(VersusLessons, TeachPayAndPointAtTheNext)
{
    const Lesson& lesson = GetParam();
    Arrive("14," + lesson.before);
    const int64_t before = Books().items[std::to_string(lesson.item)].count;
    OpenPage();
    EnterLesson();
    player.Learn();
    EXPECT_TRUE(HasLearnt(lesson.number));
    FinishMatch();
    EXPECT_EQ(Books().items[std::to_string(lesson.item)].count, before + 2);
}

INSTANTIATE_TEST_SUITE_P(Of, VersusLessons,
                         testing::Values(Lesson{210, "", 3001}, Lesson{211, "210", 4001},
                                         Lesson{212, "210,211", 3002}, Lesson{213, "210,211,212", 4003}),
                         [](const auto& test) { return std::to_string(test.param.number); });
}
