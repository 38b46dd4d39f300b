#pragma once

#include "standin/phone/PhoneFile.h"

namespace standin
{
// How the ads of this machine behave.
struct AdSettings : PhoneFile<AdSettings>
{
    static constexpr std::string_view FILE = "ads.json";

    int seconds = 5;
    std::string fails; // "start", "load", "show", "play", "tracker", or nothing

    JSON_FIELDS(seconds, fails)
};

// The ad kit shows a little interlude of our own, and the tracker writes its impressions into a journal.
void UseAds();
}
