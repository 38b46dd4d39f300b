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

// The player's league grade has risen.
class PopupRoyalGradeUp final : public QelPopup
{
public:
    static constexpr std::string_view KEY_GRADE = "Grade"; // The new one, as text.
    // Answered: he has tapped OK, rather than the back key.
    static constexpr std::string_view KEY_CONFIRMED = "Confirmed";

    void PrevOpen() override;
    void PressDimmedExit() override {} // He is to see it.

private:
    platform::Routine CO_Show();
    void OnClickClose();

    platform::Ref<platform::Label> TXT_Grade;
    platform::Ref<CommonButton> BTN_OK;
    platform::Ref<RoyalGradeElement> OBJ_Grade;
};
}
