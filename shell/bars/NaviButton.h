#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/Color.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/motion/Tween.h"
#include "shell/pages/EPageType.h"

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
class Effector;

// The button of one page in the bottom bar.
class NaviButton final : public QelUI
{
public:
    EPageType pageType() const { return _pageType; }
    // `gap` is how far its icon steps aside for the selected button.
    void SetRect(float gap);
    void SetUI(bool isSelected, bool isLeft);
    // The selected button shows neither badge.
    void OnAlarm(bool isOn, bool isNew);
    void OnAd(bool isOn);
    void SetLocked(bool isLocked);

    void OnCreated() override;

private:
    bool IsGuild() const { return _pageType == EPageType::FAMILY; }
    void Select();
    void Deselect(bool isLeft);
    void ShowAlarm();
    void CountGuildMessages();

    EPageType _pageType = EPageType::NONE;
    std::string _name;                          // The key of its label's text.
    std::vector<platform::Sprite> _normalIcons; // One for each EPageType.
    std::vector<platform::Sprite> _selectedIcons;
    platform::Ref<platform::Button> BTN_Navi;
    platform::Ref<Effector> ANI_Main;
    platform::Ref<platform::Picture> IMG_ON;
    platform::Ref<platform::Picture> IMG_OFF;
    platform::Ref<platform::Label> TXT_NaviText;
    platform::Ref<platform::Object> IMG_Lock;
    platform::Color _lockedColor;
    platform::Ref<platform::Object> IMG_LeftLine;
    platform::Ref<platform::Object> IMG_RightLine;
    platform::Ref<Effector> Ani_Alarm;
    platform::Ref<platform::Object> IMG_BigAlarm; // The guild's badge, which has a number.
    platform::Ref<platform::Label> TXT_AlarmCount;
    platform::Ref<platform::Object> OBJ_MailAd;
    platform::Ref<Effector> ANI_Ad;

    platform::Tween TW_MainIconOn;
    platform::Tween TW_MainIconOff;
    float _mainIconGap = 0;
    bool _isAlarm = false;
    bool _isSelected = false;
};
}
