#pragma once

#include "services/agegate/AgeGate_MainView.h"

namespace platform
{
class TextField;
}

namespace game
{
class AgeGateUI_IndexableColors;

// Asks for an age or a birthday, as the rules say.
class AgeGate_InputView final : public AgeGate_BaseView
{
public:
    using Done = std::function<void(const AgeAnswer& answer)>;

    void SetView(Done done);
    std::optional<AgeAnswer> IsAvailableInputValues() const; // None unless what is typed can be true.
    bool OnBackButton() override;

    void OnCreated() override;

private:
    void Watch(platform::TextField& field);
    std::optional<platform::DateTime> TypedBirthDay() const;
    void SetOkButtonInteractable(bool isInteractable);
    void OnClickBtnOk();
    platform::Routine Co_Move(platform::Ref<platform::TextField> field);
    void MoveToOrgPos();

    platform::Ref<platform::Label> IV_TXT_Message;
    platform::Ref<platform::Label> IV_TXT_CaptionMan;
    platform::Ref<platform::Label> IV_TXT_CaptionAge;
    platform::Ref<platform::Label> IV_TXT_CaptionYear;
    platform::Ref<platform::Label> IV_TXT_CaptionMonth;
    platform::Ref<platform::Label> IV_TXT_CaptionDay;
    platform::Ref<platform::Label> IV_TXT_BtnOkCaption;
    platform::Ref<platform::Button> IV_BTN_X;
    platform::Ref<platform::Button> IV_BTN_Ok;
    platform::Ref<platform::Object> IV_OBJ_Style1; // Asks for the age.
    platform::Ref<platform::Object> IV_OBJ_Style2; // Asks for the date of birth.
    platform::Ref<AgeGateUI_IndexableColors> IV_ICS_BtnOk;
    platform::Ref<AgeGateUI_IndexableColors> IV_ICS_BtnOkCaption;
    platform::Ref<platform::TextField> IV_INP_Age;
    platform::Ref<platform::TextField> IV_INP_Year;
    platform::Ref<platform::TextField> IV_INP_Month;
    platform::Ref<platform::TextField> IV_INP_Day;

    Done _doneCallback;
    platform::RoutineHandle _moveCo;
    std::optional<platform::Vec3> _orgPos; // Known while it stands above the keyboard.
};
}
