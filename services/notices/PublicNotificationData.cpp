/*
 * Turns one JSON notice into typed fields and decides whether a given audience sees it at a given
 * time. Parsing happens once, in the constructor: word lists are kept in lower case, versions as
 * numbers. IsMeantFor brings the audience's version, country and tiers into the same form, and
 * every one of its conditions has to hold.
 */
#include "services/notices/PublicNotificationData.h"

#include "framework/core/text/StringHelper.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Text.h"
#include "services/notices/PublicNotificationCommon.h"

#include <algorithm>

namespace game
{
using namespace PublicNotificationCommon;
using platform::JsonNode;
using platform::ToLower;
using QELYAD::EMarket;

namespace
{
const std::string ALL = "all";

// Gives the words in lower case; an absent list is empty, and so doesn't hold the empty word.
std::set<std::string> WordsOf(const JsonNode& list)
{
    if (list.IsNone())
        return {};
    // Blanks go before the split, so " KR, us" gives "kr" and "us"; repeated words fall together
    // in the set.
    const std::string text = ToLower(RemoveJunkString(list.Text()));
    std::set<std::string> words;
    for (const std::string_view word : StringHelper::Split(text, ','))
        words.emplace(word);
    return words;
}

std::set<EMarket> MarketsOf(const JsonNode& list)
{
    std::set<EMarket> markets;
    for (const std::string& word : WordsOf(list))
        markets.insert(ParseEnum<EMarket>(platform::ToUpper(word)));
    return markets;
}
}

// Members are built in the order the header declares them, so actionParam has to stay declared
// before IsInAppUpdateNotification, which reads it.
PublicNotificationData::PublicNotificationData(const JsonNode& node)
    : id(node["id"].Int()),
      appId(node["app_id"].Int()),
      order(node["order"].Int()),
      startDate(ParseDateTime(node["start_date"].Text())),
      endDate(ParseDateTime(node["end_date"].Text())),
      markets(MarketsOf(node["markets"])),
      minVer(ParseVersion(node["min_ver"].Text())),
      maxVer(ParseVersion(node["max_ver"].Text())),
      tiers(WordsOf(node["tiers"])),
      minAge(node["min_age"].Int()),
      incCountryCodes(WordsOf(node["inc_country_codes"])),
      excCountryCodes(WordsOf(node["exc_country_codes"])),
      viewType(ParseEnum<QELYAD::EViewType>(node["view_type"].Text())),
      viewUrl(RemoveJunkString(node["view_url"].Text())),
      action(ParseEnum<QELYAD::EAction>(node["action"].Text())),
      actionParam(RemoveJunkString(node["action_param"].Text())),
      btLabel(node["bt_label"].Text()),
      IsInAppUpdateNotification(ToLower(actionParam) == "inappupdate"),
      placement(node["placement"].Int())
{
}

bool PublicNotificationData::IsMeantFor(const NoticeAudience& audience, const platform::DateTime& now) const
{
    const int64_t version = ParseVersion(audience.clientVersion);
    const std::string country = ToLower(audience.countryCode);
    const auto isMyTier = [this](const std::string& tier) { return tiers.contains(ToLower(tier)); };

    // Both dates belong to the period.
    const bool isDue = placement == audience.placement && startDate <= now && now <= endDate;
    const bool fitsApp =
        (appId == EVERY_APP || appId == audience.appId) && minVer <= version && version <= maxVer;
    const bool fitsMarket = markets.contains(EMarket::ALL) || markets.contains(audience.market);
    // Exclusion wins: with "all" included and "kr" excluded, a player from "KR" is refused. Among
    // the excluded, "all" has no special meaning.
    const bool fitsCountry = (incCountryCodes.contains(ALL) || incCountryCodes.contains(country)) &&
                             !excCountryCodes.contains(country);
    const bool fitsTier = tiers.contains(ALL) || std::ranges::any_of(audience.tiers, isMyTier);
    return isDue && fitsApp && fitsMarket && fitsCountry && fitsTier && audience.age >= minAge;
}

// Unlike the notice's market list, the market isn't put in upper case here, so its name has to
// match as written.
PublicNotificationAppData::PublicNotificationAppData(const JsonNode& node)
    : id(node["id"].Int()),
      app_id(node["app_id"].Int()),
      market(ParseEnum<EMarket>(node["market"].Text())),
      marketUrl(node["market_url"].Text()),
      open_scheme(node["open_scheme"].Text())
{
}
}
