/*
 * Stamps a record with the time of its refresh and the time it goes stale, Lifetime() later, and
 * carries both through JSON as texts.
 */
#include "server/records/base/ExpireChecker.h"

#include "framework/core/settings/QelBuildSettings.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

using namespace platform;

namespace game::ServerDatas
{
namespace
{
constexpr const char* UPDATED_KEY = "ExpUpdated";
constexpr const char* EXPIRED_KEY = "ExpExpired";
constexpr int SERVICE_MINUTES = 480;
}

bool ExpireChecker::IsExpired() const
{
    // The end itself counts as expired, so with a lifetime of 0 a record is stale from the moment
    // of its stamp.
    return _expUpdated == ServerTime() || _expExpired <= ServerTime::Now();
}

void ExpireChecker::UpdateExpireChecker()
{
    _expUpdated = ServerTime::Now();
    _expExpired = _expUpdated + Lifetime();
}

TimeSpan ExpireChecker::Lifetime() const
{
    // Without a value in the table, a record lasts 480 minutes in a service build and 0 in others.
    // A negative value counts as 0.
    const int minutes = ServerStatics::Systems::GetValue(ESystem::SERVER_MODEL_CACHE_UPDATE_INTERVAL_MINS,
                                                         QelBuildSettings::IsService() ? SERVICE_MINUTES : 0);
    return TimeSpan::FromMinutes(std::max(minutes, 0));
}

void ExpireChecker::DecodeExpiry(const JsonNode& json)
{
    const auto updated = ServerTime::Parse(json[UPDATED_KEY].Text());
    const auto expired = ServerTime::Parse(json[EXPIRED_KEY].Text());
    // One unreadable time discards both, so that a pair is not mixed from two stamps.
    if (!updated || !expired)
    {
        UpdateExpireChecker();
        return;
    }
    _expUpdated = *updated;
    _expExpired = *expired;
}

void ExpireChecker::EncodeExpiry(JsonNode& json) const
{
    json.Set(UPDATED_KEY, _expUpdated.ToText());
    json.Set(EXPIRED_KEY, _expExpired.ToText());
}
}
