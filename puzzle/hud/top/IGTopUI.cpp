/*
 * Fills the bar for a stage and turns its buttons into requests for other parts of the game.
 * Refresh first hides what belonged to the last stage, then sets title, skins and the one mission
 * panel that fits. Both buttons look at the game state when pressed, not when set up, and do
 * nothing once the game is cleared.
 */
#include "puzzle/hud/top/IGTopUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/hud/IGUiHelper.h"
#include "puzzle/hud/missions/IGMissionUI.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/TutorialPort.h"
#include "server/model/ServerModel.h"

namespace game
{
FIELDS(IGTopUI, _rtBackground, _missionUI, _btnPause, _btnTutoPopup, TXT_StageNum, IMG_bg, IMG_Title,
       IMG_mission_L, IMG_mission_R, BTN_pause, IMG_Bgs, IMG_Titles, IMG_MissionBgs, IMG_Pauses)

namespace
{
bool IsCleared()
{
    return IGData::State::HasState(IGData::State::CLEAR_GAME);
}
}

void IGTopUI::OnCreated()
{
    IGBaseUI::OnCreated();
    _btnPause->Clicks().Subscribe(*this,
                                  [](platform::Button*)
                                  {
                                      if (!IsCleared())
                                          EngineExtension::CreateEntityData(ClickPauseButton{});
                                  });
    _btnTutoPopup->Clicks().Subscribe(*this,
                                      [this](platform::Button*)
                                      {
                                          if (!IsCleared())
                                              TutorialPort::Current().ShowVideo(_videoName);
                                      });
}

void IGTopUI::Refresh(const StageData* stage)
{
    // Hides the tutorial button, so setTutoBTN has to be called after Refresh for the button to
    // stay visible.
    _btnTutoPopup->GetObject().SetActive(false);
    // All panels are hidden before one is chosen, or the last stage's panel could stand beside the
    // new one.
    for (const auto& panel : _missionUI)
        panel->Hide();
    // Without a stage, title and skins keep their last look.
    if (!stage)
        return;
    ShowTitle();
    ShowSkin();
    ShowMissions(*stage);
}

void IGTopUI::Clear()
{
    IGBaseUI::Clear();
    // The panels stay in _missionUI; only the choice is forgotten.
    _currMissionUI = nullptr;
}

void IGTopUI::setTutoBTN(std::string videoName)
{
    _videoName = std::move(videoName);
    _btnTutoPopup->GetObject().SetActive(true);
}

void IGTopUI::ShowTitle()
{
    TXT_StageNum->text = IGUiHelper::GetStageTitle();
}

void IGTopUI::ShowSkin()
{
    ApplySkin(*IMG_bg, IMG_Bgs);
    ApplySkin(*IMG_mission_L, IMG_MissionBgs);
    ApplySkin(*IMG_mission_R, IMG_MissionBgs);
    ApplySkin(*IMG_Title, IMG_Titles);
    ApplySkin(*BTN_pause, IMG_Pauses);
}

void IGTopUI::ShowMissions(const StageData& stage)
{
    // A stage without targets shows no panel, as Refresh has hidden them all.
    const TileObjectMapData* targets = FindMissionTargets(stage);
    if (!targets)
        return;
    const uint8_t mode = stage.FindData<MissionData>()->Mode;
    // Mode and number of targets must both match: three targets need a panel of the same mode
    // whose TypeCount is 3. If several fit, the first in the list wins.
    const auto fitting = std::ranges::find_if(
        _missionUI, [&](const auto& panel)
        { return panel->Mode() == mode && panel->TypeCount() == std::ssize(targets->Data); });
    // A plain pointer to a panel that _missionUI holds; it becomes null when none fits, so users
    // of CurrMissionUI must check it.
    _currMissionUI = fitting == _missionUI.end() ? nullptr : fitting->Get();
    if (_currMissionUI)
    {
        _currMissionUI->Show();
        _currMissionUI->Refresh(*targets);
    }

    // A new player can't leave his first two stages.
    const int reached = ServerModel::Instance().currentStage();
    // Set both ways, so that the button comes back once the value is neither 1 nor 2.
    _btnPause->GetObject().SetActive(reached != 1 && reached != 2);
}

platform::Routine IGTopUI::Co_PlayAnimator(int state, Completion completion)
{
    // The completion goes along with the intro clip; in other states it isn't called.
    if (state == PLAY_INTRO_ANIMATION)
        PlayAnimator("UI_top1_in1", std::move(completion));
    co_return;
}
}
