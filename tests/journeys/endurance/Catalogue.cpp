#include "tests/journeys/endurance/Catalogue.h"

#include "framework/core/text/StringHelper.h"
#include "platform/data/Files.h"
#include "realtime/frame/ENetEvent.h"
#include "server/api/calls/EServerMethod.h"
#include "tests/journeys/endurance/Errand.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <regex>
#include <span>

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
};

constexpr const char* NO_FRAMES[]{
    "none",
    "connected",
    "disconnected",
    "error",
    "phx_error", // a server that fails on its own side
    "phx_close",
    "set_game_status", // a match among friends needs two games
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

// "battle", for each event that a frame of the rooms can have.
std::set<std::string> FramesOfTheRooms()
{
    std::set<std::string> events;
    for (const game::ENetEvent event : platform::EnumValues<game::ENetEvent>())
        events.emplace(platform::EnumName(event));
    return events;
}

// "says battle attack" and "hears battle attack" are both a battle.
std::string EventOf(const std::string& frame)
{
    return std::string(game::StringHelper::Split(frame, ' ').at(1));
}

// What was seen so far, and in which errands.
struct Carried
{
    std::set<std::string> errands;
    std::set<std::string> requests;
    std::set<std::string> frames;
};
Carried carried;

std::vector<std::string> Missing(std::set<std::string> all, std::span<const char* const> exceptions,
                                 const std::set<std::string>& seen)
{
    for (const char* exception : exceptions)
        EXPECT_EQ(all.erase(exception), 1) << exception;
    std::vector<std::string> missing;
    std::ranges::set_difference(all, seen, std::back_inserter(missing));
    return missing;
}

class EverythingIsCarried final : public testing::Environment
{
    void TearDown() override
    {
        if (carried.errands.size() < Errand::All().size())
            return;
        EXPECT_THAT(Missing(RequestsOfTheGame(), ELSEWHERE, carried.requests), testing::IsEmpty());
        EXPECT_THAT(Missing(FramesOfTheRooms(), NO_FRAMES, carried.frames), testing::IsEmpty());
    }
};
const testing::Environment* const CHECK = testing::AddGlobalTestEnvironment(new EverythingIsCarried);
}

void Catalogue::Note(const std::string& errand, const std::vector<standin::Visit>& visits)
{
    carried.errands.insert(errand);
    for (const standin::Visit& visit : visits)
    {
        for (const standin::Visit::Call& call : visit.calls)
        {
            if (visit.path == standin::Visit::ROOMS)
                carried.frames.insert(EventOf(call.name));
            else
                carried.requests.insert(call.name);
        }
    }
}
