#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "guild/model/GuildSettings.h"

#include <optional>

namespace platform
{
class Label;
class Picture;
class TextField;
}

namespace game
{
// How a guild introduces itself, its badge, and who may join. Founding and editing nest the same form.
class FamilyForm final : public QelUI
{
public:
    void Show(GuildSettings settings);
    GuildSettings Filled() const;
    std::optional<std::string> Objection() const; // What speaks against the introduction.

    void OnCreated() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    void OnClickType();
    void OnClickLevel(bool inIsLeft);
    void OnClickLook();
    void UpdateBadge();
    void ShowChoices();

    platform::Ref<platform::TextField> _inputFamDec;
    platform::Ref<platform::Button> BTN_DecClose; // Empties the field.
    platform::Ref<platform::Label> TXT_Type;
    platform::Ref<platform::Button> BTN_TypeLeft;
    platform::Ref<platform::Button> BTN_TypeRight;
    platform::Ref<platform::Label> TXT_Level;
    platform::Ref<platform::Button> BTN_LevelLeft;
    platform::Ref<platform::Object> BTN_LevelLeftDim; // Shows instead of BTN_LevelLeft at the first level.
    platform::Ref<platform::Button> BTN_LevelRight;
    platform::Ref<platform::Picture> IMG_Emblem;
    platform::Ref<platform::Button> BTN_Look; // Chooses a badge.

    GuildSettings _settings; // All but the introduction, which the field holds.
};
}
