#pragma once

#include "puzzle/model/stage/TileObjectMapData.h"

#include <cstdint>
#include <vector>

namespace game
{
// What one spawner cell makes. Several rules for a cell form its sequence, in list order.
struct SpawnAssignData : IBaseData
{
    int32_t Index = 0;
    bool End = false;
    TileObjectMapData::ObjectData ObjectData;
    float SubTypeAddedRatio = 0;
    int32_t ExtraId = -1;
    int32_t MaxCount = 0;

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;
};

// The spawn rules of a view.
struct SpawnData : IBaseData
{
    // How many block colours the stage plays with. The stored form does not carry it.
    int32_t SetCount = 0;
    // Colours that must be among the spawned ones.
    std::vector<uint8_t> RespawnTypes;
    std::vector<SpawnAssignData> AssignData;
    int32_t ExtraId = -1;

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;
};
}
