#pragma once

#include "puzzle/hud/DifficultySkin.h"
#include "puzzle/hud/IGBaseUI.h"

namespace game
{
class IGMissionUI;
struct StageData;

// The bar above the board: the stage's title, its missions and the pause button.
class IGTopUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGTopUI"};

    enum EAnimationState
    {
        NONE,
        PLAY_INTRO_ANIMATION,
    };

    void OnCreated() override;
    void Refresh(const StageData* stage);
    void Clear() override;

    platform::Object& Background() const { return *_rtBackground; } // Score and turns stand in it.
    IGMissionUI* CurrMissionUI() const { return _currMissionUI; }   // Null when no panel fits the stage.

    // Offers a tutorial's video again, until the next game.
    void setTutoBTN(std::string videoName);

private:
    platform::Routine Co_PlayAnimator(int state, Completion completion) override;
    void ShowTitle();
    void ShowSkin();
    void ShowMissions(const StageData& stage);

    platform::Ref<platform::Object> _rtBackground;
    std::vector<platform::Ref<IGMissionUI>> _missionUI;
    platform::Ref<platform::Button> _btnPause;
    platform::Ref<platform::Button> _btnTutoPopup;
    platform::Ref<platform::Label> TXT_StageNum;
    platform::Ref<platform::Picture> IMG_bg;
    platform::Ref<platform::Picture> IMG_Title;
    platform::Ref<platform::Picture> IMG_mission_L;
    platform::Ref<platform::Picture> IMG_mission_R;
    platform::Ref<platform::Picture> BTN_pause;
    DifficultySkin IMG_Bgs;
    DifficultySkin IMG_Titles;
    DifficultySkin IMG_MissionBgs;
    DifficultySkin IMG_Pauses;

    IGMissionUI* _currMissionUI = nullptr;
    std::string _videoName;
};
}
