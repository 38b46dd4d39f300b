#pragma once

#include "framework/core/json/JsonMapping.h"
#include "xpromo/statics/StaticBase.h"

#include <set>
#include <string>
#include <string_view>

namespace game::CrossPromotion
{
// One of the apps that promote each other.
struct App final : StaticBase
{
    int id = 0;
    std::string name; // "XP_APPNAME_" and this name in upper case make the key of the text that players read.
    std::string default_msg;
    std::string req_url;
    std::string google_url;
    std::string apple_url;
    std::string onestore_url;
    std::string exec_url; // Opens the installed app on iOS.
    std::string packageId;
    std::string onestore_packageId;
    std::string cash_img_url;
    std::string heart_img_url;
    int special_offer_enabled = 0;
    int enabled = 0;
    int min_age = 0;
    std::string country_codes; // "KR,JP"; without any, the app is shown nowhere

    void PostParse() override;
    bool IsAvailable(int age, std::string_view countryCode) const;
    bool _IsAvailableCountry(std::string_view countryCode) const;

    JSON_FIELDS(id, name, default_msg, req_url, google_url, apple_url, onestore_url, exec_url, packageId,
                onestore_packageId, cash_img_url, heart_img_url, special_offer_enabled, enabled, min_age,
                country_codes)

private:
    std::set<std::string> _countries;
};
}
