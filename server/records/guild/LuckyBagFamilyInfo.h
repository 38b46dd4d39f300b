#pragma once

#include "framework/core/text/QelExtensionMethod.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The bag as the server sends it.
struct QelLuckyBagFamilyInfo : Record<QelLuckyBagFamilyInfo>
{
    RECORD_FIELD(std::string, lucky_coin);
    RECORD_FIELD(std::string, count); // The number of members.
    RECORD_FIELD(std::string, shared);
};

// The coins that a guild's members share. It is read, and encoded, in a tidier form than it comes.
struct LuckyBagFamilyInfo : QelLuckyBagFamilyInfo
{
    std::string lucky_coin() const { return std::to_string(QelExtensionMethod::ToInt(_lucky_coin)); }
    std::string count() const { return std::to_string(QelExtensionMethod::ToInt(_count)); }
    std::string shared() const { return _shared == "false" ? "" : _shared; } // Empty until it was shared.

    platform::JsonNode EncodeAsJson() const override
    {
        platform::JsonNode json = platform::JsonNode::Object();
        json.Set("lucky_coin", lucky_coin());
        json.Set("count", count());
        json.Set("shared", shared());
        return json;
    }
};
}
