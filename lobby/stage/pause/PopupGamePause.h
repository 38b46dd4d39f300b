#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
class ToggleUI;

// The menu of a running stage. It only asks the game to retry or quit, and stays open meanwhile.
class PopupGamePause final : public QelPopup
{
public:
    void PrevOpen() override;
    void OnFrame() override;

private:
    void OnRetry();
    void OnQuitStage();
    void OnMusic();
    void OnSound();

    platform::Ref<ToggleUI> BTN_Music;
    platform::Ref<ToggleUI> BTN_Sound;
};
}
