#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
class FamilyForm;

// What the leaders of a guild may change of it. Its name stays.
class PopupFamilyEdit final : public QelPopup
{
public:
    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    void SetUI();
    void OnClickSave();
    void OnSaved();

    platform::Ref<platform::Label> TXT_FamName;
    platform::Ref<FamilyForm> _form;
    platform::Ref<platform::Button> BTN_Save;
    platform::Ref<platform::Button> BTN_Close;
};
}
