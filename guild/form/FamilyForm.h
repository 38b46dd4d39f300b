#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "server/records/guild/FamilyInfo.h"

#include <optional>

namespace platform
{
class Label;
class Picture;
class TextField;
}

namespace game
{
// What a guild's leaders decide of it: how it introduces itself, its badge, and who may join. Founding and
// editing nest the same one.
class FamilyForm final : public QelUI
{
public:
    using EJoinType = ServerDatas::FamilyInfo::EFamilyJoinType;

    struct Content
    {
        std::string desc{};
        EJoinType type = EJoinType::PUBLIC;
        int reqStage = 0; // in steps of 10
        int badge = 1;
    };

    void Show(Content content);
    Content Filled() const;
    std::optional<std::string> Objection() const; // to the introduction

    void OnCreated() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    void OnClickType();
    void OnClickLevel(bool inIsLeft);
    void OnClickLook();
    void UpdateBadge();
    void ShowChoices();

    platform::Ref<platform::TextField> _inputFamDec;
    platform::Ref<platform::Button> BTN_DecClose; // empties the field
    platform::Ref<platform::Label> TXT_Type;
    platform::Ref<platform::Button> BTN_TypeLeft;
    platform::Ref<platform::Button> BTN_TypeRight;
    platform::Ref<platform::Label> TXT_Level;
    platform::Ref<platform::Button> BTN_LevelLeft;
    platform::Ref<platform::Object> BTN_LevelLeftDim; // in its place at the first level
    platform::Ref<platform::Button> BTN_LevelRight;
    platform::Ref<platform::Picture> IMG_Emblem;
    platform::Ref<platform::Button> BTN_Look; // chooses a badge

    Content _content; // but for the introduction, which the field holds
};
}
