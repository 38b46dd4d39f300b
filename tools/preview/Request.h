#pragma once

#include <string>
#include <vector>

namespace preview
{
// Cells as column and row; the upper left one is 1,1.
struct Move
{
    std::string kind; // One of "swap", "tap" and "hit".
    std::vector<int> cells;
};

// What the command line asks for.
struct Request
{
    std::string picture;
    std::string subject; // Either "clip" or "game".
    std::vector<std::string> names;

    int frames = 8;
    int columns = 0; // The columns of the sheet. 0 puts all frames side by side.
    float from = 0;
    float seconds = 0; // If 0, as long as the clip, or one second of a game.
    float zoom = 1;
    int size = 160;

    std::vector<Move> moves;
    std::vector<int> crop; // The first and the last cell.
    bool isAuto = false;
    int seed = 1;

    // Throws std::invalid_argument.
    static Request Read(const std::vector<std::string>& arguments);
    static const char* Help();
};
}
