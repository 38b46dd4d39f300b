#pragma once

#include "framework/core/settings/BuildEnums.h"
#include "server/status/ESkipPlatformType.h"

#include <functional>
#include <string>
#include <vector>

namespace platform
{
class JsonNode;
}

namespace game
{
// The skip list as it was read: rules that switch a service off by system and country, and a white list
// of devices that keep it all the same. Both have entries for all apps and entries for one.
class PlatformSkipController
{
public:
    struct Asker
    {
        EOSKey osKey = EOSKey::e;
        std::string country; // Its letter case doesn't matter, nor does that of the app's name.
        std::string appName;
        std::string deviceId;
    };

    void Init(const platform::JsonNode& file); // Only the first call after a Release counts.
    void Release() { *this = {}; }
    bool IsSkip(ESkipPlatformType type, const Asker& asker) const;

private:
    struct Entry
    {
        std::string projectName; // Lower case; empty for all apps.
        ESkipPlatformType type = ESkipPlatformType::UNKNOWN;
        std::vector<EOSKey> osKeys;
        std::vector<std::string> targets; // A rule's countries, or the white list's devices.
    };
    using Entries = std::vector<Entry>;

    static Entries ReadSection(const platform::JsonNode& section, const std::string& listKey,
                               std::string_view targetsKey);
    static bool Matches(const Entries& entries, ESkipPlatformType type, const Asker& asker,
                        const std::function<bool(const std::string&)>& isMeant);

    Entries _skipList;
    Entries _whiteList;
    bool _isInited = false;
};
}
