/*
 * Owns the one shared set of tables and answers questions about it. A server's answer goes through
 * Parse, which decodes and filters it by way of ParseFromCache and then saves it; tables from the
 * cache enter at ParseFromCache and aren't saved again. The filter touches only the typed rows, so
 * the cache keeps those of other clients as well. The version switches read rows of the systems
 * table, and a missing row means off.
 */
#include "server/statics/Statics.h"

#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QELCommon.h"
#include "platform/scene/Global.h"
#include "platform/time/Task.h"
#include "server/statics/StaticsHelper.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "server/statics/events/Events.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/NoticeData.h"
#include "server/statics/service/Systems.h"
#include "server/statics/shop/Payment.h"

namespace game
{
namespace
{
constexpr int SAVE_DELAY_MS = 33;

// Waits, so as not to write in the frame that has decoded the tables.
platform::Task<> WriteSoon(Bytes bytes)
{
    // The coroutine takes the bytes by value, because SaveCacheFile has returned by the time the
    // delay ends.
    co_await platform::Delay(SAVE_DELAY_MS);
    StaticsHelper::CacheFile(bytes);
}
}

Statics& Statics::Instance()
{
    static platform::Global<Statics> instance;
    return *instance;
}

void Statics::Parse(const platform::JsonNode& in)
{
    // An empty answer would otherwise clear the versions and cause a needless write.
    if (in.Members().IsEmpty())
        return;
    ParseFromCache(in);
    SaveCacheFile();
}

void Statics::ParseFromCache(const platform::JsonNode& in)
{
    QelServerStatics::Parse(in);
    // Has to follow the decoding, which refills the tables with rows for every audience.
    SetAvailability(ServerStatics::Audience::OfThisBuild());
}

void Statics::SaveCacheFile() const
{
    // The tables are encrypted at once and only the write waits, so the file shows them as they
    // are now. If the cipher fails, the older file stays.
    if (auto bytes = StaticsHelper::ToStream(_jsonClass))
        WriteSoon(std::move(*bytes));
}

void Statics::SetAvailability(const ServerStatics::Audience& client)
{
    const auto isAvailable = [&](const auto& row) { return row.CheckAvailability(client); };
    assetbundle_url.KeepOnly(isAvailable);
    events.KeepOnly(isAvailable);
    payment.KeepOnly(isAvailable);
    notice_data.KeepOnly(isAvailable);
}

std::string Statics::GetSystemsValue(std::string_view key) const
{
    const auto row = systems.Find(key);
    return row ? row->value : "";
}

void Statics::LoadLocalStatics(std::function<void()> done)
{
    // Makes the locale object first, so that it exists even if no tables can be read.
    AllocLocale();
    StaticsHelper::CacheLoad(std::move(done));
}

int Statics::GetStageCount() const
{
    const auto limit = systems.Find(ESystem::STAGE_ENABLE_LIMIT_GOOGLE);
    // With a limit of 300 and 320 rows, players get 300 and developers 320. Without a limit
    // everyone gets the number of rows.
    return limit && !QelBuildSettings::IsDev() ? limit->intValue() : stage.Count();
}

bool Statics::IsMaxStage(int number) const
{
    const auto limit = systems.Find(ESystem::STAGE_ENABLE_LIMIT_GOOGLE);
    // Here the limit holds for developers too: with a limit of 300, stage 300 is still allowed and
    // 301 is beyond.
    return number > (limit ? limit->intValue() : GetStageCount());
}

bool Statics::IsEnabledRemoteReport() const
{
    const auto from = systems.Find(ESystem::REMOTE_REPORT_CLIENT_VERSION);
    // The value "0" switches reports off for every version.
    return from && from->value != "0" && QELCommon::CompareVersion(from->value) >= 0;
}

bool Statics::IsEnabledCoupon()
{
    const auto from = Instance().systems.Find(ESystem::COUPON_VERSION_GOOGLE);
    return from && QELCommon::CheckVersion(QELCommon::CLIENT_VERSION(), from->value) >= 0;
}

bool Statics::IsEnabledOutstoreSdk() const
{
    const auto from = systems.Find(ESystem::OUTSTORE_ENABLE_VERSION);
    return from && QELCommon::CompareVersion(from->value) >= 0;
}

bool Statics::IsExaminModeOutstoreSdk() const
{
    // Depends on the build's settings alone, not on what the server sends.
    return QelBuildSettings::OUTSTORE_INSPECTION_MODE();
}

std::string Statics::GetMarketVersion() const
{
    return GetSystemsValue(ESystem::AOS_MARKET_VERSION);
}
}
