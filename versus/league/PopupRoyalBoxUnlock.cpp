/*
 * Shows how long a chest still takes and offers one way to skip that. PrevOpen reads the chest and
 * the offer from the popup's parameters; LastOpen starts a tick each second that renews the time
 * and closes the popup once it is up. The player's choice is written back as a parameter before
 * the popup closes.
 */
#include "versus/league/PopupRoyalBoxUnlock.h"

#include "framework/ui/popups/ScreenCover.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Stream.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::TimeSpan;

FIELDS(PopupRoyalBoxUnlock, BTN_Normal, BTN_AD, TXT_Price, TXT_Time, IMG_Box, spriteBox)
TEMPLATE(PopupRoyalBoxUnlock, "Prefab/Popup/Blitz/PopupRoyalBoxUnlock")

void PopupRoyalBoxUnlock::PrevOpen()
{
    QelPopup::PrevOpen();
    ChestData = GetParam<RoyalChestItem::ChestPtr>(KEY_CHEST);
    ChestType = GetParam<RoyalChestItem::EType>(KEY_CHEST_TYPE);
    IMG_Box->sprite = spriteBox.at(static_cast<size_t>(ChestType));
    _ad = GetParam<AdManager::Row>(KEY_AD);
    // The row decides between the two offers: with an ad there is no price, and only one of the
    // buttons shows.
    if (_ad)
        AdManager::Instance().SendLogByExposeAd(_ad);
    else
        TXT_Price->text = std::to_string(GetParam<int>(KEY_COIN));
    BTN_AD->GetObject().SetActive(_ad != nullptr);
    BTN_Normal->GetObject().SetActive(_ad == nullptr);
    UpdateTimer();
}

void PopupRoyalBoxUnlock::LastOpen()
{
    QelPopup::LastOpen();
    platform::Interval(1, true).Subscribe(*this, [this](int) { UpdateTimer(); });
}

void PopupRoyalBoxUnlock::UpdateTimer()
{
    if (!ChestData)
        return;
    // Time that has run over counts as none: 3 seconds past the end become zero, and the popup
    // closes.
    const TimeSpan remaining = std::max(TimeSpan{}, RoyalChestItem::TimeToOpen(*ChestData, ChestType));
    if (remaining == TimeSpan{})
        return Close();
    TXT_Time->text = RoyalChestItem::TimerText(remaining);
}

void PopupRoyalBoxUnlock::OnButtonEvent(platform::Button& button)
{
    QelPopup::OnButtonEvent(button);
    if (&button == BTN_AD.Get())
        OnWatch();
    else if (&button == BTN_Normal.Get())
    {
        // Set before Close, so that the answer is there when the popup closes.
        SetParam(KEY_BUY, true);
        Close();
    }
}

// The chest may have opened meanwhile: then nobody waits for the ad's end any more.
void PopupRoyalBoxUnlock::OnWatch()
{
    const auto watched =
        [self = platform::Ref(this), cover = ScreenCover(ScreenCover::DIMMED)](bool earned) mutable
    {
        // Lifted before the check, since the cover has to go even if the popup is gone or closed
        // by then.
        cover.Lift();
        if (!self || self->isClosed())
            return;
        // Written for a failed ad too, as false.
        self->SetParam(KEY_IS_SHOW_AD, earned);
        self->Close(); // Comes first, for it would take the alert along.
        if (!earned)
            AdManager::TellFailure();
    };
    AdManager::Instance().WatchAdvertisement(_ad, watched);
}
}
