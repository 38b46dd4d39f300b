#include "standin/Devices.h"

#include "standin/ads/Ads.h"
#include "standin/phone/Phone.h"
#include "standin/reports/Reports.h"

namespace standin
{
void UseDevices()
{
    UsePhone();
    UseReports();
    UseAds();
}
}
