#pragma once

#include "platform/scene/Vec.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/stage/BaseDataList.h"
#include "puzzle/model/stage/SpawnData.h"

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

namespace game
{
struct TileData
{
    // The cell belongs to the play field.
    bool IsAllowedControl = false;
};

// One view of a stage's board. Cells are counted from the top left, row by row: x + y * Col.
struct ViewData : IBaseData, BaseDataList
{
    // One value for each cell, by layer code. A layer that the view doesn't use has no entry.
    using LayerTable = std::map<uint8_t, std::vector<uint8_t>>;

    int32_t ViewNum = 0;
    int32_t Col = 0;
    int32_t Row = 0;
    // How far the drawn board is shifted, in half cells.
    int32_t OffsetCol = 0;
    int32_t OffsetRow = 0;
    // How the board changes into this view.
    uint8_t TransitionType = 0;
    // The cell in the top left corner of the screen window when the view starts.
    platform::Vec2 LeftTopWorldCoord;
    std::vector<game::TileData> TileData;
    std::shared_ptr<game::SpawnData> SpawnData;
    LayerTable TileObjectTypeData;
    LayerTable TileObjectValueData;

    int TileCount() const { return Col * Row; }

    // 0 if the view has no such layer or cell; there, setting does nothing.
    uint8_t GetTileObjectType(int layer, int index) const { return Get(TileObjectTypeData, layer, index); }
    uint8_t GetTileObjectValue(int layer, int index) const { return Get(TileObjectValueData, layer, index); }
    void SetTileObjectType(int layer, int index, uint8_t value)
    {
        Set(TileObjectTypeData, layer, index, value);
    }
    void SetTileObjectValue(int layer, int index, uint8_t value)
    {
        Set(TileObjectValueData, layer, index, value);
    }

    // clang-format off
    uint8_t GetBlockType(int i) const { return GetTileObjectType(ETileObjectAttr::BLOCK, i); }
    uint8_t GetBlockTypeValue(int i) const { return GetTileObjectValue(ETileObjectAttr::BLOCK, i); }
    uint8_t GetBlockSubType(int i) const { return GetTileObjectType(ETileObjectAttr::BLOCK_SUB, i); }
    uint8_t GetBlockSubTypeValue(int i) const { return GetTileObjectValue(ETileObjectAttr::BLOCK_SUB, i); }
    uint8_t GetBoardType(int i) const { return GetTileObjectType(ETileObjectAttr::BOARD, i); }
    uint8_t GetBoardTypeValue(int i) const { return GetTileObjectValue(ETileObjectAttr::BOARD, i); }
    uint8_t GetBoardSubType(int i) const { return GetTileObjectType(ETileObjectAttr::BOARD_SUB, i); }
    uint8_t GetBoardSubTypeValue(int i) const { return GetTileObjectValue(ETileObjectAttr::BOARD_SUB, i); }
    uint8_t GetObstacleType(int i) const { return GetTileObjectType(ETileObjectAttr::OBSTACLE, i); }
    uint8_t GetObstacleTypeValue(int i) const { return GetTileObjectValue(ETileObjectAttr::OBSTACLE, i); }
    uint8_t GetTriggerType(int i) const { return GetTileObjectType(ETileObjectAttr::TRIGGER, i); }
    uint8_t GetTriggerTypeValue(int i) const { return GetTileObjectValue(ETileObjectAttr::TRIGGER, i); }
    uint8_t GetRoadType(int i) const { return GetTileObjectType(ETileObjectAttr::ROAD, i); }
    uint8_t GetRoadTypeValue(int i) const { return GetTileObjectValue(ETileObjectAttr::ROAD, i); }
    uint8_t GetBoundaryType(int i) const { return GetTileObjectType(ETileObjectAttr::BOUNDARY, i); }
    uint8_t GetBoundaryTypeValue(int i) const { return GetTileObjectValue(ETileObjectAttr::BOUNDARY, i); }

    void SetBlockType(int i, uint8_t value) { SetTileObjectType(ETileObjectAttr::BLOCK, i, value); }
    void SetBlockTypeValue(int i, uint8_t value) { SetTileObjectValue(ETileObjectAttr::BLOCK, i, value); }
    void SetBlockSubType(int i, uint8_t value) { SetTileObjectType(ETileObjectAttr::BLOCK_SUB, i, value); }
    void SetBlockSubTypeValue(int i, uint8_t value) { SetTileObjectValue(ETileObjectAttr::BLOCK_SUB, i, value); }
    void SetBoardType(int i, uint8_t value) { SetTileObjectType(ETileObjectAttr::BOARD, i, value); }
    void SetBoardTypeValue(int i, uint8_t value) { SetTileObjectValue(ETileObjectAttr::BOARD, i, value); }
    void SetBoardSubType(int i, uint8_t value) { SetTileObjectType(ETileObjectAttr::BOARD_SUB, i, value); }
    void SetBoardSubTypeValue(int i, uint8_t value) { SetTileObjectValue(ETileObjectAttr::BOARD_SUB, i, value); }
    void SetObstacleType(int i, uint8_t value) { SetTileObjectType(ETileObjectAttr::OBSTACLE, i, value); }
    void SetObstacleTypeValue(int i, uint8_t value) { SetTileObjectValue(ETileObjectAttr::OBSTACLE, i, value); }
    void SetCharacterType(int i, uint8_t value) { SetTileObjectType(ETileObjectAttr::CHARACTER, i, value); }
    void SetCharacterTypeValue(int i, uint8_t value) { SetTileObjectValue(ETileObjectAttr::CHARACTER, i, value); }
    void SetRoadType(int i, uint8_t value) { SetTileObjectType(ETileObjectAttr::ROAD, i, value); }
    void SetRoadTypeValue(int i, uint8_t value) { SetTileObjectValue(ETileObjectAttr::ROAD, i, value); }
    void SetBoundaryType(int i, uint8_t value) { SetTileObjectType(ETileObjectAttr::BOUNDARY, i, value); }
    void SetBoundaryTypeValue(int i, uint8_t value) { SetTileObjectValue(ETileObjectAttr::BOUNDARY, i, value); }
    // clang-format on

    platform::JsonNode ExportToJson() const override;
    void ImportFromJson(const platform::JsonNode& node) override;

    // ---- Given by the interface, not used by the game
    template <class T>
    bool ExistData(const Predicate<T>& predicate = nullptr) const
    {
        return FindData<T>(predicate) != nullptr;
    }

private:
    static uint8_t Get(const LayerTable& table, int layer, int index);
    static void Set(LayerTable& table, int layer, int index, uint8_t value);
};
}
