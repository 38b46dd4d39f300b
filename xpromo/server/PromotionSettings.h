#pragma once

#include "framework/core/json/JsonMapping.h"

#include <string>

namespace game::CrossPromotion
{
// Where the promotion servers are: `resources/PromotionSettings.json`. The addresses end with a slash, and
// {0} stands for the language.
struct PromotionSettings
{
    static constexpr std::string_view SettingsAssetName = "PromotionSettings";

    std::string developmentUrl;
    std::string stagingUrl;
    std::string serviceUrl;

    JSON_FIELDS(developmentUrl, stagingUrl, serviceUrl)
};
}
