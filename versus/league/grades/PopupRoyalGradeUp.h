#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/time/Routine.h"

namespace platform
{
class Label;
}

namespace game
{
class CommonButton;
class RoyalGradeElement;

// The player's league grade has risen. If he has chosen another match on the ranking, it is looked for once
// he has seen this.
class PopupRoyalGradeUp final : public QelPopup
{
public:
    static constexpr std::string_view KEY_GRADE = "Grade"; // the new one, as text

    void PrevOpen() override;
    void PressDimmedExit() override {} // he is to see it
    void PrevClose() override;

private:
    platform::Routine CO_Show();
    void OnClickClose();

    platform::Ref<platform::Label> TXT_Grade;
    platform::Ref<CommonButton> BTN_OK;
    platform::Ref<RoyalGradeElement> OBJ_Grade;

    bool _isConfirmed = false; // rather than left by the back key
};
}
