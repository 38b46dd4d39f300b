#pragma once

#include "puzzle/model/stage/IBaseData.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace game
{
// A list of object descriptions with counts.
struct TileObjectMapData : IBaseData
{
    struct ObjectData
    {
        uint8_t Attribute = 0;
        uint8_t Type = 0;
        uint8_t TypeValue = 0;
        uint8_t SubType = 0;
        uint8_t SubTypeValue = 0;
        int32_t Count = 0;

        bool operator==(const ObjectData&) const = default;
        platform::JsonNode ExportToJson() const;
        static ObjectData FromJson(const platform::JsonNode& node);
    };

    std::vector<ObjectData> Data;
    int32_t ExtraId = -1;

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;

protected:
    // The member under which the list is stored.
    virtual const char* Name() const { return "TileObjectMapData"; }
};

// What to collect, and how many of it.
struct MissionObjectMapData : TileObjectMapData
{
protected:
    const char* Name() const override { return "MissionObjectMapData"; }
};

// The kinds that spawners produce. `Count` is the most of a kind that the board may hold.
struct SpawnerObjectMapData : TileObjectMapData
{
protected:
    const char* Name() const override { return "SpawnerObjectMapData"; }
};

// An object list with an operator and a filter. The JSON form doesn't carry it.
struct InitializeObjectMapData : TileObjectMapData
{
    uint8_t OperatorType = 0;
    uint8_t FilterType = 0;
    uint8_t FilterSubType = 0;

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode&) override {}
};

// The object whose picture a spawner cell shows: its list holds exactly one entry.
struct InitializeSpawnMapData : TileObjectMapData
{
    int32_t Index = 0;

    static std::shared_ptr<InitializeSpawnMapData>
    GetExtraData(const std::vector<std::shared_ptr<InitializeSpawnMapData>>& list, int index);

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;
};
}
