#pragma once

#include "framework/core/settings/BuildEnums.h"
#include "platform/data/DateTime.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace game
{
// What the helpers of this folder ask of the layers above them. Each of those puts in its answers
// at start-up; until then the plain ones here stand.
struct CorePorts
{
    static CorePorts& it();

    // ---- Settings of the build
    EDeploy deploy = EDeploy::DEV;
    std::string clientVersion = "1.0.0";
    std::string slackChannelUrl;
    // By the name of what they lock. What has none gets a secret of its own: see PassPhrases.
    std::map<std::string, std::string, std::less<>> passPhrases;

    // ---- Static tables
    // The text in the player's language, or the key itself where it has none; nothing before a
    // language is loaded.
    std::function<std::optional<std::string>(std::string_view key)> localeText;
    std::function<std::string(std::string_view key)> systemsValue;

    // ---- The server's clock, and the same in its own time zone. 1970 before its first answer.
    std::function<platform::DateTime()> serverTime;
    std::function<platform::DateTime()> localServerTime;

    // ---- The player; empty before the login
    std::function<std::string()> userId;
    std::function<std::string()> nickname;
    std::function<std::string()> profileName;
    std::function<std::string()> guildName;

    CorePorts();
};
}
