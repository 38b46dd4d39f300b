#pragma once

#include "standin/phone/PhoneFile.h"

#include <map>

namespace standin
{
// How far the player has come in other apps, by their packages. PhoneSettings knows which are installed.
struct AppProgress : PhoneFile<AppProgress>
{
    static constexpr std::string_view FILE = "apps.json";

    std::map<std::string, int> stages;
    JSON_FIELDS(stages)
};

// From now on the game finds other apps on this phone, and their pages in its store. All are made up.
void UseOtherApps();
}
