/*
 * Runs the attendance icon: a press opens the popup, and on each tick that finds a gift due, the
 * lobby's due popups are asked again.
 */
#include "events/week/OfferEventAttend.h"

#include "events/week/EventAttendHelper.h"
#include "events/week/PopupEventAttend.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"
#include "shell/due/Due.h"

namespace game
{
FIELDS(OfferEventAttend)

void OfferEventAttend::OnNewSecond()
{
    FigureIcon::OnNewSecond();
    if (EventAttendHelper::IsNeedReward().isDue)
        Due::AskAgain();
}

void OfferEventAttend::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupEventAttend>();
}
}
