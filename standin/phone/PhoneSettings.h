#pragma once

#include "native/messages/NativeEnums.h"
#include "standin/phone/PhoneFile.h"

#include <map>

namespace standin
{
// What a desktop can't tell by itself.
struct PhoneSettings : PhoneFile<PhoneSettings>
{
    static constexpr std::string_view FILE = "settings.json";

    game::EInAppUpdate update = game::EInAppUpdate::NotAvailable;
    std::string language; // The English name; empty for this machine's language.
    std::string carrier;
    std::string launchLink;
    std::string installReferrer;
    std::vector<std::string> installedApps;
    bool grantsPermissions = true;                                 // What the player says when he is asked.
    std::map<std::string, game::EPermissionGrantType> permissions; // All that he has been asked for.
    bool hasPushService = true;

    JSON_FIELDS(update, language, carrier, launchLink, installReferrer, installedApps, grantsPermissions,
                permissions, hasPushService)
};
}
