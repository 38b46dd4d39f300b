/*
 * Looks up a stage's map and its figures in JSON tables. One table object serves the whole
 * program: it is read from the built-in resource on first use, unless another was put in its
 * place. Both lookups choose their row through FindRow, so map and figures follow the same group
 * rule.
 */
#include "puzzle/model/StageTable.h"

#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"
#include "puzzle/model/IGDataResult.h"

namespace game
{
using platform::JsonNode;

namespace
{
std::unique_ptr<StageTable>& Current()
{
    static std::unique_ptr<StageTable> table;
    return table;
}

std::unique_ptr<StageTable> ReadBuiltStages()
{
    return std::make_unique<JsonStageTable>(JsonNode::Parse(platform::Paths::ReadResource("stages.json")));
}

// The answer points into the table and is null if no row fits.
const JsonNode* FindRow(const JsonNode& table, int stage)
{
    std::vector<const JsonNode*> rows;
    for (const JsonNode& row : table["data"].Items())
    {
        if (row["stage_id"].Int() == stage)
            rows.push_back(&row);
    }
    // A lone row is taken whatever its group says. Only a stage with several rows depends on the
    // kept group: with rows "a" and "b", a kept "b" picks the second, while "c" finds nothing.
    if (rows.size() == 1)
        return rows.front();
    // Read anew at each lookup, so a changed group counts from the next call on.
    const std::string kept = IGData::NonClearInfo::Get<std::string>("stage_group");
    const std::string group = kept.empty() ? "a" : kept;
    const auto found =
        std::ranges::find_if(rows, [&](const JsonNode* row) { return (*row)["group"].Text() == group; });
    return found != rows.end() ? *found : nullptr;
}
}

int StageRow::CalcScoreLevel(int score) const
{
    // Tested from the top down, which relies on rising limits: with 100, 200 and 300, a score of
    // 250 earns 2.
    if (score >= score_3)
        return 3;
    if (score >= score_2)
        return 2;
    return score >= score_1 ? 1 : 0;
}

StageTable& StageTable::Instance()
{
    if (!Current())
        Current() = ReadBuiltStages();
    return *Current();
}

void StageTable::Use(std::unique_ptr<StageTable> table)
{
    // This destroys the former table, so references taken from Instance earlier end here. Passing
    // null makes the next Instance call read the built stages again.
    Current() = std::move(table);
}

// Constructor and destructor stand here because the header only declares JsonNode, and the owned
// copy needs the complete type.
JsonStageTable::JsonStageTable(const JsonNode& tables) : _tables(std::make_unique<JsonNode>(tables)) {}
JsonStageTable::~JsonStageTable() = default;

std::optional<std::string> JsonStageTable::GetMapData(int stage) const
{
    const JsonNode* row = FindRow((*_tables)["map_data"], stage);
    if (!row || !row->Has("data"))
        return std::nullopt;
    return (*row)["data"].Text();
}

std::optional<StageRow> JsonStageTable::GetStage(int stage) const
{
    const JsonNode* row = FindRow((*_tables)["stage"], stage);
    if (!row)
        return std::nullopt;
    return StageRow{.stage_id = stage,
                    .group = (*row)["group"].Text(),
                    .difficulty = (*row)["difficulty"].Int(),
                    .moves = (*row)["moves"].Int(),
                    .score_1 = (*row)["score_1"].Int(),
                    .score_2 = (*row)["score_2"].Int(),
                    .score_3 = (*row)["score_3"].Int(),
                    .item_lock = (*row)["item_lock"].Text()};
}
}
