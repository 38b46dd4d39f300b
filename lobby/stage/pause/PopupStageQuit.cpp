/*
 * Asks whether the player really means to leave, and words the question by versus game or not,
 * retry or exit, and what is at stake. PrevOpen reads the parameters and sets texts and pictures.
 * OnConfirm settles a running streak first, then stores KEY_EXIT and closes. OnFrame may close the
 * popup without that answer if the stage is cleared before the player confirms.
 */
#include "lobby/stage/pause/PopupStageQuit.h"

#include "events/streak/WinningHelper.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/stage/start/StartBatch.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "puzzle/model/state/IGDataGame.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;

FIELDS(PopupStageQuit, TXT_Title, LB_Exit, TXT_Info, OBJ_Heart, OBJ_NoLoss, OBJ_WinningStreak, IMG_Royal,
       OnConfirm)
TEMPLATE(PopupStageQuit, "Prefab/Popup/PopupStageQuit")

namespace
{
// Text keys for one wording. The loss is told with or without a streak, but LossOf uses these two
// just when a heart is at stake.
struct Question
{
    std::string_view title;
    std::string_view loss;
    std::string_view lossWithStreak;
    std::string_view button;
};

constexpr Question LEAVE_STAGE{"POPUP_EXIT_TITLE", "POPUP_EXIT_DESC", "POPUP_EXIT_DESC_BUFF",
                               "POPUP_EXIT_BUTTON"};
constexpr Question START_OVER{"POPUP_RETRY_TITLE", "POPUP_RETRY_DESC", "POPUP_RETRY_DESC_BUFF",
                              "GAME_PAUSE_RETRY"};
constexpr Question LEAVE_MATCH{"ROYAL_QUIT_TITLE", "ROYAL_QUIT_DESC", "ROYAL_QUIT_DESC", "POPUP_EXIT_BUTTON"};

// Without a heart at stake the question's own loss texts are passed over, so leaving and starting
// over read the same: START_OVER with a streak gives POPUP_EXIT_DESC_STREAK_ONLY.
std::string_view LossOf(const Question& question, bool hasStreak)
{
    if (StartBatch::HasCostHeart())
        return hasStreak ? question.lossWithStreak : question.loss;
    return hasStreak ? "POPUP_EXIT_DESC_STREAK_ONLY" : "POPUP_EXIT_DESC_NO_LOSS";
}
}

void PopupStageQuit::PrevOpen()
{
    QelPopup::PrevOpen();
    const bool isExitRoyal = GetParam<bool>(IS_EXIT_ROYAL);
    // Capped because the pictures end at MAX_WIN_COUNT: a higher number would match no level below
    // and leave them all hidden. A versus game counts as no streak.
    const int wins = isExitRoyal ? 0 : std::min(WinningHelper::GetWinCnt(), WinningHelper::MAX_WIN_COUNT);
    const Question& question = isExitRoyal                ? LEAVE_MATCH
                               : GetParam<bool>(IS_RETRY) ? START_OVER
                                                          : LEAVE_STAGE;
    TXT_Title->text = Locale(question.title);
    TXT_Info->text = Locale(isExitRoyal ? question.loss : LossOf(question, wins > 0));
    LB_Exit->text = Locale(question.button);

    IMG_Royal->SetActive(isExitRoyal);
    // Heart and no-loss pictures give way to the streak. With 0 wins outside a versus game exactly
    // one of the two shows, and with 1 or more neither does.
    const bool isAboutHeart = !isExitRoyal && wins < 1;
    OBJ_Heart->SetActive(isAboutHeart && StartBatch::HasCostHeart());
    OBJ_NoLoss->SetActive(isAboutHeart && !StartBatch::HasCostHeart());
    OBJ_WinningStreak->SetActive(wins > 0);
    // Levels count from 1, so 2 wins show IMG_2 alone, and 0 wins show none.
    for (int level = 1; level <= WinningHelper::MAX_WIN_COUNT; ++level)
        OBJ_WinningStreak->Find(Format("IMG_{0}", level))->SetActive(level == wins);
}

// The question is settled when the blocks that still fell have cleared the stage.
void PopupStageQuit::OnFrame()
{
    if (!_isConfirmed && IsReady() && !GetParam<bool>(IS_EXIT_ROYAL) &&
        IGData::State::HasState(IGData::State::CLEAR_GAME))
        Close();
}

void PopupStageQuit::OnConfirm()
{
    // Keeps OnFrame from closing the popup without KEY_EXIT while the streak is still being
    // settled.
    _isConfirmed = true;
    // The cover is held by the callback, so it lasts through the wait for WinComplete.
    const auto leave = platform::WhileAlive(this,
                                            [this, cover = ScreenCover(ScreenCover::DIMMED)]
                                            {
                                                // Set before closing, so that the answer is there
                                                // when the popup ends.
                                                SetParam(KEY_EXIT, true);
                                                Close();
                                            });
    if (WinningHelper::GetWinCnt() > 0)
        WinningHelper::WinComplete(leave);
    else
        leave();
}
}
