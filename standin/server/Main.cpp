// standin [--port N] [--home DIR] [--stage N]
//
// The stand-in server alone, for several games at once: each is started with --server and the address
// that this prints. It runs until it is interrupted. With --stage, new players begin at that stage, with the
// lessons and the first matches against bots behind them.
#include "platform/data/Numbers.h"
#include "platform/data/Paths.h"
#include "server/records/player/EUserFlag.h"
#include "standin/server/GameServer.h"
#include "versus/match/rules/BlitzConfig.h"
#include "versus/ports/LessonPort.h"

#include <csignal>
#include <iostream>
#include <span>

namespace
{
struct Options
{
    uint16_t port = 8640;
    std::string home = platform::Paths::PersistentData() + "/server";
    int stage = 1;
};

Options Read(std::span<char*> arguments)
{
    Options options;
    for (size_t i = 0; i < arguments.size(); i += 2)
    {
        const std::string name = arguments[i];
        const std::string value = i + 1 < arguments.size() ? arguments[i + 1] : "";
        const unsigned number = platform::ParseNumber<unsigned>(value).value_or(UINT32_MAX);
        if (name == "--port" && number <= UINT16_MAX)
            options.port = number;
        else if (name == "--home" && !value.empty())
            options.home = value;
        else if (name == "--stage" && number <= UINT16_MAX)
            options.stage = static_cast<int>(number);
        else
            throw std::invalid_argument(
                "standin [--port N] [--home DIR] [--stage N]; port 0 takes a free one");
    }
    return options;
}

void SkipTo(int stage, standin::Player& player)
{
    player.SkipTo(stage);
    player.flags[std::string(game::EUserFlag::ROYAL_TEST_CNT)] =
        std::to_string(game::BlitzConfig::ROYAL_TEST_CNT);
    std::string& lessons = player.flags[std::string(game::EUserFlag::TUTORIAL_CLEAR)];
    for (int id = game::LessonPort::FIRST; id <= game::LessonPort::LAST_REQUIRED; ++id)
        lessons += (lessons.empty() ? "" : ",") + std::to_string(id);
}

void Serve(const Options& options)
{
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr); // No other thread exists yet that could take them.

    standin::GameServer server(options.home, options.port);
    if (options.stage > 1)
        server.StartPlayersWith([&](standin::Player& player) { SkipTo(options.stage, player); });
    std::cout << server.Url() << '\n' << std::flush;
    int signal = 0;
    sigwait(&ends, &signal);
}
}

int main(int count, char** arguments)
{
    try
    {
        Serve(Read({arguments + 1, arguments + count}));
        return EXIT_SUCCESS;
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
