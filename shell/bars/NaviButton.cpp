/*
 * Draws one button of the bottom bar: its selection, its badges and its lock. SetRect has to come
 * before SetUI, since it stores how far the icons step aside. SetUI and OnAlarm each store their
 * own flag and leave it to ShowAlarm to join the two, so they may come in either order. OnAd
 * stores nothing; its badge reflects the selection at the time of the call.
 */
#include "shell/bars/NaviButton.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/Effector.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/Page.h"

namespace game
{
using platform::Tween;
using platform::UiRect;
using TransformExtention::SetActive;

FIELDS(NaviButton, _pageType, _name, _normalIcons, _selectedIcons, BTN_Navi, ANI_Main, IMG_ON, IMG_OFF,
       TXT_NaviText, IMG_Lock, _lockedColor, IMG_LeftLine, IMG_RightLine, Ani_Alarm, IMG_BigAlarm,
       TXT_AlarmCount, OBJ_MailAd, ANI_Ad)

void NaviButton::OnCreated()
{
    BTN_Navi->Clicks().Subscribe(*this,
                                 [this](platform::Button*) { Lobby::Instance()->OnMoveScreen(_pageType); });
    // Both lists need an entry for this page, as at() throws when the index is out of range.
    IMG_ON->sprite = _selectedIcons.at(PageIndex(_pageType));
    IMG_OFF->sprite = _normalIcons.at(PageIndex(_pageType));
    TXT_NaviText->text = ProjectExtensions::Locale(_name);
    OBJ_MailAd->SetActive(false);
    ShowAlarm();
}

void NaviButton::SetRect(float gap)
{
    _mainIconGap = Page::CalcResoultionFloat(gap, true);
    // With a screen 1000 wide, five pages and a scaled gap of 40, a button is 1000 / 5 - 20 = 180
    // wide and its lines stand at -90 and 90.
    const float width = Page::GetFullScreenSize().x / PAGE_COUNT - _mainIconGap / 2;
    UiRect::On(GetObject()).SetSize(0, width);
    for (const auto& [line, side] : {std::pair(IMG_LeftLine, -1.f), std::pair(IMG_RightLine, 1.f)})
        line->SetPosition({side * width / 2, line->Position().y, 0});
}

// ---- Selection

void NaviButton::SetUI(bool isSelected, bool isLeft)
{
    _isSelected = isSelected;
    // A move that is still running would drag the icons aside again after Select has centred them.
    TW_MainIconOn.Kill();
    TW_MainIconOff.Kill();
    SetActive(TXT_NaviText.Get(), isSelected);
    // An unselected button shows one line, the right one if isLeft is set and the left one
    // otherwise.
    IMG_LeftLine->SetActive(!isSelected && !isLeft);
    IMG_RightLine->SetActive(!isSelected && isLeft);
    ShowAlarm();
    if (isSelected)
        Select();
    else
        Deselect(isLeft);
}

void NaviButton::Select()
{
    IMG_ON->GetObject().SetPosition({});
    IMG_OFF->GetObject().SetPosition({});
    ANI_Main->PlayAnimation("NaviButton_start", [this] { ANI_Main->PlayAnimation("NaviButton_idle2"); });
}

void NaviButton::Deselect(bool isLeft)
{
    constexpr float SECONDS = 0.3f;
    const platform::Vec3 aside{isLeft ? -_mainIconGap : _mainIconGap, 0, 0};
    TW_MainIconOn = Tween::LocalMove(IMG_ON->GetObject(), aside, SECONDS);
    TW_MainIconOff = Tween::LocalMove(IMG_OFF->GetObject(), aside, SECONDS);
    ANI_Main->PlayAnimation("NaviButton_idle1");
}

// ---- Badges

void NaviButton::OnAlarm(bool isOn, bool isNew)
{
    _isAlarm = isOn;
    // This comes before ShowAlarm because it clears the alarm when no message waits.
    if (IsGuild())
        CountGuildMessages();
    ShowAlarm();
    // The guild's button ends here as well: its numbered badge is another object and has no
    // animation.
    if (!Ani_Alarm->GetObject().IsActiveSelf())
        return;
    const auto idle = [this] { Ani_Alarm->PlayAnimation("IMG_Alarm_idle"); };
    if (isNew)
        Ani_Alarm->PlayAnimation("IMG_Alarm_in", idle);
    else
        idle();
}

void NaviButton::CountGuildMessages()
{
    constexpr int MOST = 99;
    const int count = Lobby::Instance()->PageOf(_pageType).WaitingMessages();
    // 150 messages are shown as 99.
    TXT_AlarmCount->text = std::to_string(std::min(count, MOST));
    _isAlarm = _isAlarm && count > 0;
}

void NaviButton::ShowAlarm()
{
    const bool isShown = _isAlarm && !_isSelected;
    IMG_BigAlarm->SetActive(isShown && IsGuild());
    SetActive(Ani_Alarm.Get(), isShown && !IsGuild());
}

void NaviButton::OnAd(bool isOn)
{
    const bool isShown = isOn && !_isSelected && _pageType == EPageType::SHOP;
    OBJ_MailAd->SetActive(isShown);
    if (isShown)
        ANI_Ad->PlayAnimation("OBJ_MailAd_Bottom");
}

void NaviButton::SetLocked(bool isLocked)
{
    IMG_Lock->SetActive(isLocked);
    IMG_OFF->SetColor(isLocked ? _lockedColor : platform::Color());
}
}
