// encode_stages <result> <stage text>...
//
// Turns the stages that people write into what the game reads. A text's file name starts with the
// number of its stage: 38-pond.stage
//   result.table  the rows of `map_data` and `stage`, for pack_tables
//   result.txt    a list for the automatic player: a line with number, tab and stored text for each
#include "platform/data/Files.h"
#include "puzzle/model/stage/VersusStage.h"
#include "puzzle/model/text/StageText.h"
#include "tools/stages/StageFiles.h"

#include <filesystem>
#include <iostream>
#include <sstream>

namespace
{
game::StageSheet Read(const std::string& path, int number)
{
    try
    {
        return game::ReadStageText(platform::Files::ReadExisting(path), number);
    }
    catch (const game::StageTextError& error)
    {
        throw std::runtime_error(path + ": " + error.what());
    }
}

std::string ToTables(const std::vector<game::StageSheet>& sheets)
{
    std::ostringstream maps, stages;
    maps << "[map_data]\nid | stage_id | group | data\n";
    stages
        << "[stage]\nid | stage_id | group | difficulty | moves | score_1 | score_2 | score_3 | item_lock\n";
    for (const auto& [stage, row] : sheets)
    {
        const std::string start =
            std::to_string(row.stage_id) + " | " + std::to_string(row.stage_id) + " | a";
        maps << start << " | " << stage->ToStoredText() << '\n';
        if (row.stage_id >= game::VERSUS_TUTORIAL_BOARD)
            continue;
        stages << start;
        for (const int number : {row.difficulty, row.moves, row.score_1, row.score_2, row.score_3})
            stages << " | " << number;
        stages << " | " << row.item_lock << '\n';
    }
    return maps.str() + stages.str();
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
    if (count < 2)
    {
        std::cerr << "usage: encode_stages <result> <stage text>...\n";
        return 2;
    }
    try
    {
        const std::filesystem::path result = arguments[1];
        std::vector<game::StageSheet> sheets;
        const std::vector<std::string> paths(arguments + 2, arguments + count);
        for (const auto& [number, path] : StagesByNumber(paths))
            sheets.push_back(Read(path, number));
        platform::Files::Write(result, result.extension() == ".txt" ? ToList(sheets) : ToTables(sheets));
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
