/*
 * Works out when the guild shop is next renewed, at one of two times a day, and which slots are
 * bought. The renewal time is fixed when decoding or by SetInitTime and doesn't move on by itself.
 */
#include "server/records/guild/UserFamilyShopData.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

using namespace platform;

namespace game::ServerDatas
{
namespace
{
// Reads a value such as "21:00:00". What is missing or no number is 0.
TimeSpan TimeOfDay(std::string_view key, std::string_view fallback)
{
    std::vector<std::string> parts = ServerStatics::Systems::GetOrDefault(key, fallback).arrayValue(':');
    // Exactly three parts are needed for the scale to fit: "21:00" is then read as 21:00:00, or
    // 75600 seconds.
    parts.resize(3);
    double seconds = 0;
    for (const std::string& part : parts)
        seconds = seconds * 60 + QelExtensionMethod::ToInt(part);
    return std::clamp(TimeSpan::FromSeconds(seconds), TimeSpan(), TimeSpan::FromDays(1));
}
}

void UserFamilyShopData::DecodeFromJson(const JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    SetInitTime();
}

void UserFamilyShopData::SetInitTime()
{
    const ServerTime now = ServerTime::Now();
    const ServerTime first = now.Midnight() + TimeOfDay(ESystem::FAM_SHOP_INIT_TIME_1, "11:00:00");
    const ServerTime second = now.Midnight() + TimeOfDay(ESystem::FAM_SHOP_INIT_TIME_2, "21:00:00");
    // With the fallback times, 10:00 gives 11:00, 15:00 gives 21:00, and 22:00 gives 11:00
    // tomorrow.
    if (now < first)
        _expireTime = first;
    else
        _expireTime = now < second ? second : first + TimeSpan::FromDays(1);
}

TimeSpan UserFamilyShopData::GetLeftTime() const
{
    return _expireTime == ServerTime() ? TimeSpan{-1} : _expireTime - ServerTime::Now();
}

bool UserFamilyShopData::IsBuy(int slotId) const
{
    // A slot that the table doesn't know counts as bought.
    if (!Statics::Instance().family_shop.Find(slotId))
        return true;
    // Whole ids are compared, so slot 1 isn't found in "11,12".
    return std::ranges::count(StringHelper::Split(_bought_slot, ','), std::to_string(slotId)) > 0;
}
}
