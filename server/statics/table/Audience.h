#pragma once

#include <string>
#include <string_view>

namespace game::ServerStatics
{
// A client, as far as rows tell whom they are meant for.
struct Audience
{
    std::string clientVersion;
    std::string country;
    std::string market;

    // Its country is "KR" wherever the device is.
    static Audience OfThisBuild();

    // Lists have commas between their names; letter case and blanks don't count, and "ALL" holds for
    // everyone.
    bool LivesIn(std::string_view countries) const;
    bool BuysIn(std::string_view markets) const;
    bool HasVersion(std::string_view lowest, std::string_view highest) const;
};
}
