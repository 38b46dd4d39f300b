#include "app/AutoPlay.h"
#include "app/Options.h"
#include "app/PhoneStart.h"
#include "app/Samples.h"
#include "devtools/testgame/BuildBundles.h"
#include "devtools/testgame/TestGame.h"
#include "framework/core/settings/EScene.h"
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
#include "puzzle/autoplay/IGAPController.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"
#include "standin/phone/Phone.h"

#include <cstdlib>
#include <iostream>

namespace
{
void SetUp(const game::Options& options)
{
    platform::Log::SetConsole(options.verbose ? platform::LogType::INFO : platform::LogType::ERROR);
    platform::Paths::SetHome(options.home);
    platform::NetRules::SetDevelopment(!game::QelBuildSettings::IsService());
    standin::UsePhone();
    if (const auto ports = platform::Ports::Unanswered(); !ports.empty())
        throw std::logic_error("Nobody answers the port " + ports.front());
}

void SavePicture(platform::Window& window, platform::World& world, const game::Options& options)
{
    constexpr double FRAME = 1.0 / 60;
    constexpr double LONGEST_LOADING = 30;
    // Time passes by frames alone, so the same options give the same picture. Loading doesn't count.
    const auto clock = std::make_shared<platform::ManualClock>();
    platform::Clock::Use(clock);
    const auto* stage = game::TestScene::TestGame::Instance();
    for (double now = 0; stage && !stage->IsPlaying() && now < LONGEST_LOADING; now += FRAME)
    {
        clock->Advance(FRAME);
        world.Step(FRAME);
    }
    for (double now = 0; now < options.after; now += FRAME)
    {
        clock->Advance(FRAME);
        window.Frame(world, FRAME);
    }
    const std::vector<uint8_t> png = platform::Screen::Capture().EncodePng();
    platform::Files::Write(options.shot, {reinterpret_cast<const char*>(png.data()), png.size()});
}

void OpenStage(const game::Options& options)
{
    const int stage = std::max(options.stage, 1);
    if (stage > game::Statics::Instance().GetStageCount())
        throw std::invalid_argument("there is no stage " + std::to_string(stage));
    game::BuildBundles::CopyMissingNow(); // in no time of the game's, so that a picture can be taken again
    if (options.isSeedGiven || options.autoPlay || !options.shot.empty())
        platform::Random::Seed(options.seed);
    if (options.autoPlay)
    {
        game::IGAPController::it().Reset();
        game::IGAPController::it().RunAutoPlay();
    }
    game::TestScene::TestGame::Open(game::EScene::MATCH3_PUZZLE_SCENE, stage);
}

void Play(const game::Options& options)
{
    if (!options.shot.empty())
    {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("ALSOFT_DRIVERS", "null", 1); // unheard
    }
    platform::World world;
    platform::Window window({.title = "Game",
                             .width = options.width,
                             .height = options.height,
                             .keepsShape = options.shot.empty()});
    game::PackagedStatics::Load(options.TextLanguage());
    game::StartPhone();
    if (options.sample.empty())
        OpenStage(options);
    else
        game::Sample::Find(options.sample)->show();
    if (options.shot.empty())
        window.Run(world);
    else
        SavePicture(window, world, options);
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
    catch (const std::exception& error)
    {
        std::cerr << error.what() << "\nTry --help.\n";
        return EXIT_FAILURE;
    }
}
