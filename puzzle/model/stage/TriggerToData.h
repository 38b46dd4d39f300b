#pragma once

#include "puzzle/model/stage/IBaseData.h"

#include <cstdint>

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

// Changes to another view. Made in play, never stored.
struct TriggerChangeViewData : TriggerToData
{
    int32_t ViewNum = 0;
};
}
