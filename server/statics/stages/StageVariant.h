#pragma once

#include "framework/core/log/SDebug.h"
#include "platform/data/Format.h"
#include "server/statics/ports/PlayedStagePort.h"
#include "server/statics/table/StaticTable.h"

namespace game::ServerStatics
{
// How the tables `stage` and `map_data` choose among the rows of one stage. None where there are
// several and the wanted group isn't among them.
template <class Row>
RowPtr<Row> FindVariant(const StaticTable<Row>& table, std::string_view tableName, int stage,
                        std::string_view group)
{
    const RowList<Row> rows = table.Where([&](const Row& row) { return row.stage_id == stage; });
    if (rows.empty())
        SDebug::Log(platform::Format(
            "<color=#ff0000>스태틱 {1} 시트에 {0} 데이터가 존재하지 않습니다.</color>", stage, tableName));
    if (rows.size() == 1)
        return rows.front();
    const std::string picked = PlayedStagePort::Current().PickedGroup();
    const auto found = std::ranges::find(rows, picked.empty() ? group : picked, &Row::group);
    return found != rows.end() ? *found : nullptr;
}
}
