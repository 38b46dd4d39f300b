/*
 * Turns the server's raw numbers and texts into typed values and compares a local promotion with
 * an answered one.
 */
#include "xpromo/promos/UserPromo.h"

#include "xpromo/helpers/DateWindow.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"

namespace game::CrossPromotion
{
namespace
{
template <class E>
E KnownOr(int number, E fallback)
{
    const E value = static_cast<E>(number);
    // A number without a name in the enum gives the fallback, so an unknown status reads as none.
    return platform::EnumName(value).empty() ? fallback : value;
}
}

void UserPromo::PostDecode()
{
    _requestType = KnownOr(type, RequestType::None);
    _status = KnownOr(status, Status::none);
}

int UserPromo::Value() const
{
    return Util::IntValue(val);
}

void UserPromo::SetValue(int value)
{
    val = std::to_string(value);
    valueChanged = true;
}

bool UserPromo::IsAheadOf(const UserPromo& answer) const
{
    // Equal values are not ahead, so the answer then replaces the local promotion.
    return valueChanged && status == answer.status && Value() > answer.Value();
}

bool UserPromo::ShowedWasRewarded() const
{
    return val == std::to_string(SHOWED_WAS_REWARDED_VALUE);
}

bool UserPromo::IsExpired(platform::DateTime now) const
{
    // Asked in this order, so dates are only read where something can expire.
    return !Manager::Instance().IsIos() && !Util::IsNullOrEmpty(expired) && !IsBetween(now, created, expired);
}

std::string UserPromo::Description() const
{
    const auto xpromo = Manager::Instance().GetXpromo(promo_id);
    return xpromo ? xpromo->desc : "";
}
}
