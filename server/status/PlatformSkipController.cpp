/*
 * Reads the skip list into two flat lists of entries and answers from them whether a service is
 * off for an asker. Init fills both through ReadSection, and IsSkip runs the same Matches over
 * each, with a different test for the targets. A service is skipped when a rule matches and no
 * white-list entry does.
 */
#include "server/status/PlatformSkipController.h"

#include "framework/core/log/QelPluginLogger.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Text.h"

#include <algorithm>

namespace game
{
using platform::JsonNode;
using platform::ToLower;

namespace
{
constexpr std::string_view ALL = "all";

// A single "all" gives every system at once, whatever stands beside it. Names that are no EOSKey
// are passed over, and an entry left without keys matches nobody.
std::vector<EOSKey> ReadOSKeys(const JsonNode& texts)
{
    std::vector<EOSKey> keys;
    for (const JsonNode& text : texts.Items())
    {
        const std::string name = ToLower(text.Text());
        if (name == ALL)
            return {EOSKey::a, EOSKey::i, EOSKey::e};
        if (const auto key = platform::EnumValue<EOSKey>(name))
            keys.push_back(*key);
    }
    return keys;
}

std::vector<std::string> ReadTexts(const JsonNode& array)
{
    std::vector<std::string> texts;
    for (const JsonNode& text : array.Items())
        texts.push_back(text.Text());
    return texts;
}
}

void PlatformSkipController::Init(const JsonNode& file)
{
    if (_isInited || !file.IsObject())
        return;
    // Only logged: the white list is still read, and the controller counts as filled afterwards.
    if (!file["platform_skip_list"].IsObject())
        QelPluginLogger::Verbose("QelServerStatusChecker", "PlatformSkipController", "Init",
                                 "End. not found platform_skip_list node.");
    _skipList = ReadSection(file["platform_skip_list"], "skip_list", "countries");
    _whiteList = ReadSection(file["white_list"], "white_list", "device_ids");
    _isInited = true;
}

// The key names are built from listKey: "skip_list" reads "default_skip_list" for all apps, then
// "add_skip_list", whose projects each hold a "skip_list" of their own.
PlatformSkipController::Entries PlatformSkipController::ReadSection(const JsonNode& section,
                                                                    const std::string& listKey,
                                                                    std::string_view targetsKey)
{
    Entries entries;
    const auto read = [&](const JsonNode& list, const std::string& project)
    {
        for (const JsonNode& entry : list.Items())
        {
            const auto type =
                platform::EnumValue<ESkipPlatformType>(platform::ToUpper(entry["platform_name"].Text()));
            // An entry with an unknown service name is dropped, so a newer list can name services
            // that this build doesn't have.
            if (type && *type != ESkipPlatformType::UNKNOWN)
                entries.push_back(
                    {project, *type, ReadOSKeys(entry["os_keys"]), ReadTexts(entry[targetsKey])});
        }
    };

    read(section["default_" + listKey], "");
    for (const JsonNode& project : section["add_" + listKey].Items())
    {
        // A project without a name is left out, because an empty name would make its entries hold
        // for all apps.
        if (const std::string name = ToLower(project["project_name"].Text()); !name.empty())
            read(project[listKey], name);
    }
    return entries;
}

bool PlatformSkipController::IsSkip(ESkipPlatformType type, const Asker& asker) const
{
    // With a rule for "KR", an asker from "kr" is skipped, unless his device id is in a matching
    // white-list entry. Ids are compared exactly, letter case included.
    const auto isCountry = [&](const std::string& name)
    { return name == ALL || platform::EqualsNoCase(name, asker.country); };
    const auto isDevice = [&](const std::string& id) { return id == asker.deviceId; };
    return Matches(_skipList, type, asker, isCountry) && !Matches(_whiteList, type, asker, isDevice);
}

// All four conditions must hold within one entry. An entry without targets never matches.
bool PlatformSkipController::Matches(const Entries& entries, ESkipPlatformType type, const Asker& asker,
                                     const std::function<bool(const std::string&)>& isMeant)
{
    const std::string app = ToLower(asker.appName);
    return std::ranges::any_of(entries,
                               [&](const Entry& entry)
                               {
                                   return (entry.projectName.empty() || entry.projectName == app) &&
                                          entry.type == type &&
                                          std::ranges::count(entry.osKeys, asker.osKey) > 0 &&
                                          std::ranges::any_of(entry.targets, isMeant);
                               });
}
}
