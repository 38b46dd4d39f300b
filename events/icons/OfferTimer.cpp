/*
 * Writes the time left into one of two labels and hides the other.
 */
#include "events/icons/OfferTimer.h"

#include "framework/core/time/TimeManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(OfferTimer, TXT_Timer, TXT_Day)

void OfferTimer::UpdateUI(platform::TimeSpan left)
{
    // Exactly 24 hours still use the day label; one second less uses the timer.
    const bool isLong = left.TotalDays() >= 1;
    TXT_Timer->GetObject().SetActive(!isLong);
    TXT_Day->GetObject().SetActive(isLong);
    (isLong ? TXT_Day : TXT_Timer)->text = TimeManager::GetTimeString(left);
}
}
