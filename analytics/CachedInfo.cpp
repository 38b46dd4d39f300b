/*
 * Supplies account values for analytics, with Preferences as a second source while the server
 * model has none. Save writes what the getters return, and SendGameServerLogin calls it, so that a
 * later run can answer before its model is filled. Since Save goes through the same getters, a
 * value missing from the model is written back from the saved one and not blanked.
 */
#include "analytics/CachedInfo.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Preferences.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/UserInfo.h"
#include "server/statics/shop/Payment.h"

namespace game::AnalyticsHelper::CachedInfo
{
using platform::Preferences;
using ServerStatics::Payment;

namespace
{
constexpr std::string_view USER_ID = "Analytics.UserId";
constexpr std::string_view LAST_DATE = "Analytics.LastDate";
constexpr std::string_view CREATED = "Analytics.Created";
constexpr std::string_view LAST_ATTEND_DATE = "Analytics.LastAttendDate";
constexpr std::string_view PAID_CASH = "Analytics.PaidCash";
constexpr std::string_view LEVEL = "Analytics.Level";

std::string OrSaved(const std::string& value, std::string_view key)
{
    return QelExtensionMethod::IsNullOrEmpty(value) ? Preferences::Current().Text(key) : value;
}

// A player who never paid has no statistics either, and must not get those of the last one on this device.
bool KnowsPurchases()
{
    // The user's id tells whether the model is filled. With it, a total of zero counts as a real
    // answer; without it, the saved values are used.
    return !ServerModel::Instance().user_info()->id().empty();
}
}

std::string UserId()
{
    return OrSaved(ServerModel::Instance().user_info()->id(), USER_ID);
}

std::string Cohort()
{
    return "t0";
}

std::string LastDate()
{
    // For a known user the model's date is returned even when it is empty, unlike in OrSaved.
    return KnowsPurchases() ? Payment::GetLastestPaymentDate() : Preferences::Current().Text(LAST_DATE);
}

std::string Country()
{
    return "KR";
}

std::string Created()
{
    return OrSaved(ServerModel::Instance().user_info()->created(), CREATED);
}

std::string LastAttendDate()
{
    return Preferences::Current().Text(LAST_ATTEND_DATE);
}

int PaidCash()
{
    if (!KnowsPurchases())
        return Preferences::Current().Int(PAID_CASH);
    // Capped before the cast, since the total has 64 bits: 3,000,000,000 becomes 2,147,483,647 and
    // not a negative number.
    return static_cast<int>(std::min<int64_t>(Payment::GetTotalPaymentValue(), INT32_MAX));
}

int Level()
{
    const int stage = ServerModel::Instance().currentStage();
    // Only a negative stage means that the model has none; 0 is returned as it is.
    return stage < 0 ? Preferences::Current().Int(LEVEL) : stage;
}

int Loginpastdays()
{
    const auto last = ServerTime::ParseUtc(LastAttendDate());
    // A date that is missing or cannot be parsed counts as 0 days.
    return last ? (ServerTime::Now() - *last).Days() : 0;
}

void Save()
{
    Preferences& preferences = Preferences::Current();
    preferences.Set(USER_ID, UserId());
    preferences.Set("Analytics.Cohort", Cohort());
    preferences.Set(LAST_DATE, LastDate());
    preferences.Set("Analytics.Country", Country());
    preferences.Set(CREATED, Created());
    preferences.Set(LAST_ATTEND_DATE, LastAttendDate());
    preferences.Set(PAID_CASH, PaidCash());
    preferences.Set(LEVEL, Level());
    preferences.Set("Analytics.Loginpastdays", Loginpastdays());
}
}
