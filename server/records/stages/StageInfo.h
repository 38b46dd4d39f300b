#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// How far the player has come, and how many stages he holds at each number of stars.
struct StageInfo : Record<StageInfo>
{
    RECORD_FIELD(std::string, season);
    RECORD_FIELD(int, current_stage);
    RECORD_FIELD(int, current_episode);
    RECORD_FIELD(std::string, star1_cnt);
    RECORD_FIELD(std::string, star2_cnt);
    RECORD_FIELD(std::string, star3_cnt);
    RECORD_FIELD(std::string, star4_cnt);
    RECORD_FIELD(std::string, star5_cnt);
    RECORD_FIELD(std::string, etc_star1_cnt); // These three count the stages that are kept apart.
    RECORD_FIELD(std::string, etc_star2_cnt);
    RECORD_FIELD(std::string, etc_star3_cnt);

    // Observers get it as a RecordPtr, while the model still holds the one before.
    void DecodeFromJson(const platform::JsonNode& inNode) override;

    int64_t totalStarCount() const;
};
}
