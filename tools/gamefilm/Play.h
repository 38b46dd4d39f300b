#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace gamefilm
{
// A place on the board as column and row; the upper left one is 1,1.
struct Place
{
    int column;
    int row;
};

struct Move
{
    Place from;
    Place to;     // A tap if it is the same place.
    int item = 0; // The item that the tap uses, if any.
    bool IsTap() const { return from.column == to.column && from.row == to.row; }
};

// What a `.play` file says: tools/README.md tells its form.
struct Play
{
    Place first{1, 1}; // The corners of the part of the board that is seen.
    Place last{9, 9};
    std::vector<Move> moves;
    int seed = 1;      // Decides all that is left to chance, such as what falls.
    std::string stage; // The text of the stage.

    // Throws when something in it is wrong.
    static Play Read(const std::filesystem::path& file);
};
}
