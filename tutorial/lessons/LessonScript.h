#pragma once

#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "tutorial/script/TutorialScripts.h"

#include <variant>

namespace game
{
// Pieces of the board that stand out from the dark.
struct LitCells
{
    int layer; // One of ETileObjectAttr.
    std::vector<int> cells;

    static LitCells Range(int layer, int first, int last, const std::vector<int>& except = {});
};

// How the guide looks while it speaks. Without a name it goes away. What it says stands beside it.
struct Guide
{
    static constexpr platform::Vec2 LOW{261, -484};

    std::string_view animation;
    platform::Vec2 at = TutorialUI::DefaultAniPos;
};

// ---- The steps of a lesson

// The guide explains something; a tap leads on, or the button of the text's box, if that has one.
struct Talk
{
    std::optional<Guide> guide = {}; // Unset: the guide stays as the step before left it.
    TutorialText text;
    std::vector<LitCells> lit = {};
    bool mission = false; // The HUD's panel of goals is lit, too.
};

// The lesson's film, or another one.
struct Film
{
    std::string_view name = {};
};

// The player presses a button of the HUD, such as an item's.
struct Press
{
    std::string_view path; // Leads from the HUD's root to the button or what it is on.
    Pointing pointing = {.hand = "arrow_down"};
};

// The player makes a move, or uses the item that he aims. Nothing else takes his touch.
struct Move
{
    std::optional<Guide> guide = Guide{};
    TutorialText text;
    std::vector<LitCells> lit = {};
    std::string_view hand;
    int from;                   // The cell that the hand points at.
    int to = -1;                // The cell that it is swapped with; -1 for a tap.
    bool isSwappedBack = false; // The swap is made from `to`, whichever way the player has swiped.
    bool usesItem = false; // The move uses the item that was pressed before, which has lit the cell already.
};

// What is taught on the board at the start of a stage.
//
//     const Lesson FIRST_MATCH{.film = "01_MATCH", .steps = {
//         Talk{.guide = Guide{TutorialUI::Ani_Surprise}, .text = {.text = "TUTO_PLAY_1_1"}},
//         Film{},
//         Move{.text = {.text = "TUTO_PLAY_1_4"}, .hand = "swipe_down", .from = 16, .to = 27},
//     }};
//     TUTORIAL_SCRIPT(201, LessonScript, FIRST_MATCH)
struct Lesson
{
    using Step = std::variant<Talk, Film, Press, Move>;

    // The film that stays behind the HUD's film button after the lesson; several with PopupTutoVideo's
    // separator between.
    std::string_view film = {};
    std::vector<Step> steps; // The first is step 1.
    int firstStep = 1;
    bool keepsLit = false; // What is lit stays so until the next move.
};

// Plays a lesson. A script that does more than a table can tell derives from it, and plays steps in between.
class LessonScript : public TutorialScript
{
public:
    explicit LessonScript(const Lesson& lesson) : _lesson(lesson) {}
    LessonScript() : LessonScript(NO_TABLE) {} // Used by scripts that have no table.

    int ItemCell() const override;

protected:
    Routine Co_Play() override;
    void Skip() override; // Also takes back an item that he has pressed and not used.

    Routine Co_Begin(std::string_view film); // Brings the dim, a quiet board, and the HUD's film button.
    Routine Co_Step(const Talk& talk);
    Routine Co_Step(const Film& film);
    Routine Co_Step(const Press& press);
    Routine Co_Step(const Move& move);
    virtual void WillMove() {} // Called when the player has made the move, which comes to the board next.
    void PutAway();            // Puts away all that the steps have shown.

private:
    static const Lesson NO_TABLE;

    void Light(const std::vector<LitCells>& lit);
    void LightMission();
    // Returns the text as it is to be shown beside the guide.
    static TutorialText ShowGuide(const std::optional<Guide>& guide, TutorialText text = {});

    const Lesson& _lesson;
    Lifts _lifts;
};
}
