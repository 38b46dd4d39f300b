#pragma once

#include "puzzle/model/stage/IBaseData.h"

#include <cstdint>
#include <vector>

namespace game
{
// An ordered list of cells, in which a cell may appear twice.
struct CellListData : IBaseData
{
    int32_t Order = 0;
    std::vector<int32_t> Indices;
    int32_t ExtraId = -1;

    bool IsEmpty() const { return Indices.empty(); }
    void AddIndices(int index) { Indices.push_back(index); }
    bool Contains(int index) const;
    // Removes the first occurrence.
    void RemoveIndices(int index);
};

// The cells of one obstacle that acts as a whole, such as an accordion.
struct ObjectGroupIndicesData : CellListData
{
    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;
};

// The path of a character. No stored stage holds one.
struct RoadData : CellListData
{
    uint8_t CharacterType = 0;
};
}
