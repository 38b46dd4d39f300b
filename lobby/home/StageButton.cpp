/*
 * Draws the button for the current stage, opens the popup before a stage on a touch, and plays the
 * skeleton's animations. A touch waits under a cover while the stage isn't known yet, then goes on
 * to OpenStage, whose popup hands its result to EnterStage. Animations that play once fall back to
 * the looping idle one in OnAnimationEnd. While _isArriving is set, that end also refreshes the
 * stage and wakes the routine that waits in OnLobbyAnimation.
 */
#include "lobby/home/StageButton.h"

#include "assets/sound/SoundManager.h"
#include "events/league/TopLeagueHelper.h"
#include "events/streak/WinningHelper.h"
#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/ScreenCover.h"
#include "framework/ui/text/UIGradient.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/scene/NextStage.h"
#include "lobby/stage/start/PopupGameStart.h"
#include "platform/data/Format.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/records/stages/StageInfo.h"
#include "server/statics/Statics.h"
#include "server/statics/stages/Stage.h"
#include "server/statics/story/Episode.h"

namespace game
{
using platform::Color;
using platform::Format;
using ServerStatics::Episode;

FIELDS(StageButton, BTN_Stage, Ani_StageButton, TXT_Stage, RTS_StageText, _stageGradeient, ComingSoon)

namespace
{
// What one difficulty changes: the skeleton's skin and the colours of the text on it.
struct Look
{
    std::string_view skin;
    Color letterFoot; // Letters are white at the top.
    Color shadow;
    Color outline;
};

// Turns channels of 0 to 255 into 0 to 1, opaque: 51 becomes 0.2.
constexpr Color Rgb(float red, float green, float blue)
{
    return {red / 255, green / 255, blue / 255, 1};
}

const Look& LookOf(int difficulty)
{
    static constexpr Look LOOKS[]{{"normal", Rgb(207, 234, 255), Rgb(0, 25, 108), Rgb(24, 88, 16)},
                                  {"hard", Rgb(231, 175, 255), Rgb(51, 0, 68), Rgb(51, 0, 68)},
                                  {"veryHard", Rgb(248, 215, 210), Rgb(132, 23, 22), Rgb(132, 23, 22)}};
    // The difficulty is the index. One outside the table, such as -1 or 3, gets the normal look.
    return LOOKS[difficulty > 0 && difficulty < std::ssize(LOOKS) ? difficulty : 0];
}

int StreakLevel(int winCount)
{
    return std::clamp(winCount, 0, WinningHelper::MAX_WIN_COUNT);
}

// Empty where the streak has broken, or has reached no new level.
std::string ArrivalAnimation(int wins, int winsBefore)
{
    // No wins now and none before gives "event1"; none now after 3 gives nothing. Below, going
    // from 1 to 2 gives "change2", while an unchanged count, a negative earlier one or a count
    // above the maximum gives nothing.
    if (wins < 1)
        return winsBefore < 1 ? "event1" : "";
    const bool hasGrown = winsBefore >= 0 && winsBefore < wins && wins <= WinningHelper::MAX_WIN_COUNT;
    return hasGrown ? Format("change{0}", wins) : "";
}

void EnterStage(const HashtablePtr& result)
{
    // No start in the result means that the stage isn't entered.
    const std::optional<StageStart> start = PopupGameStart::StartOf(result);
    if (!start)
        return;
    if (!NextStage::Loaded()) // A late answer has moved him on while he chose his items.
        NextStage::LoadCurrent();
    LobbyScene& lobby = *LobbyScene::Instance();
    lobby.ChangeScene(EScene::MATCH3_PUZZLE_SCENE, {},
                      lobby.Co_SetStageAndReadyGameStart(NextStage::Loaded(), 0),
                      lobby.Co_StartGame(start->equippedItems, start->broughtBlocks));
}
}

void StageButton::OnCreated()
{
    BTN_Stage->Clicks().Subscribe(*this, [this](platform::Button*) { OnTouch(); });
    Ani_StageButton->Events().Subscribe(*this, [this](const platform::SkeletonEvent& event)
                                        { OnAnimationEvent(event.name); });
    Ani_StageButton->Ends().Subscribe(*this,
                                      [this](const platform::SkeletonEnd& end) { OnAnimationEnd(end.clip); });
    PlayIdleStageButton(WinningHelper::GetWinCnt());
}

// ---- Its look

void StageButton::SetStageButton(const ServerDatas::StageInfo& stageInfo)
{
    constexpr float GRADIENT_OFFSET = -0.11f;
    const int stage = stageInfo.current_stage();
    const auto row = ServerStatics::StageExtension::GetStageByGroupId(Statics::Instance().stage, stage);
    // A stage without a row counts as normal. The skin is read from this field, so it has to be
    // set first.
    _stageDifficulty = row ? row->difficulty : 0;
    SetButtonSkin();
    // While the league runs, one of its stages waits for him, though the server may not have told which.
    const bool isBeingBuilt =
        !row && !TopLeagueHelper::IsPlayAble() && !TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID);
    ComingSoon->SetActive(isBeingBuilt);
    Ani_StageButton->SetColor(isBeingBuilt ? Rgb(170, 170, 205) : Color());

    const Look& look = LookOf(_stageDifficulty);
    TXT_Stage->style.Change(
        [&](platform::TextStyle& style)
        {
            style.shadow = look.shadow;
            style.outline = look.outline;
        });
    _stageGradeient->SetGradient({.keys = {{0, Color{1, 1, 1, 1}}, {1, look.letterFoot}}});
    _stageGradeient->Offset = GRADIENT_OFFSET;
    // In the league just the number differs: the difficulty above still comes from the row of the
    // current stage.
    TXT_Stage->text = TopLeagueHelper::IsPlayAble() ? Format("LEAGUE {0}", TopLeagueHelper::GetPlayStage())
                                                    : Format("STAGE {0}", stage);
}

void StageButton::ShowCurrentStage()
{
    // Until the server's model has a stage, the button keeps the look it has.
    if (const auto stageInfo = ServerModel::Instance().stage_info())
        SetStageButton(*stageInfo);
}

void StageButton::SetButtonSkin()
{
    Ani_StageButton->SetSkin(LookOf(_stageDifficulty).skin);
}

void StageButton::OnLateFrame()
{
    constexpr platform::Vec3 RAISED{0, 2, 0};
    // The label is placed anew in each late frame, so it moves along with whichever animation
    // plays.
    RTS_StageText->SetWorldPosition(Ani_StageButton->BonePlace("text").origin + RAISED);
}

// ---- Touches

void StageButton::OnTouch()
{
    // If this returns true, the touch is used up: no sound, no popup, no animation.
    if (NextStage::LeaveEndedLeague())
        return;
    SoundManager::Instance().Play("sfx_button");
    const int streak = StreakLevel(WinningHelper::GetWinCnt());
    OnStageButton();
    // The names are one ahead of the streak: 0 plays "touch", 1 plays "touch2", 3 plays "touch4".
    PlayOnce(streak < 1 ? "touch" : Format("touch{0}", streak + 1));
}

void StageButton::OnStageButton()
{
    // Further touches during the wait find the routine running and don't start a second one.
    if (LobbyScene::Instance()->refresh().IsStageKnown())
        OpenStage();
    else if (!_opening.IsRunning())
        _opening = StartRoutine(Co_OpenWhenKnown());
}

// He sees the number and the goals of the stage that he will play before he pays for it. Nothing is paid
// here, so he may leave.
platform::Routine StageButton::Co_OpenWhenKnown()
{
    ScreenCover cover(ScreenCover::DIMMED);
    // The way out stops this very routine, so nothing below runs and the next touch can start it
    // again.
    cover.OfferWayOut([this] { _opening.Stop(); });
    co_await LobbyScene::Instance()->refresh().Co_AwaitStage();
    // As a local the cover would last until the routine ends, so it is lifted before the popup
    // comes up.
    cover.Lift();
    ShowCurrentStage();
    OpenStage();
}

void StageButton::OpenStage()
{
    if (Episode::CheckComingSoon() || Episode::CheckUpdate())
        return;
    // An answer that came after the arrival may have moved the player on.
    if (!NextStage::Loaded())
        NextStage::LoadCurrent();
    // Other popups go first, whether the stage's popup or the notice follows.
    PopupManager::Instance().Clear();
    if (NextStage::Loaded())
        PopupManager::Instance().Show<PopupGameStart>({}, EnterStage);
    else
        NextStage::TellMissing(); // He is told before he spends a heart on it.
}

// ---- Animations

void StageButton::PlayIdleStageButton(int winCount)
{
    // The name is kept because OnAnimationEnd goes back to it and tells the idle animation by it.
    // Here the number is the level itself: 2 wins give "win2", and counts above the maximum stay
    // at the highest.
    _idleButtonAnimName = winCount < 1 ? "idle1" : Format("win{0}", StreakLevel(winCount));
    Ani_StageButton->Play(_idleButtonAnimName, true);
}

void StageButton::PlayStageButtonEventAnim()
{
    // Shifted by one like the touches: no streak plays "event1", a streak of 2 plays "event3".
    PlayOnce(Format("event{0}", StreakLevel(WinningHelper::GetWinCnt()) + 1));
}

void StageButton::PlayOnce(std::string_view animation)
{
    Ani_StageButton->Play(animation, false);
}

platform::Routine StageButton::OnLobbyAnimation()
{
    constexpr float LONGEST = 3; // seconds
    const std::string animation = ArrivalAnimation(WinningHelper::GetWinCnt(), WinningHelper::GetPrevCnt());
    if (animation.empty())
    {
        // With nothing to play, no end will come, so the idle animation and the stage are set at
        // once.
        PlayIdleStageButton(WinningHelper::GetWinCnt());
        ShowCurrentStage();
        co_return;
    }
    // An end that came after an earlier wait had run out must not finish this one. The flag is set
    // before the animation starts, so that its events are heard as the arrival's.
    _wait.Reset();
    _isArriving = true;
    PlayOnce(animation);
    // After 3 seconds the caller goes on even without the signal. The flag then stays set, and a
    // later end still finishes the arrival.
    co_await _wait.Wait(LONGEST);
}

void StageButton::OnAnimationEvent(std::string_view name)
{
    // The new stage appears at this moment of the arrival's animation. The same event outside an
    // arrival is ignored.
    if (!_isArriving || name != "particle")
        return;
    ShowCurrentStage();
    SoundManager::Instance().Play("sfx_stage_ready");
}

// Whichever animation ends an arrival, the button has to show the stage that the player has reached.
void StageButton::OnAnimationEnd(std::string_view animation)
{
    // The idle animation loops by itself and needs no restart.
    if (animation == _idleButtonAnimName)
        return;
    // Reads and clears the flag in one step, so an arrival is finished once. Any other animation
    // just gives way to the idle one that was playing before.
    if (!std::exchange(_isArriving, false))
    {
        Ani_StageButton->Play(_idleButtonAnimName, true);
        return;
    }
    // The streak may have grown, so the idle animation is chosen anew: after "change3" comes
    // "win3".
    PlayIdleStageButton(WinningHelper::GetWinCnt());
    ShowCurrentStage();
    // Signalled last, so that the waiting routine finds the button settled.
    _wait.Signal();
}
}
