// encode_stages <result> <stage text>...
//
// Turns the stages that people write into what the game reads. A text's file name starts with the
// number of its stage: 07-pond.stage
//   result.json   the tables `map_data` and `stage`
//   result.txt    a list for the automatic player: a line with number, tab and stored text for each
#include "platform/data/Files.h"
#include "platform/data/JsonNode.h"
#include "puzzle/model/text/StageText.h"

#include <filesystem>
#include <iostream>

using platform::JsonNode;

namespace
{
JsonNode MapRow(const game::StageSheet& sheet)
{
    JsonNode row = JsonNode::Object();
    row.Set("id", sheet.row.stage_id);
    row.Set("stage_id", sheet.row.stage_id);
    row.Set("group", sheet.row.group);
    row.Set("data", sheet.stage->ToStoredText());
    return row;
}

JsonNode StageRow(const game::StageRow& stage)
{
    JsonNode row = JsonNode::Object();
    row.Set("id", stage.stage_id);
    row.Set("stage_id", stage.stage_id);
    row.Set("group", stage.group);
    row.Set("difficulty", stage.difficulty);
    row.Set("moves", stage.moves);
    row.Set("score_1", stage.score_1);
    row.Set("score_2", stage.score_2);
    row.Set("score_3", stage.score_3);
    row.Set("item_lock", stage.item_lock);
    return row;
}

JsonNode Table(JsonNode rows)
{
    JsonNode table = JsonNode::Object();
    table.Set("version", 1);
    table.Set("data", std::move(rows));
    return table;
}

std::string ToTables(const std::vector<game::StageSheet>& sheets)
{
    JsonNode maps = JsonNode::Array();
    JsonNode stages = JsonNode::Array();
    for (const game::StageSheet& sheet : sheets)
    {
        maps.Add(MapRow(sheet));
        stages.Add(StageRow(sheet.row));
    }
    JsonNode tables = JsonNode::Object();
    tables.Set("map_data", Table(std::move(maps)));
    tables.Set("stage", Table(std::move(stages)));
    return tables.ToText();
}

std::string ToList(const std::vector<game::StageSheet>& sheets)
{
    std::string list;
    for (const game::StageSheet& sheet : sheets)
        list += std::to_string(sheet.row.stage_id) + '\t' + sheet.stage->ToStoredText() + '\n';
    return list;
}
}

int main(int count, char** arguments)
{
    std::vector<game::StageSheet> sheets;
    for (int i = 2; i < count; ++i)
    {
        const std::filesystem::path path = arguments[i];
        try
        {
            sheets.push_back(
                game::ReadStageText(platform::Files::Read(path).value(), std::stoi(path.filename())));
        }
        catch (const std::exception& error)
        {
            std::cerr << path.string() << ": " << error.what() << "\n";
            return 1;
        }
    }
    const std::filesystem::path result = arguments[1];
    platform::Files::Write(result, result.extension() == ".txt" ? ToList(sheets) : ToTables(sheets));
}
