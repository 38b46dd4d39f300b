/*
 * Plays a lesson table on the board, one step after the other. Co_Play lets Co_Begin darken the
 * screen and wait until the game runs, then hands each step to the Co_Step for its type and waits
 * for that to end. What the steps light is held in _lifts, and clearing that list ends the
 * lighting. A move takes away hand, dim and lifts before the swap or tap is sent to the board, and
 * the next step starts once the board is stable.
 */
#include "tutorial/lessons/LessonScript.h"

#include "framework/ui/popups/PopupManager.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/items/IGItemGuideUI.h"
#include "puzzle/hud/top/IGTopUI.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/state/IGDataGame.h"
#include "tutorial/popups/PopupTutoVideo.h"

namespace game
{
using platform::NextFrame;
using platform::Routine;

const Lesson LessonScript::NO_TABLE{};

// Both ends count: 68 to 74 gives seven cells. If first is greater than last, the list stays
// empty.
LitCells LitCells::Range(int layer, int first, int last, const std::vector<int>& except)
{
    LitCells lit{layer, {}};
    for (int cell = first; cell <= last; ++cell)
    {
        if (std::ranges::count(except, cell) == 0)
            lit.cells.push_back(cell);
    }
    return lit;
}

Routine LessonScript::Co_Play()
{
    co_await Co_Begin(_lesson.film);
    int number = _lesson.firstStep;
    for (const Lesson::Step& step : _lesson.steps)
    {
        // FIRST_MATCH has seven steps, so it reports 1 to 7 here and 8 after the loop.
        Step(number++);
        co_await std::visit([this](const auto& kind) { return Co_Step(kind); }, step);
        if (!_lesson.keepsLit)
            _lifts.clear();
        if (IsEndGame())
            co_return; // The move has cleared the stage.
    }
    Step(number); // The end counts as a step.
}

void LessonScript::Skip()
{
    if (IGData::State::HasState(IGData::State::SELECT_IG_ITEM))
        IGItemGuideUI::Leave(IGItemUI::ItemState::IDLE);
    TutorialScript::Skip();
}

// The player presses the item at the step before the one at which he uses it.
int LessonScript::ItemCell() const
{
    // If the item is pressed at step 3 and used at step 4, step 3 finds the move at now + 1 and
    // step 4 finds it at now.
    const int now = currentStep - _lesson.firstStep;
    for (const int step : {now, now + 1})
    {
        const bool exists = step >= 0 && step < std::ssize(_lesson.steps);
        const Move* move = exists ? std::get_if<Move>(&_lesson.steps[step]) : nullptr;
        if (move && move->usesItem)
            return move->from;
    }
    return -1;
}

Routine LessonScript::Co_Begin(std::string_view film)
{
    Darken();
    HoldBoard();
    co_await Co_GameRuns();
    // Without a film no step 0 is reported here, so a lesson whose firstStep is 0 reports it once.
    if (film.empty())
        co_return;
    Step(0);
    Game().UIController().TopUI().setTutoBTN(std::string(film));
}

Routine LessonScript::Co_Step(const Talk& talk)
{
    if (talk.mission)
        LightMission();
    Light(talk.lit);
    TutorialText text = ShowGuide(talk.guide, talk.text);
    Darken();
    text.next = !text.button;
    co_await (text.button ? Co_Confirm(text) : Co_Say(text));
}

Routine LessonScript::Co_Step(const Film& film)
{
    ShowGuide(Guide{});
    PopupTutoVideo::Show(film.name.empty() ? _lesson.film : film.name);
    while (PopupManager::Instance().Has(typeid(PopupTutoVideo)))
        co_await NextFrame();
}

Routine LessonScript::Co_Step(const Press& press)
{
    ShowGuide(Guide{});
    return Co_Press("IGUI", press.path, press.pointing);
}

Routine LessonScript::Co_Step(const Move& move)
{
    Light(move.lit);
    const TutorialText text = ShowGuide(move.guide, move.text);
    if (!move.usesItem)
        Darken();
    UI().ActiveTextField(text);
    PointAtCell(move.hand, move.from);
    const bool isTap = move.to < 0;
    co_await (isTap ? Co_Touch(move.from) : Co_Swap(move.from, move.to));

    // The whole board shows what the move does.
    UI().ActiveHand(false);
    UI().ClearActiveObj();
    UI().SetDimmedColor(0);
    _lifts.clear();
    WillMove();
    if (isTap)
        SendToTouch(move.from);
    else if (move.isSwappedBack)
        SendToSwap(move.to, move.from);
    else
        SendToSwap(move.from, move.to);
    co_await Co_Stable();
}

void LessonScript::PutAway()
{
    UI().SetDefault();
    _lifts.clear();
}

// The named pieces are lifted in a pass of their own, so the check for Lifted below also sees a
// block that a later part has named, and doesn't lift it twice.
void LessonScript::Light(const std::vector<LitCells>& lit)
{
    for (const LitCells& part : lit)
        LiftPieces(_lifts, part.layer, part.cells);
    // What sits in a cage or stands on ice is seen with it.
    for (const LitCells& part : lit)
    {
        if (!ETileObjectAttr::IsBoard(part.layer) && !ETileObjectAttr::IsObstacle(part.layer))
            continue;
        for (const int cell : part.cells)
        {
            // A Range may run over cells where this layer has no piece; a block there stays dark.
            const bool holds = FindPiece(part.layer, cell);
            const TileObject* block = holds ? FindPiece(ETileObjectAttr::BLOCK, cell) : nullptr;
            if (block && !block->GetObject().Get<platform::Lifted>())
                _lifts.emplace_back(*block);
        }
    }
}

// The HUD has a panel for one goal and others for more, of which one shows.
void LessonScript::LightMission()
{
    const platform::Object& bar = GetWidget("IGUI", "SafeArea/LayoutTop/IGTopUI(Clone)/Background");
    for (platform::Object* part : bar.Children())
    {
        const std::string& name = part->Name();
        if (part->IsActive() &&
            (name == "IMG_Title" || name.starts_with("IMG_mission") || name.starts_with("Mission")))
            _lifts.emplace_back(*part);
    }
}

TutorialText LessonScript::ShowGuide(const std::optional<Guide>& guide, TutorialText text)
{
    constexpr platform::Vec2 BESIDE{-345, 114};
    if (!guide)
        return text;
    UI().SetAni(guide->animation, guide->at);
    if (guide->animation.empty())
        return text;
    // With a named animation the text's own place is overwritten: Guide::LOW gives {261 - 345,
    // -484 + 114}, which is {-84, -370}.
    text.at = guide->at + BESIDE;
    text.tail = true;
    return text;
}
}
