// Who may include whom.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>
#include <sstream>

namespace
{
using testing::IsEmpty;

// The lowest first; each is the folders that see each other.
using Floors = std::vector<std::vector<std::string>>;

// What stands between the two marks, in each line of a file that begins with the first.
std::vector<std::string> Between(const std::string& file, const std::string& open, char close)
{
    // Stays empty for a file that can't be read. Indented lines don't count; where the closing
    // mark is missing, the rest of the line is taken, as npos less the offset is still far beyond
    // its end.
    std::vector<std::string> found;
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);)
    {
        if (line.starts_with(open))
            found.push_back(line.substr(open.size(), line.find(close, open.size()) - open.size()));
    }
    return found;
}

Floors FloorsOfTheBuild()
{
    // Paths start at the working directory, which has to be the root of the sources. The order of
    // the add_floor lines is the order of the floors, and add_floor(a b) puts a and b on one.
    Floors floors;
    for (const std::string& names : Between("CMakeLists.txt", "add_floor(", ')'))
    {
        std::istringstream words(names);
        floors.emplace_back(std::istream_iterator<std::string>(words), std::istream_iterator<std::string>());
    }
    return floors;
}

// -1 for a file of no floor.
int FloorOf(const std::string& file, const Floors& floors)
{
    // Searches from the lowest and takes the first match, so a folder inside another one has to be
    // listed before it. The slash keeps a folder a from claiming the files of ab.
    for (int floor = 0; floor < std::ssize(floors); ++floor)
    {
        for (const std::string& folder : floors[floor])
        {
            if (file.starts_with(folder + "/"))
                return floor;
        }
    }
    return -1;
}

// Each as "file -> header".
std::set<std::string> IncludesUpwards(const Floors& floors)
{
    std::set<std::string> found;
    for (std::filesystem::recursive_directory_iterator entry("."), end; entry != end; ++entry)
    {
        // Drops the leading ./ so that files read like the paths in the includes.
        const std::string file = entry->path().lexically_normal();
        // Keeps the walk out of the build folder and hidden ones.
        if (file == "build" || file.starts_with('.'))
            entry.disable_recursion_pending();
        const int floor = FloorOf(file, floors);
        if (floor < 0 || !entry->is_regular_file())
            continue;
        for (const std::string& header : Between(file, "#include \"", '"'))
        {
            // A header on no floor has -1 and would pass as lower, so tests/ and ../ are named
            // here. Folders on equal floors may include each other.
            if (FloorOf(header, floors) > floor || header.starts_with("tests/") || header.starts_with("../"))
                found.insert(file + " -> " + header);
        }
    }
    return found;
}

TEST(Floors, NoneIncludesOneAboveItAndOnlyMainSeesTheStandIns)
{
    const std::set<std::string> found = IncludesUpwards(FloorsOfTheBuild());
    // Each() also accepts an empty set, so the next check is needed.
    EXPECT_THAT(found, testing::Each(testing::StartsWith("app/Main.cpp -> standin/")));
    EXPECT_FALSE(found.empty()) << "the sources were not read";
}

TEST(Floors, ThePuzzlesFoldersRunOneWay)
{
    const Floors folders = {{"puzzle/model"},
                            {"puzzle/ports"},
                            {"puzzle/view"},
                            {"puzzle/engine", "puzzle/match"},
                            {"puzzle/effects", "puzzle/hud"},
                            {"puzzle/game"},
                            {"puzzle/autoplay"}};
    // A pattern has to match the whole text: file, arrow and header.
    constexpr const char* EXCEPTIONS[] = {
        "puzzle/model/(Board|TileObject|kinds/Catalogue)[.].* -> puzzle/view/.*", // a piece owns its look
        "puzzle/ports/VersusPort.h -> puzzle/engine/IGBlitzController.h",         // it makes that controller
        "puzzle/view/pools/.* -> puzzle/effects/IGBaseEffect.h",          // effects are pooled with the looks
        "puzzle/view/background/IGBGTileMaker.* -> puzzle/engine/.*",     // the engine ticks it
        ".*/BlockBombTypeAnimation.cpp -> puzzle/engine/IGEngine.h",      // a fuse burns while the rules run
        ".*/ObstacleSpawnerTypeAnimation.cpp -> puzzle/hud/IGUiHelper.h", // it shows a mission's icon
        "puzzle/engine/.* -> puzzle/autoplay/IGAutoPlayController.h",     // the engine's last controller
        ".*/IGCameraEffect.cpp -> puzzle/game/IGMain.h",                  // the root has the camera
    };
    std::set<std::string> found = IncludesUpwards(folders);
    // An exception that strikes nothing fails, so outdated ones can't linger. What matches is
    // erased, so a pattern that only repeats an earlier one fails as well.
    for (const char* exception : EXCEPTIONS)
        EXPECT_GT(std::erase_if(found, testing::Matches(testing::MatchesRegex(exception))), 0u) << exception;
    EXPECT_THAT(found, IsEmpty());
}

TEST(Floors, TheGuildsFoldersRunOneWay)
{
    const Floors folders = {
        {"guild/ports"},      {"guild/model"},
        {"guild/chat"},       {"guild/form"},
        {"guild/members"},    {"guild/search", "guild/shop", "guild/pocket", "guild/chest"},
        {"guild/attendance"}, {"guild/page"}};
    EXPECT_THAT(IncludesUpwards(folders), IsEmpty());
}

TEST(Floors, TheFoldersOfGamesAgainstOthersRunOneWay)
{
    // versus/match/rules has to stand below versus/match: its files begin with both names, and
    // FloorOf takes the first.
    const Floors folders = {{"versus/ports"}, {"versus/match/rules"}, {"versus/league"}, {"versus/match"},
                            {"versus/hud"},   {"versus/screens"},     {"versus/page"}};
    EXPECT_THAT(IncludesUpwards(folders), IsEmpty());
}

TEST(Floors, TheFrameworksCoreKnowsNoWidget)
{
    // ui may include core, but not the other way round; other folders have no floor here and
    // aren't judged.
    EXPECT_THAT(IncludesUpwards({{"framework/core"}, {"framework/ui"}}), IsEmpty());
}
}
