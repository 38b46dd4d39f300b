/*
 * Takes the ranking from the live standings to the final result. While the game goes on,
 * UpdateRanking refreshes the rows and the player can switch to watching the board.
 * CompleteRanking sets _completeGameEnd for good and starts Co_ShowResult, which reveals his
 * place. It may be called before the popup has opened, so PrevOpen looks at the flag and the
 * routine waits until the popup is ready. The buttons that close the popup leave their answer in
 * KEY_QUICK_START for whoever opened it.
 */
#include "versus/screens/rank/PopupBlitzRank.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Format.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzBottomUI.h"
#include "versus/match/BlitzManager.h"
#include "versus/screens/rank/PopupBlitzScrollView.h"
#include "versus/screens/rank/ScoreReport.h"

namespace game
{
using platform::Button;
using platform::Routine;
using ProjectExtensions::Locale;
using TransformExtention::SetActive;

FIELDS(PopupBlitzRank, _scrollView, Board, BTN_Close, BTN_Watch, BTN_Watching, TXT_Watch, TXT_PlayerCnt,
       _skelTitle, OBJ_EndMyRank, IMG_myRankNumTen, IMG_myRankNum, OBJ_Particle, SPR_Number)
TEMPLATE(PopupBlitzRank, "Prefab/Popup/Blitz/PopupBlitzRank")

namespace
{
constexpr int MEDALS = 3;
}

void PopupBlitzRank::OnCreated()
{
    QelPopup::OnCreated();
    BTN_Close->Clicks().Subscribe(*this, [this](Button*) { OnClickClose(); });
    BTN_Watch->Clicks().Subscribe(*this, [this](Button*) { onClickHide(); });
    BTN_Watching->Clicks().Subscribe(*this, [this](Button*) { onClickHide(); });
}

void PopupBlitzRank::PrevOpen()
{
    QelPopup::PrevOpen();
    SetActive(BlitzBars::Instance().Bottom.Get(), false);
    OBJ_EndMyRank->SetActive(false);
    OBJ_Particle->SetActive(false);
    PlayFigures("ready", true);
    // CompleteRanking has then put its own text here, which this line would overwrite.
    if (!_completeGameEnd) // It may be over before the popup opens.
        TXT_Watch->text = Locale("ROYAL_WATCH");
    ShowPlace();
    _scrollView->InitScrollPlayerData();
    if (_completeGameEnd)
        _scrollView->ShowWinners();
}

void PopupBlitzRank::LastOpen()
{
    QelPopup::LastOpen();
    // Keeps the score from being sent twice, should this run again.
    if (std::exchange(_hasReported, true))
        return;
    SoundManager::Instance().Play("bgm_blitz_result", ESOUND_TYPE::BGM);
    ScoreReport::Send();
}

void PopupBlitzRank::ShowPlace()
{
    const BlitzManager& match = BlitzManager::Instance();
    TXT_PlayerCnt->text = platform::Format("{0}/{1}", match.GetMyRanking(), match.RankingCount());
}

void PopupBlitzRank::PlayFigures(std::string_view animation, bool loops)
{
    _skelTitle->Play(animation, loops);
}

// ---- What the match tells

void PopupBlitzRank::ResetScrollView(bool isGameEnd)
{
    // Once the end is known, a late call with false can't bring the live rows back.
    _scrollView->Reset(isGameEnd || _completeGameEnd);
    if (isGameEnd || _completeGameEnd)
        return;
    SoundManager::Instance().Play("sfx_royal_result_temp");
    PlayFigures("ready2", false);
    _skelTitle->Queue("ready", true);
}

void PopupBlitzRank::UpdateRanking()
{
    if (_completeGameEnd)
        return;
    ShowPlace();
    _scrollView->Refresh();
}

void PopupBlitzRank::CompleteRanking()
{
    // The exchange returns the old value, so the end is told and the result is shown just once.
    if (std::exchange(_completeGameEnd, true))
        return;
    const BlitzTopic& room = BlitzManager::Instance().CurrentTopic();
    // Only a quick match outside the tutorial offers the next one; otherwise the button goes.
    const bool offersNext =
        BlitzManager::Instance().RoyalType() == BlitzManager::EGameType::QuickMatch && !room.IsTutorial();
    SetActive(BTN_Watch.Get(), offersNext);
    TXT_Watch->text = Locale("POPUP_ROYAL_QUICK_START");
    ScoreReport::TellEnd();
    StartRoutine(Co_ShowResult());
}

Routine PopupBlitzRank::Co_ShowResult()
{
    constexpr float SUSPENSE = 1.05f;
    while (!IsReady())
        co_await platform::NextFrame();
    // He may still be watching the board; the ranking has to come back before the result is
    // revealed on it.
    SetWatching(false);
    _scrollView->Reset(true);
    _scrollView->ShowWinners();
    co_await platform::Seconds(SUSPENSE);

    SoundManager::Instance().Play("sfx_royal_result_done");
    const int place = BlitzManager::Instance().GetMyRanking();
    // Place 2 gets the skin "win2" with start1 and then win1. Place 12 gets the default skin with
    // start2 and then win2.
    const bool hasMedal = place >= 1 && place <= MEDALS;
    _skelTitle->SetSkin(hasMedal ? platform::Format("win{0}", place) : "default");
    PlayFigures(hasMedal ? "start1" : "start2", false);
    _skelTitle->Queue(hasMedal ? "win1" : "win2", true);
    OBJ_Particle->SetActive(true);
    OBJ_EndMyRank->SetActive(true);
    SetActive(IMG_myRankNumTen.Get(), place > 9);
    // Place 12 gives the digits 1 and 2. Place 7 gives 0 and 7, with the tens hidden. The last %
    // 10 keeps the index within 0 to 9 from place 100 on.
    IMG_myRankNumTen->sprite = SPR_Number.at(place / 10 % 10);
    IMG_myRankNum->sprite = SPR_Number.at(place % 10);
    ShowPlace();
}

// The place hangs on the title.
void PopupBlitzRank::OnFrame()
{
    // Set anew in each frame, as the bone moves with the title's animation.
    if (OBJ_EndMyRank->IsActiveSelf())
        OBJ_EndMyRank->SetWorldPosition(_skelTitle->BonePlace("Text").origin);
}

// ---- Buttons

void PopupBlitzRank::SetWatching(bool isWatching)
{
    // The exchange stores the new state and returns the old one, so only a real change plays the
    // animation and switches the dimming.
    if (isWatching == std::exchange(_isWatching, isWatching))
        return;
    _bg->Get<platform::Animator>()->Play(isWatching ? "Hide" : "Show");
    PopupManager::Instance().SetVisibleDimmed(!isWatching);
}

void PopupBlitzRank::onClickHide()
{
    // While the game runs, both watch buttons come here, and whether Board is active decides which
    // way to switch. Afterwards a press asks for another match.
    if (!_completeGameEnd)
        return SetWatching(Board->IsActiveSelf());
    SetParam(KEY_QUICK_START, true);
    OnClickClose();
}

void PopupBlitzRank::OnClickClose()
{
    // A true that onClickHide has set must survive, so false is only filled in where there is no
    // answer yet.
    if (!HasParam(KEY_QUICK_START))
        SetParam(KEY_QUICK_START, false);
    Close();
}

// It reports the match when it has opened, so nobody leaves it before.
bool PopupBlitzRank::OnAndroidBackbutton()
{
    if (IsReady())
        OnClickClose();
    return true;
}
}
