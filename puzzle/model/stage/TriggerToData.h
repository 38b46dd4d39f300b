#pragma once

#include "puzzle/model/stage/IBaseData.h"

#include <cstdint>
#include <vector>

namespace game
{
// An action between cells.
struct TriggerToData : IBaseData
{
    int32_t Type = 0;
    int32_t Index = -1;
    int32_t Order = 0;
    int32_t To = -1;
    int32_t ExtraId = -1;

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;
};

// A warp: what enters at `From` leaves at `To`.
struct TriggerFromToData : TriggerToData
{
    int32_t From = -1;

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;
};

// A trigger that is made in play: the JSON form doesn't carry it.
struct PlayedTriggerData : TriggerToData
{
    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode&) override {}
};

struct TriggerChangeViewData : PlayedTriggerData
{
    int32_t ViewNum = 0;
};

struct TriggerChangeRoadData : PlayedTriggerData
{
    uint8_t CharacterType = 0;
    int32_t RoadOrder = 0;
};

// Acts on a list of cells.
struct TriggerIndicesData : PlayedTriggerData
{
    std::vector<int32_t> Indices;
};
}
