#include "app/AutoPlay.h"
#include "app/Options.h"
#include "app/Samples.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/draw/Image.h"
#include "platform/draw/Screen.h"
#include "platform/draw/Window.h"
#include "platform/scene/World.h"
#include "server/statics/PackagedStatics.h"

#include <cstdlib>
#include <iostream>

namespace
{
void SavePicture(platform::Window& window, platform::World& world, const game::Options& options)
{
    constexpr double FRAME = 1.0 / 60;
    for (double now = 0; now < options.after; now += FRAME)
        window.Frame(world, FRAME);
    const std::vector<uint8_t> png = platform::Screen::Capture().EncodePng();
    platform::Files::Write(options.shot, {reinterpret_cast<const char*>(png.data()), png.size()});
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
        platform::Paths::SetHome(options.home);
        if (options.help)
            std::cout << game::Options::Help();
        else if (options.autoPlay)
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
