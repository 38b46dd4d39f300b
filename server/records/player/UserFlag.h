#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// Something that the server remembers for the client. EUserFlag.h names the keys.
struct UserFlag : Record<UserFlag>
{
    RECORD_FIELD(std::string, key);
    RECORD_FIELD(std::string, value);
    RECORD_FIELD(std::string, updated);

    // The two flags about joining a guild are handed on to its pages.
    void DecodeFromJson(const platform::JsonNode& inNode) override;
};
}
