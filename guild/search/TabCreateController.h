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

// The form for a guild of the player's own. What he has typed stays until the guild is founded, also while he
// is away for the coins that it costs.
class TabCreateController final : public QelUI
{
public:
    void OnCreated() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    void ShowFee();
    void Empty(); // Also draws a badge.
    std::optional<std::string> Objection() const;
    void OnClickCreate();

    platform::Ref<platform::TextField> _inputFamName;
    platform::Ref<platform::Button> BTN_NameClose; // Empties the field.
    platform::Ref<FamilyForm> _form;
    platform::Ref<platform::Label> TXT_Coin; // What founding costs.
    platform::Ref<platform::Button> BTN_Create;
};
}
