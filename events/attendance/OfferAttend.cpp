/*
 * Lobby icon that, when pressed, opens the box popup and hands it the server's attendance rewards
 * as its "reward" parameter.
 */
#include "events/attendance/OfferAttend.h"

#include "events/attendance/PopupAttendance.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "server/statics/events/AttendRewardS2.h"
#include "shell/rewards/GrantedRewards.h"

namespace game
{
FIELDS(OfferAttend, ANI_Box)

void OfferAttend::OnFirstFrame()
{
    IdleByChance(*ANI_Box);
}

void OfferAttend::OnButtonEvent(platform::Button& button)
{
    PopupManager& popups = PopupManager::Instance();
    if (!popups.Has(typeid(PopupAttendance)))
        popups.Show<PopupAttendance>(
            {}, {},
            QELCommon::Hash(PopupAttendance::KEY_REWARD, ServerStatics::AttendRewardS2::GetAttendData()),
            false);
    // Stands outside the check, so it also runs on a press that finds the popup open already.
    TakeGranted();
}
}
