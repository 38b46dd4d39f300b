#include "events/icons/EventIcon.h"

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
    if (!GetObject().IsActive() || !_staticData)
        return;
    const platform::TimeSpan left = _staticData->GetLeftTimeByEndTime();
    if (TimeManager::WholeSeconds(left) >= 1)
        ShowTimeLeft(left);
    else if (TimeManager::WholeSeconds(_staticData->GetLeftTime()) >= 1)
        ShowEnded();
    else
        AskForRemoval();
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
