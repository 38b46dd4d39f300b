#pragma once

#include "platform/data/DateTime.h"
#include "services/notices/NoticeEnums.h"

#include <set>
#include <string>
#include <vector>

namespace platform
{
class JsonNode;
}

namespace game
{
// Who is about to be shown notices, and at which point of the start-up.
struct NoticeAudience
{
    QELYAD::EMarket market = QELYAD::EMarket::UNKNOWN;
    std::string clientVersion;
    std::vector<std::string> tiers;
    int age = 0;
    int appId = 0;
    int placement = 0;
    std::string countryCode;
};

// One notice of the notice file. What limits its audience lets nobody through where it is absent.
struct PublicNotificationData
{
    static constexpr int EVERY_APP = 999;

    explicit PublicNotificationData(const platform::JsonNode& node);
    bool IsMeantFor(const NoticeAudience& audience, const platform::DateTime& now) const;

    int id;
    int appId;
    int order;
    platform::DateTime startDate;
    platform::DateTime endDate;
    std::set<QELYAD::EMarket> markets;
    int64_t minVer;
    int64_t maxVer;
    std::set<std::string> tiers;
    int minAge;
    std::set<std::string> incCountryCodes;
    std::set<std::string> excCountryCodes;
    QELYAD::EViewType viewType;
    std::string viewUrl;
    QELYAD::EAction action;
    std::string actionParam;
    std::string btLabel;
    bool IsInAppUpdateNotification;
    int placement;
};

// Another app of the maker's in one market, which a notice may open.
struct PublicNotificationAppData
{
    explicit PublicNotificationAppData(const platform::JsonNode& node);

    int id;
    int app_id;
    QELYAD::EMarket market;
    std::string marketUrl;
    std::string open_scheme; // On Android it is the package name.
};
}
