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
    std::string shot;      // file for a picture; empty: the game is played in a window
    double after = 1;      // seconds of play before the picture is taken
    bool autoPlay = false; // the game plays stages by itself
    bool headless = false; // ... without a window
    int stage = 0;         // played without title and lobby; 0 with autoPlay: the first, or all
    std::string scene;     // one of testers; empty: none
    uint64_t seed = 1;     // of the first game; the others count on from it
    bool isSeedGiven = false;
    int count = 1; // games a stage
    IGAPController::EHand hand = IGAPController::EHand::EXPERT;
    std::string harness;  // "each" or "chain": how testers have all stages played
    std::string language; // "ko" or "en"; empty: the system's
    std::string server;   // its address; empty: the stand-in, in this process
    std::string home;     // folder of the player's data; empty: the user's own
    bool verbose = false; // the whole log goes to the terminal, not its errors alone
    bool help = false;

    bool OpensTitle() const;
    ELocaleCode TextLanguage() const;

    // Without the program's name. Throws std::invalid_argument that tells what is wrong.
    static Options Read(std::span<const char* const> arguments);
    static std::string Help();
};
}
