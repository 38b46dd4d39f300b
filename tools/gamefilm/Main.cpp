// film_game <target.ogv> <script.play> [<sound.ogg>]
// film_game <sheet.png> <script.play>
// Films a game in which the script's moves are made: see tools/README.md.
#include "platform/data/Files.h"
#include "platform/device/Log.h"
#include "platform/draw/pictures/Image.h"
#include "platform/scene/World.h"
#include "server/statics/PackagedStatics.h"
#include "tools/gamefilm/Shooting.h"

#include <iostream>

namespace
{
// Frames from all through the film, side by side.
void WriteSheet(const gamefilm::Shooting& shooting, const std::filesystem::path& file)
{
    constexpr int COLUMNS = 8;
    constexpr int ROWS = 4;
    const film::ReelFormat format = shooting.Format();
    platform::Image sheet(COLUMNS * format.width / 2, ROWS * format.height / 2);
    for (int y = 0; y < sheet.height; ++y)
    {
        for (int x = 0; x < sheet.width; ++x)
        {
            // The sheet takes every second pixel of a frame in each direction. With frames 560
            // wide, x = 300 lies in column 600 / 560 = 1, at pixel 600 % 560 = 40 of that frame.
            const int shown = y * 2 / format.height * COLUMNS + x * 2 / format.width;
            // Spreads the cells over the film from the first frame to the last: of 63 frames, cell
            // 1 shows 1 * 62 / 31 = 2.
            const film::Pixels& frame = shooting.Frames()[shown * (format.frames - 1) / (COLUMNS * ROWS - 1)];
            const uint32_t color = frame.values[y * 2 % format.height * format.width + x * 2 % format.width];
            // A frame packs its color into one number with red above green above blue, while the
            // sheet wants single bytes, red first.
            const uint8_t parts[]{uint8_t(color >> 16), uint8_t(color >> 8), uint8_t(color), 0xff};
            std::ranges::copy(parts, sheet.At(x, y));
        }
    }
    const std::vector<uint8_t> png = sheet.EncodePng();
    platform::Files::Write(file, {reinterpret_cast<const char*>(png.data()), png.size()});
}
}

int main(int count, char** arguments)
{
    // SDL and OpenAL Soft read these when they start, so they are set before the world and the
    // window are made. They let the game run without a display or a sound device.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    platform::Log::SetConsole(platform::LogType::ERROR);
    if (count != 3 && count != 4)
    {
        std::cerr << "usage: film_game <target.ogv | sheet.png> <script.play> [<sound.ogg>]\n";
        return 2;
    }
    try
    {
        const gamefilm::Play play = gamefilm::Play::Read(arguments[2]);
        const platform::World world;
        game::PackagedStatics::Load(game::ELocaleCode::en);
        // Shooting keeps a reference to the play and asks for the current world, so both are made
        // before it and outlive it. The whole film is taken by the time this returns; the target's
        // extension only decides how it is written.
        const gamefilm::Shooting shooting(play);
        const std::filesystem::path target = arguments[1];
        if (target.extension() == ".png")
        {
            WriteSheet(shooting, target);
            return EXIT_SUCCESS;
        }
        // Each call returns a copy of the frame, and the calls from several threads only read the
        // list.
        const auto frame = [&](int number) { return shooting.Frames()[number]; };
        const std::string sound = count == 4 ? platform::Files::ReadExisting(arguments[3]) : "";
        platform::Files::Write(target, film::MakeReel(shooting.Format(), frame, sound));
        return EXIT_SUCCESS;
    }
    catch (const std::exception& error)
    {
        std::cerr << arguments[2] << ": " << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
