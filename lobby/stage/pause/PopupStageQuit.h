#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
// Tells what leaving a game or starting it over costs, and answers KEY_EXIT if the player does so all the
// same.
class PopupStageQuit final : public QelPopup
{
public:
    static constexpr std::string_view IS_EXIT_ROYAL = "IS_EXIT_ROYAL"; // If true, it is a versus game.
    static constexpr std::string_view IS_RETRY = "IS_RETRY";           // If true, the stage begins anew.

    void PrevOpen() override;
    void OnFrame() override;
    void PressDimmedExit() override {}

private:
    void OnConfirm();

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> LB_Exit;
    platform::Ref<platform::Label> TXT_Info;
    platform::Ref<platform::Object> OBJ_Heart;
    platform::Ref<platform::Object> OBJ_NoLoss;
    platform::Ref<platform::Object> OBJ_WinningStreak;
    platform::Ref<platform::Object> IMG_Royal;

    bool _isConfirmed = false;
};
}
