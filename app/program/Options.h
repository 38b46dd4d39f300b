#pragma once

#include "puzzle/autoplay/IGAPController.h"
#include "server/statics/locale/ELocaleCode.h"

#include <cstdint>
#include <span>
#include <string>

namespace game
{
// What the program was asked for on its command line.
struct Options
{
    int width = 720;
    int height = 1280;
    std::string shot;      // The file of a picture. If empty, the game is played in a window.
    double after = 1;      // Seconds of play before the picture is taken.
    bool autoPlay = false; // The game plays stages by itself.
    bool headless = false; // The game plays them without a window.
    // This stage alone is played, without title and lobby. With autoPlay 0 is the first, or all.
    int stage = 0;
    std::string scene; // One of the scenes for testers. If empty, none.
    uint64_t seed = 1; // The first game's seed. The others count on from it.
    bool isSeedGiven = false;
    int count = 1; // Games a stage.
    IGAPController::EHand hand = IGAPController::EHand::EXPERT;
    std::string harness;  // How testers have all stages played: "each" or "chain".
    std::string language; // "ko" or "en". If empty, the system's.
    std::string server;   // Its address. If empty, the stand-in answers, in this process.
    std::string home;     // The folder of the player's data. If empty, the user's own.
    bool verbose = false; // The whole log goes to the terminal, not its errors alone.
    bool help = false;

    bool OpensTitle() const;
    ELocaleCode TextLanguage() const;

    // The program's name isn't among them. Throws std::invalid_argument that tells what is wrong.
    static Options Read(std::span<const char* const> arguments);
    static std::string Help();
};
}
