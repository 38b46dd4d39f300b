// encode_stages <result> <stage text>...
//
// Turns the stages that people write into what the game reads. A text's file name starts with the
// number of its stage: 38-pond.stage
//   result.table  the rows of `map_data` and `stage`, for pack_tables
//   result.txt    a list for the automatic player: a line with number, tab and stored text for each
#include "platform/data/Files.h"
#include "puzzle/model/stage/VersusStage.h"
#include "puzzle/model/text/StageText.h"

#include <filesystem>
#include <iostream>
#include <sstream>

namespace
{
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
    std::filesystem::path path; // The file at hand.
    try
    {
        std::vector<game::StageSheet> sheets;
        for (int i = 2; i < count; ++i)
        {
            path = arguments[i];
            sheets.push_back(
                game::ReadStageText(platform::Files::ReadExisting(path), std::stoi(path.filename())));
        }
        path = arguments[1];
        platform::Files::Write(path, path.extension() == ".txt" ? ToList(sheets) : ToTables(sheets));
    }
    catch (const std::exception& error)
    {
        std::cerr << path.string() << ": " << error.what() << "\n";
        return 1;
    }
}
