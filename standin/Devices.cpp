#include "standin/Devices.h"

#include "standin/ads/Ads.h"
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
    game::QelAccount::HostKit::Use(std::make_shared<HostPlatform>());
}
}
