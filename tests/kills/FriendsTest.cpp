/*
 * Runs a server and two copies of the game as processes of their own and lets them play one match.
 * A library preloaded into each game plays it, in the role that an environment variable names, and
 * writes reports to the output. The test reads these line by line and uses them both to time the
 * second start and to check the places.
 */
#include "tests/kills/Report.h"
#include "tests/kills/stowaway/Friend.h"
#include "tests/platform/ChildProcess.h"

#include <gtest/gtest.h>

#include <filesystem>

using namespace kills;

namespace
{
constexpr std::chrono::minutes PATIENCE{15};

// The programs are looked for beside the test's own binary, so the working directory doesn't
// matter.
std::filesystem::path Build()
{
    return std::filesystem::read_symlink("/proc/self/exe").parent_path();
}

// The program as players get it, on a server that it shares with others.
class Game
{
public:
    Game(const std::string& home, const std::string& server, const char* role)
        : _program({"env", "LD_PRELOAD=" + (Build() / "libstowaway.so").string(),
                    std::string(Friend::ROLE) + "=" + role, Build() / "game", "--home", home, "--server",
                    server, "--language", "en", "--size", "180x320"})
    {
    }

    // What it reports of that topic.
    int64_t Await(const std::string& topic)
    {
        // One deadline for the whole wait: lines about other things don't prolong it.
        const auto end = ChildProcess::Clock::now() + PATIENCE;
        std::string told;
        while (_program.AwaitOutput(end))
        {
            const std::optional<std::string> line = _program.ReadLine();
            if (!line)
                break;
            const std::optional<Report> report = Report::Read(*line);
            if (report && report->topic == topic)
                return report->value;
            // Reports on other topics are dropped; the program's own words are kept for the error.
            if (!report)
                told += *line + '\n';
        }
        throw std::runtime_error("The program never came to " + topic + ".\n" + told);
    }

private:
    ChildProcess _program;
};
}

TEST(RealProgram, TwoFriendsMeetInAMatchAndBothSeeItsRanking)
{
    const std::string folder = testing::TempDir() + "friends";
    std::filesystem::remove_all(folder);
    const ChildProcess server(
        {Build() / "standin", "--port", "0", "--home", folder + "/server", "--stage", "20"});
    const std::string url = server.ReadLine().value_or("");
    Game host(folder + "/host", url, Friend::HOST);
    // The guest searches for the guild by name, so it has to exist before he starts.
    host.Await("guild");
    Game guest(folder + "/guest", url, Friend::GUEST);
    EXPECT_EQ(guest.Await("place of 2"), 2);
    EXPECT_EQ(host.Await("place of 2"), 1);
}
