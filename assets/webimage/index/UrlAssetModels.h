#pragma once

#include "framework/core/json/JsonMapping.h"

// The records of the index. Their times are milliseconds since 1970 as text.
namespace game
{
// A stored picture.
struct UrlAssetModelResourceInfo
{
    std::string url;
    std::string fileName;
    std::string created; // When it was last delivered.
    JSON_FIELDS(url, fileName, created)

    // A picture whose time can't be read never expires.
    bool IsExpired(double today, double limitTime) const
    {
        const std::optional<double> time = platform::ParseNumber<double>(created);
        return time && *time + limitTime < today;
    }
};

// An address that was asked for, whether or not its picture is stored.
struct UrlAssetModelUrlCacheInfo
{
    std::string url;
    std::string accessTime;
    JSON_FIELDS(url, accessTime)
};
}
