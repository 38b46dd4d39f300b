#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <optional>

namespace platform
{
class Label;
class TextField;
}

namespace game
{
class FamilyForm;

// The form for a guild of the player's own.
class TabCreateController final : public QelUI
{
public:
    // Called after every change of membership. Empties the form, and draws a badge.
    void UpdateUI();

    void OnCreated() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    std::optional<std::string> Objection() const;
    void OnClickCreate();

    platform::Ref<platform::TextField> _inputFamName;
    platform::Ref<platform::Button> BTN_NameClose; // Empties the field.
    platform::Ref<FamilyForm> _form;
    platform::Ref<platform::Label> TXT_Coin; // What founding costs.
    platform::Ref<platform::Button> BTN_Create;
};
}
