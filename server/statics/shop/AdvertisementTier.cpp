/*
 * Sorts a month's payment into an ad tier: the first row whose version rule and payment range both
 * fit decides, and 0 means that none does.
 */
#include "server/statics/shop/AdvertisementTier.h"

#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "server/statics/Statics.h"

namespace game::ServerStatics
{
using QelExtensionMethod::IntValue;

bool AdvertisementTier::CheckVersionEnabled() const
{
    return QELCommon::CompareVersion(google_c_ver) == google_chk;
}

bool AdvertisementTier::CheckTierCondition(int amount) const
{
    // With "0:5000" an amount of 5000 fits but 0 doesn't, so "5000:9000" can follow without
    // overlap.
    const auto bounds = StringHelper::Split(payment_amount, ':');
    return bounds.size() >= 2 && IntValue(bounds[0]) < amount && amount <= IntValue(bounds[1]);
}

int AdvertisementTier::GetTier(int monthlyPayment)
{
    const auto fitting = Statics::Instance().advertisement_tier.First(
        [&](const AdvertisementTier& row)
        { return row.CheckVersionEnabled() && row.CheckTierCondition(monthlyPayment); });
    return fitting ? fitting->tier : 0;
}
}
