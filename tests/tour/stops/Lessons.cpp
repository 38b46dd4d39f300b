// What the guide teaches, step by step.
#include "platform/data/Format.h"
#include "server/statics/Statics.h"
#include "server/statics/story/Tutorial.h"
#include "tests/player/Sight.h"
#include "tests/tour/Visitor.h"
#include "tutorial/TutorialManager.h"

namespace tour
{
namespace
{
using game::TutorialManager;

// Looks whenever the guide has gone on, and has settled.
class GuidedVisit
{
public:
    // The visitor is held by reference and has to outlive the visit.
    explicit GuidedVisit(Visitor& visitor) : _visitor(visitor) { visitor.player.BeCurious(); }

    // A lesson that is clear already returns at once, without a turn.
    void GoOnUntilClear(int lesson)
    {
        GoOnUntil([lesson] { return TutorialManager::Instance().IsClearTutorial(lesson); });
    }

    // Asks isThrough before each turn and lets GoOn take the turn, which looks if there is news
    // and then plays on. A visit that never gets through ends with an exception instead of running
    // forever.
    void GoOnUntil(const std::function<bool()>& isThrough)
    {
        constexpr int PATIENCE = 5000; // turns of the player
        constexpr int HESITATION = 10;
        int away = 0; // for so many turns
        for (int turn = 0; !isThrough(); ++turn)
        {
            // Turns count from 0, so 5000 have been played by now. The picture is taken before the
            // throw, to show where he stood; the message names the last tutorial that GoOn noted,
            // or 0 if there was none.
            if (turn == PATIENCE)
            {
                _visitor.Look("stuck", 0);
                throw std::runtime_error("Lesson " + std::to_string(_seen.first) + " doesn't go on.");
            }
            GoOn();
            // Counts turns in a row: a single turn at home, under the guide or with a popup open
            // sets it back to 0.
            away = IsAwayFromHome() ? away + 1 : 0;
            // Tested for equality, so that he taps once in each stretch away, on its tenth turn.
            // On the eleventh and later ones he just plays on.
            if (away == HESITATION)
                _visitor.player.Tap("HomeButton").Wait(1);
        }
    }

private:
    // One turn. He plays on whether or not there was something to look at, else the loop in
    // GoOnUntil would stand still.
    void GoOn()
    {
        if (HasNews() && player::Player::SeesTutorial() && !IsMatchAboutToStart())
        {
            // The step may move on while the page settles, so Where and Words are read afresh
            // below.
            _visitor.player.Wait(Visitor::SETTLING);
            // The exchange stores the present place and hands back the former one. If 5-2 was seen
            // before and is still the step, just the words are new and the picture is called 5-2b;
            // a move to step 3 gives 5-3.
            const bool isSameStep = std::exchange(_seen, Where()) == Where();
            // Place and words are noted even if IsStart is false, so the same news doesn't bring
            // him here again without a picture.
            _heard = Words();
            if (TutorialManager::Instance().IsStart())
                _visitor.Look(
                    platform::Format("{0}-{1}{2}", _seen.first, _seen.second, isSameStep ? "b" : ""), 0);
        }
        _visitor.player.PlayOn();
    }

    // An empty text box is no news by itself, or the guide's falling silent would count as a
    // change.
    bool HasNews() const { return Where() != _seen || (!Words().empty() && Words() != _heard); }

    // The guide has shown him another page, and leaves him there.
    static bool IsAwayFromHome()
    {
        // BTN_Stage stands for the home page here: a page that has the HomeButton but no BTN_Stage
        // is another one. An open popup doesn't count as being away.
        return !player::Player::SeesTutorial() && player::Sight::TopPopup().empty() &&
               !player::Sight::Find("HomeButton").empty() && player::Sight::Find("BTN_Stage").empty();
    }
    static bool IsMatchAboutToStart() // the opponents still fall in
    {
        // While this holds, GoOn leaves _seen alone, so the news is kept until the step moves on
        // from 0.
        return TutorialManager::IsRoyalInGameTutorial(Where().first) && Where().second == 0;
    }
    static std::pair<int, int> Where() // the tutorial and its step
    {
        const TutorialManager& tutorials = TutorialManager::Instance();
        return {tutorials.getCurrentTutorialID(), tutorials.getCurrentStep()};
    }
    static std::string Words() // of the guide
    {
        // The first box found speaks for the guide; without a box the words are empty.
        const auto boxes = player::Sight::Find("_txtTF_main");
        return boxes.empty() ? "" : player::Sight::WordsIn(*boxes.front());
    }

    Visitor& _visitor;
    // Starts as 0 and 0, so a tutorial with another id is news from its first step on.
    std::pair<int, int> _seen;
    std::string _heard;
};

// The visit begins before the sign-in, so that the player is curious from the first page on. It
// ends once InGame_Item2 is clear.
void FirstStages(Visitor& visitor)
{
    GuidedVisit visit(visitor);
    visitor.player.SignInAsGuest();
    visit.GoOnUntilClear(TutorialManager::InGame_Item2);
}

// He comes back after he has cleared the stages before that one.
void Skip(Visitor& visitor, int stage)
{
    // The books change while the app is shut, so that it starts with the new ones and not with
    // what it had in memory.
    visitor.phone.Quit();
    visitor.server.ChangeBooks(visitor.Books().id,
                               [stage](standin::Player& books)
                               {
                                   books.SkipTo(stage);
                                   books.hearts = 5;
                               });
    visitor.phone.Start();
}

// Goes from stage to stage that has a lesson, not through the stages in between. The map is
// ordered by stage, so that each Skip leads forwards.
void LaterStages(Visitor& visitor)
{
    constexpr int FIRST = 9;
    constexpr int ON_BOARD = 4; // the last kind that comes with a stage
    visitor.Arrive(FIRST);
    GuidedVisit visit(visitor);
    // Takes the rows of stage 9 and later whose type is 1 to 4.
    const auto isLater = [](const game::ServerStatics::Tutorial& row)
    { return row.sub_type >= FIRST && row.type > 0 && row.type <= ON_BOARD; };
    std::map<int, int> lessons; // the last of each stage
    // A stage that isn't in the map yet starts at 0. Rows 31, 33 and 32 of one stage leave 33, and
    // clearing that one is what ends the visit to the stage.
    for (const auto& row : game::Statics::Instance().tutorial.Where(isLater))
        lessons[row->sub_type] = std::max<int>(lessons[row->sub_type], row->id);
    for (const auto& [stage, lesson] : lessons)
    {
        Skip(visitor, stage);
        visit.GoOnUntilClear(lesson);
    }
}

// From the bottom bar into the first lesson, and through the others without the matches in between.
void VersusLessons(Visitor& visitor)
{
    constexpr int FIRST_WITH_MATCHES = 18;
    visitor.Arrive();
    GuidedVisit visit(visitor);
    Skip(visitor, FIRST_WITH_MATCHES);
    visit.GoOnUntilClear(TutorialManager::Blitz_OpenGuide);
    visitor.LookAt("PopupCommonReward", "reward").Tap("BTN_OK");
    visitor.LookAt("PopupTutorial", "list");
    // The lessons that count as cleared, as ids parted by commas. Each round below adds its own.
    std::string learnt = "14,210,19";
    // Counts through the ids, so RoyalTraining_1 to RoyalTraining_3 have to follow one another
    // without a gap.
    for (int lesson = TutorialManager::RoyalTraining_1; lesson <= TutorialManager::RoyalTraining_3; ++lesson)
    {
        // The flag is replaced as a whole, so the list has to hold the earlier lessons, too. The
        // copy of it is taken before this round's lesson is added.
        visitor.ComeBack([learnt](standin::Player& books) { books.flags["TUTORIAL_CLEAR"] = learnt; });
        visitor.player.Tap("BlitzButton").Tap("BTN_QuickMatch").WaitForPopup("PopupTutorial");
        visit.GoOnUntilClear(lesson);
        learnt += "," + std::to_string(lesson);
    }
    visitor.player.Restart().Tap("BlitzButton").Wait(Visitor::SETTLING);
    // Started by hand, since no match has been played that could lead to it.
    TutorialManager::Instance().StartTutoWithID(TutorialManager::StartType::RoyalEndTuto,
                                                TutorialManager::Blitz_EndTuto);
    visitor.LookAt("PopupCommonReward", "last-reward").Tap("BTN_OK");
    visit.GoOnUntilClear(TutorialManager::Blitz_EndTuto);

    // Two parts of the last one are lessons, too, for a table that asks for them.
    for (const int part : {TutorialManager::RoyalTraining_4, TutorialManager::RoyalTraining_5})
    {
        visitor.player.Restart().Tap("BlitzButton").Wait(Visitor::SETTLING);
        // Has to be set before the tap on BTN_OfflineMode, which starts the part.
        TutorialManager::Instance().tutoStartRoyalGuide = part;
        visitor.player.Tap("BTN_OfflineMode").AwaitTutorial();
        // AwaitTutorial has to come first: before the tutorial plays, this condition would hold at
        // once and nothing would be seen.
        visit.GoOnUntil([] { return !TutorialManager::Instance().isPlayingTutorial(); });
    }
}

const Stop FIRST_STAGES("lessons", FirstStages);
const Stop VERSUS_LESSONS("versus-lessons", VersusLessons);
const Stop LATER_STAGES("later-lessons", LaterStages);
}
}
