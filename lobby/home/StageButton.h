#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "framework/ui/calls/WaitForSignal.h"

namespace platform
{
class Button;
class Label;
class Skeleton;
}

namespace game
{
namespace ServerDatas
{
struct StageInfo;
}
class UIGradient;

// The way into the next stage. Its colour tells the difficulty, its motion the winning streak.
class StageButton final : public QelUI
{
public:
    void SetStageButton(const ServerDatas::StageInfo& stageInfo);
    void ShowCurrentStage(); // Shows the player's own stage.
    void SetButtonSkin();
    // Opens the popup before the stage in place of all others, and enters the stage if that says so.
    void OnStageButton();

    platform::Routine OnLobbyAnimation(); // Played when the player arrives.
    void PlayStageButtonEventAnim();      // Played when a reward comes out of it.
    void PlayIdleStageButton(int winCount);

    void OnCreated() override;
    void OnLateFrame() override;

private:
    void OnTouch();
    platform::Routine Co_OpenWhenKnown();
    void OpenStage();
    void PlayOnce(std::string_view animation);
    void OnAnimationEvent(std::string_view name);
    void OnAnimationEnd(std::string_view animation);

    platform::Ref<platform::Button> BTN_Stage;
    platform::Ref<platform::Skeleton> Ani_StageButton;
    platform::Ref<platform::Label> TXT_Stage;
    platform::Ref<platform::Object> RTS_StageText; // Follows the bone "text".
    platform::Ref<UIGradient> _stageGradeient;
    platform::Ref<platform::Object> ComingSoon; // A sign for players who have cleared all stages.

    std::string _idleButtonAnimName = "idle1";
    int _stageDifficulty = 0;
    bool _isArriving = false;
    WaitForSignal _wait; // Signals the end of the arrival's animation.
    platform::RoutineHandle _opening;
};
}
