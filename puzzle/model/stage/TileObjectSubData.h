#pragma once

#include "puzzle/model/stage/IBaseData.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace game
{
// What belongs to the obstacle of one cell besides its type: its group and the colours that damage it.
struct TileObjectSubData : IBaseData
{
    struct GroupedData
    {
        // This cell is the one that the whole group is handled by.
        bool IsParent = false;
        // One byte: a group's parent lies in the first 256 cells.
        uint8_t ParentIndex = 0;
        // The size in cells; 0 if not given.
        uint8_t WidthSize = 0;
        uint8_t HeightSize = 0;
    };

    struct DamageByBlockColorData
    {
        std::vector<int32_t> ColorValueArr;
    };

    int32_t Index = -1;
    GroupedData GroupData;
    DamageByBlockColorData ColorDamageData;

    // A copy of the first entry for the cell, or none: the obstacle's look changes its colours in play.
    static std::shared_ptr<TileObjectSubData>
    GetExtraData(const std::vector<std::shared_ptr<TileObjectSubData>>& list, int index);
    // Has the same group and colours, but no cell yet.
    std::shared_ptr<TileObjectSubData> Clone() const;

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;
};
}
