/*
 * Reads the options, sets up the device's ports, and then prints the help, plays stages without a
 * window, or opens the game in one. On the last path Play creates the server, the world and the
 * window in that order, and Open fills the world with the title or a scene by itself. After that
 * either the window runs the world, or SavePicture steps it frame by frame and writes a picture.
 * Errors travel as exceptions to main, which turns them into a message and a failing exit code.
 */
#include "app/Launch.h"
#include "app/program/AutoPlay.h"
#include "app/program/Options.h"
#include "app/program/SceneAlone.h"
#include "devtools/scenes/TestScenes.h"
#include "devtools/testgame/TestGame.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/device/Port.h"
#include "platform/draw/output/Screen.h"
#include "platform/draw/output/Window.h"
#include "platform/draw/pictures/Image.h"
#include "platform/net/Url.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "platform/time/Random.h"
#include "server/statics/Statics.h"
#include "server/statics/locale/LocaleUrl.h"
#include "standin/Devices.h"
#include "standin/phone/LanguagePanel.h"
#include "standin/server/GameServer.h"

#include <cstdlib>
#include <iostream>
#include <optional>
#include <stdexcept>
#include <thread>

namespace
{
// Runs before every mode, the help included. The home must be set before FindServer asks for the
// persistent data's folder, and the devices must be in use before the ports are checked, since
// they are what answers them.
void SetUp(const game::Options& options)
{
    platform::Log::SetConsole(options.verbose ? platform::LogType::INFO : platform::LogType::ERROR);
    platform::Paths::SetHome(options.home);
    platform::NetRules::SetDevelopment(!game::QelBuildSettings::IsService());
    standin::UseDevices();
    if (const auto ports = platform::Ports::Unanswered(); !ports.empty())
        throw std::logic_error("Nobody answers the port " + ports.front());
}

// The game keeps its servers' addresses; in a development build they lead to one of the developer's.
void FindServer(const game::Options& options, std::optional<standin::GameServer>& own)
{
    // A build for the store leaves the addresses as they are and starts no server; naming one
    // there is an error, not something to ignore.
    if (game::QelBuildSettings::IsService())
    {
        if (!options.server.empty())
            throw std::invalid_argument("the build of the store has no --server");
        return;
    }
    // With no server named, one is started that keeps its data under the home; otherwise own stays
    // empty and the given address is used.
    if (options.server.empty())
        own.emplace(platform::Paths::PersistentData() + "/server");
    platform::NetRules::SendPlaceholdersTo(own ? own->Url() : options.server);
}

void SavePicture(platform::Window& window, platform::World& world, const game::Options& options,
                 const std::optional<standin::GameServer>& server)
{
    constexpr double FRAME = 1.0 / 60;
    constexpr double LONGEST_LOADING = 30;
    // Time passes by frames alone, so the same options give the same picture. Loading doesn't count.
    const auto clock = std::make_shared<platform::ManualClock>();
    platform::Clock::Use(clock);
    const auto* stage = game::TestScene::TestGame::Instance();
    // Loading is stepped without drawing, for at most 30 seconds of game time, which is about 1800
    // steps. Without a test game there is no instance, and the loop is skipped.
    for (double now = 0; stage && !stage->IsPlaying() && now < LONGEST_LOADING; now += FRAME)
    {
        clock->Advance(FRAME);
        world.Step(FRAME);
    }
    // The wanted time is cut into frames of 1/60 second, so 2 seconds make about 120 drawn frames.
    for (double now = 0; now < options.after; now += FRAME)
    {
        // While the own server is still at an answer, the world steps by zero seconds. Answers can
        // then be taken in without game time passing, so the server's speed doesn't shift the
        // picture.
        for (; server && server->IsAnswering(); world.Step(0))
            std::this_thread::yield();
        clock->Advance(FRAME);
        window.Frame(world, FRAME);
    }
    const std::vector<uint8_t> png = platform::Screen::Capture().EncodePng();
    platform::Files::Write(options.shot, {reinterpret_cast<const char*>(png.data()), png.size()});
}

void Open(const game::Options& options)
{
    // A game that plays itself or has its picture taken must be repeatable, so it gets a fixed
    // seed even when none was given.
    if (options.isSeedGiven || options.autoPlay || !options.shot.empty())
        platform::Random::Seed(options.seed);
    if (!options.OpensTitle())
        return game::OpenSceneAlone(options);
    // The language has to be chosen before Launch, because the title begins the start-up.
    if (!options.language.empty())
        game::Statics::Instance().AllocLocale().ChosenCode = options.TextLanguage();
    standin::LanguagePanel::Install();
    game::Launch();
    // An unknown or empty scene name finds nothing, and the game just stays with the title.
    if (const auto* scene = game::TestScenes::Find(options.scene))
        scene->open(options.stage);
}

void Play(const game::Options& options)
{
    if (!options.shot.empty())
    {
        // SDL and OpenAL read these variables when they open their devices, so they must be set
        // before the window and the sounds exist.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("ALSOFT_DRIVERS", "null", 1); // Nobody is to hear it.
    }
    std::optional<standin::GameServer> server; // It outlives the game, which reports as it ends.
    if (options.OpensTitle())
        FindServer(options, server);
    platform::World world;
    platform::Window window({.title = "Brisvel",
                             .width = options.width,
                             .height = options.height,
                             .keepsShape = options.shot.empty()});
    Open(options);
    if (!options.shot.empty())
        return SavePicture(window, world, options, server);
    if (!window.IsSeen())
        std::cerr
            << "There is no display, so the game runs unseen. Ctrl+C ends it; --shot saves a picture.\n";
    window.Run(world);
}
}

int main(int count, char** arguments)
{
    try
    {
        const game::Options options = game::Options::Read({arguments + 1, arguments + count});
        SetUp(options);
        if (options.help)
            std::cout << game::Options::Help();
        else if (options.headless)
            game::AutoPlay(options);
        else
            Play(options);
        return EXIT_SUCCESS;
    }
    catch (const std::invalid_argument& error)
    {
        // This handler must stand before the one for std::exception, which would otherwise take
        // these errors too and leave out the hint.
        std::cerr << error.what() << "\nTry --help.\n";
        return EXIT_FAILURE;
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
