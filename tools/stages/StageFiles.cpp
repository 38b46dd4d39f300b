/*
 * Sorts stage texts by the number at the start of their file names and refuses repeats and gaps.
 * The map keeps the numbers in order, so one pass afterwards finds the gaps.
 */
#include "tools/stages/StageFiles.h"

#include "platform/data/Numbers.h"
#include "puzzle/model/stage/VersusStage.h"

#include <filesystem>

std::map<int, std::string> StagesByNumber(std::span<const std::string> paths)
{
    std::map<int, std::string> stages;
    for (const std::string& path : paths)
    {
        const std::string name = std::filesystem::path(path).filename();
        const auto number = platform::ParseNumber<int>(name.substr(0, name.find_first_of("-.")));
        if (!number)
            throw std::runtime_error(path + ": the name has to start with the stage's number: 38-pond.stage");
        if (const auto [first, isNew] = stages.try_emplace(*number, path); !isNew)
            throw std::runtime_error(path + ": this stage is already in " + first->second);
    }
    for (int last = 0; const auto& [number, path] : stages)
    {
        // last begins at 0, so the first stage has to be 1. From VERSUS_TUTORIAL_BOARD on, gaps
        // are allowed.
        if (number < game::VERSUS_TUTORIAL_BOARD && number != last + 1)
            throw std::runtime_error(path + ": there is no stage " + std::to_string(last + 1) + " before it");
        last = number;
    }
    return stages;
}
