/*
 * Puts this machine's own kits in place of those the game reaches a phone through, one group after
 * another.
 */
#include "standin/Devices.h"

#include "standin/ads/Ads.h"
#include "standin/apps/OtherApps.h"
#include "standin/host/HostPlatform.h"
#include "standin/phone/Phone.h"
#include "standin/reports/Reports.h"
#include "standin/store/Store.h"

namespace standin
{
void UseDevices()
{
    UsePhone();
    UseReports();
    UseAds();
    UseStore();
    UseOtherApps();
    game::QelAccount::HostKit::Use(std::make_shared<HostPlatform>());
}
}
