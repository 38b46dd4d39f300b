/*
 * Shows how far the streak has come, counts down the event's time and leads into the next stage.
 * PrevOpen reads the event and the count once and draws each step from them, and OnNewSecond then
 * keeps the timer up to date. The start button only sets _isPlay and closes; the stage button is
 * pressed in LastClose, so the stage doesn't begin while this popup is still closing.
 */
#include "events/streak/PopupWinningStreak.h"

#include "events/streak/WinningHelper.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/time/TimeManager.h"
#include "platform/data/Format.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "shell/ports/StageButtonPort.h"

namespace game
{
FIELDS(PopupWinningStreak, TXT_RemainTime, TXT_Finish, OBJ_Item, _lampSprite, OnStart)
TEMPLATE(PopupWinningStreak, "Prefab/Popup/PopupWinningStreak/PopupWinningStreak")

void PopupWinningStreak::OnCreated()
{
    QelPopup::OnCreated();
    QelAppController::Instance().Register(*this);
}

void PopupWinningStreak::PrevOpen()
{
    QelPopup::PrevOpen();
    _staticData = WinningHelper::GetEnableEventData();
    _winCnt = WinningHelper::GetWinCnt();
    for (int step = 1; step <= std::ssize(OBJ_Item); ++step)
        ShowStep(step);
    OnNewSecond(); // Comes last, because it closes the popup of an event that goes just now.
}

void PopupWinningStreak::PostOpen()
{
    QelPopup::PostOpen();
    // Marks this season as seen, so NewStreak is no longer due. The next season has another start
    // time and greets again.
    UserConfig::Instance().SetKey(SEEN_EVENT, WinningHelper::GetStartTime());
}

void PopupWinningStreak::ShowStep(int step)
{
    // With five wins, step 3 is lit. With none, no step is lit, and step 1 plays idle0 to invite
    // the player.
    const int lit = std::min(WinningHelper::MAX_WIN_COUNT, _winCnt);
    const bool isLit = step == lit;
    const bool beckons = step == 1 && lit < 1;
    const platform::Object& item = *OBJ_Item[step - 1];
    item.Find("Lamp")->Get<platform::Picture>()->sprite = _lampSprite.at(isLit ? 1 : 0);
    item.Find("Light")->SetActive(isLit);
    item.Find("Item")->Get<platform::Skeleton>()->Play(
        beckons ? "idle0" : platform::Format(isLit ? "idle{0}" : "stop{0}", step), true);
}

void PopupWinningStreak::OnNewSecond()
{
    if (!_staticData)
        return;
    const int64_t left = TimeManager::WholeSeconds(_staticData->GetLeftTimeByEndTime());
    // Two times must run out. When the first has, the timer gives way to TXT_Finish, but the popup
    // stays open until GetLeftTime has passed as well.
    const bool isGone = left < 1 && TimeManager::WholeSeconds(_staticData->GetLeftTime()) < 1;
    TXT_RemainTime->GetObject().SetActive(left >= 1);
    TXT_Finish->GetObject().SetActive(left < 1);
    TXT_RemainTime->text = TimeManager::GetTimeString(left);
    if (!isGone)
        return;
    // Cleared before closing, so that later ticks return at the top instead of closing again.
    _staticData = nullptr;
    Close();
}

void PopupWinningStreak::OnStart()
{
    _isPlay = true;
    Close();
}

void PopupWinningStreak::LastClose()
{
    QelPopup::LastClose();
    if (_isPlay)
        StageButtonPort::Current().Press();
}
}
