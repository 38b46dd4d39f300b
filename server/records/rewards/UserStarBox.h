#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The box that the player's stars fill.
struct UserStarBox : Record<UserStarBox>
{
    RECORD_FIELD(std::string, reward_turn_cnt); // Which box it is, counted from the first.
    RECORD_FIELD(std::string, modified);

    // Observers get it as a RecordPtr, while the model still holds the one before.
    void DecodeFromJson(const platform::JsonNode& inNode) override;
};
}
