#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "puzzle/hud/DifficultySkin.h"

namespace game
{
class GameMissionFragment;

// Repeats the stage's targets before the game starts, for a moment or until a tap.
class PopupGameMissionInfo final : public QelPopup
{
public:
    static constexpr float SHOWING_TIME = 2;

    void PrevOpen() override;
    void OnFrame() override;

private:
    DifficultySkin IMG_MainBG;
    DifficultySkin IMG_HeadBG;
    DifficultySkin IMG_InnerBG;
    platform::Ref<platform::Picture> IMG;
    platform::Ref<platform::Picture> IMG_Title;
    platform::Ref<platform::Picture> Well;
    platform::Ref<GameMissionFragment> OBJ_GameMission;
};
}
