#include "tests/journeys/endurance/Catalogue.h"

#include "framework/core/text/StringHelper.h"
#include "platform/data/Files.h"
#include "realtime/frame/ENetEvent.h"
#include "server/api/calls/EServerMethod.h"
#include "tests/journeys/endurance/Errand.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>
#include <regex>

namespace
{
// The game makes them, but none of his errands brings them about.
constexpr const char* ELSEWHERE[]{
    "batch",      // carries the others
    "stage/fail", // only the game that is sold tells of these two
    "topleague/stage/fail",
    "aopen/update",             // from the developer menu
    "init/install/referrer",    // from a store that has advertised the game
    "friend/truncate",          // for an account without friends
    "familytreasurebox/reward", // of a chest that isn't held
    "init/session",             // nobody asks for these three yet
    "attend/checkin",
    "familyinfo/get/all/join/wait/member",
    "murlefeed/init", // the friends ask for a name only once; StoryTest answers
    "userattr",       // after a coupon that he has left without an answer
    "frame none",
    "frame connected",
    "frame disconnected",
    "frame error",
    "frame phx_error", // a server that fails on its own side
    "frame phx_close",
    "frame set_game_status", // a match among friends needs two games
};

std::string SourcesOfTheGame()
{
    constexpr std::string_view NO_GAME[]{"build", "devtools",  "standin", "tests",
                                         "bench", "resources", "tools"};
    std::string sources;
    for (std::filesystem::recursive_directory_iterator entry("."), end; entry != end; ++entry)
    {
        const std::string file = entry->path().lexically_normal();
        if (file.starts_with('.') || std::ranges::count(NO_GAME, file) > 0)
            entry.disable_recursion_pending();
        else if (file.ends_with(".cpp"))
            sources += platform::Files::Read(file).value_or("");
    }
    return sources;
}

// "stage/info", for each call whose builder the game names somewhere.
std::set<std::string> RequestsOfTheGame()
{
#define USER
#define PARAMETER(kind, name)
#define CALL(method, builder, parameters) {#builder, game::EServerMethod::method},
    static const std::map<std::string, game::EServerMethod> BUILDERS{
#include "server/api/calls/Calls.def"
    };
    static const std::regex USE(R"([sS]erver(?:::Instance\(\))?\s*\.\s*(\w+)\()");
    std::set<std::string> requests;
    const std::string sources = SourcesOfTheGame();
    for (std::sregex_iterator use(sources.begin(), sources.end(), USE), end; use != end; ++use)
    {
        if (const auto builder = BUILDERS.find((*use)[1]); builder != BUILDERS.end())
            requests.insert(game::ServerCall::Of(builder->second).Path());
    }
    return requests;
}

std::string FrameOf(std::string_view event)
{
    return "frame " + std::string(event);
}

// "frame battle", for each event that a frame of the rooms can have.
std::set<std::string> FramesOfTheRooms()
{
    std::set<std::string> frames;
    for (const game::ENetEvent event : platform::EnumValues<game::ENetEvent>())
        frames.insert(FrameOf(platform::EnumName(event)));
    return frames;
}

// "says battle attack" and "hears battle attack" are both a battle.
std::string NameOf(const standin::Visit& visit, const standin::Visit::Call& call)
{
    return visit.path == standin::Visit::ROOMS ? FrameOf(game::StringHelper::Split(call.name, ' ').at(1))
                                               : call.name;
}

// What each errand has carried.
std::map<std::string, std::set<std::string>> carried;

// The folder in which processes that share the errands write it down for each other. Who runs them alone has
// none.
std::string SharedNotes()
{
    const char* folder = std::getenv("SHARED_NOTES");
    return folder ? folder : "";
}

void ReadSharedNotes()
{
    if (SharedNotes().empty())
        return;
    for (const Errand::Kind& errand : Errand::All())
    {
        const std::string notes = platform::Files::Read(SharedNotes() + errand.name).value_or("");
        for (const std::string_view name : game::StringHelper::Split(notes, '\n'))
            carried[errand.name].emplace(name);
    }
    std::erase_if(carried, [](const auto& one) { return one.second.contains(""); });
}

class EverythingIsCarried final : public testing::Environment
{
    void TearDown() override
    {
        ReadSharedNotes();
        if (carried.size() < Errand::All().size())
            return;
        std::set<std::string> missing = RequestsOfTheGame();
        missing.merge(FramesOfTheRooms());
        for (const char* exception : ELSEWHERE)
            EXPECT_EQ(missing.erase(exception), 1) << exception;
        for (const auto& [errand, names] : carried)
            std::erase_if(missing, [&names](const std::string& name) { return names.contains(name); });
        EXPECT_THAT(missing, testing::IsEmpty());
    }
};
const testing::Environment* const CHECK = testing::AddGlobalTestEnvironment(new EverythingIsCarried);
}

void Catalogue::Note(const std::string& errand, const std::vector<standin::Visit>& visits)
{
    std::set<std::string>& names = carried[errand];
    for (const standin::Visit& visit : visits)
        for (const standin::Visit::Call& call : visit.calls)
            names.insert(NameOf(visit, call));
    if (SharedNotes().empty())
        return;
    std::string notes;
    for (const std::string& name : names)
        notes += (notes.empty() ? "" : "\n") + name;
    platform::Files::Write(SharedNotes() + errand, notes);
}
