/*
 * Tells whether an offer is open: not on iOS, within its dates, and with a version comparison that
 * gives exactly google_chk.
 */
#include "xpromo/statics/SpecialOffer.h"

#include "xpromo/helpers/DateWindow.h"
#include "xpromo/manager/Manager.h"

namespace game::CrossPromotion
{
bool SpecialOffer::IsAvailable(platform::DateTime now) const
{
    const Manager& manager = Manager::Instance();
    return !manager.IsIos() && IsBetween(now, started, ended) &&
           google_chk == manager.CompareVersion(google_c_ver);
}
}
