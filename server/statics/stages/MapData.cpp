/*
 * Finds a stage's board by the shared variant rule, taking the stage number just as it is given.
 */
#include "server/statics/stages/MapData.h"

#include "server/statics/stages/StageVariant.h"

namespace game::ServerStatics
{
RowPtr<MapData> MapDataExtension::GetMapDataByGroupId(const StaticTable<MapData>& table, int stage,
                                                      std::string_view group)
{
    return FindVariant(table, "map_data", stage, group);
}
}
