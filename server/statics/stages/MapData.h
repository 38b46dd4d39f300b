#pragma once

#include "server/statics/table/StaticRow.h"
#include "server/statics/table/StaticTable.h"

namespace game::ServerStatics
{
// The board of a stage.
struct MapData : StaticRow<MapData>
{
    KEY_COLUMN(int, id);
    COLUMN(int, stage_id);
    COLUMN(std::string, group);
    COLUMN(std::string, data); // The form that StageData stores.
};

namespace MapDataExtension
{
// A stage's only row, else that of the variant that the player has picked, else that of `group`.
RowPtr<MapData> GetMapDataByGroupId(const StaticTable<MapData>& table, int stage,
                                    std::string_view group = "a");
}
}
