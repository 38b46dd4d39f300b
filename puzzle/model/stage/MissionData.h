#pragma once

#include "puzzle/model/stage/IBaseData.h"

#include <cstdint>

namespace game
{
struct MissionData : IBaseData
{
    uint8_t Mode = 0;
    // The position of the targets in the stage's list.
    int32_t ExtraId = -1;

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;
};
}
