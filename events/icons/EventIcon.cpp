/*
 * Switches an icon between its event's remaining time and an end label. Registering on creation
 * brings a call each second; SetUI and that call both go through CountDown, which looks the event
 * up anew.
 */
#include "events/icons/EventIcon.h"

#include "events/EventController.h"
#include "events/icons/OfferTimer.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/time/TimeManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(EventIcon, _timeText, TXT_End)

void EventIcon::OnCreated()
{
    QelAppController::Instance().Register(*this);
}

void EventIcon::CountDown()
{
    const auto event = EventController::Running(_eventId);
    // A missing event counts as no time left and takes the ended branch, like one with less than a
    // whole second to go.
    const platform::TimeSpan left = event ? event->GetLeftTimeByEndTime() : platform::TimeSpan();
    if (TimeManager::WholeSeconds(left) >= 1)
        ShowTimeLeft(left);
    else
        ShowEnded();
}

void EventIcon::ShowTimeLeft(platform::TimeSpan left)
{
    _timeText->GetObject().SetActive(true);
    TXT_End->GetObject().SetActive(false);
    _timeText->UpdateUI(left);
}

void EventIcon::ShowEnded()
{
    _timeText->GetObject().SetActive(false);
    TXT_End->GetObject().SetActive(true);
}
}
