#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/NamedEnum.h"

namespace game
{
// The store and the region that a build is for: `resources/PaymentSettings.json`.
struct QelPaymentSettings
{
    static constexpr std::string_view VERSION = "v5.0.0";
    static constexpr std::string_view SettingsAssetName = "PaymentSettings";

    NAMED_MEMBER_ENUM(MARKET, int, GOOGLE, ONESTORE, MYCARD, GALAXY, APPLE);
    enum class REGION
    {
        KR,
        JP,
        GLOBAL,
        EU,
    };

    static QelPaymentSettings& Instance();
    static MARKET Market() { return Instance().market; }

    MARKET market = MARKET::GOOGLE;
    REGION buildGroup = REGION::KR;
    bool isDebugMode = false;

    JSON_FIELDS(market, buildGroup, isDebugMode)

    // ---- Given by the interface, not used by the game
    static REGION BuildGroup() { return Instance().buildGroup; }
    static bool IS_DEBUG() { return Instance().isDebugMode; }
};
}
