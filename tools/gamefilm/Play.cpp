/*
 * Reads a film script in two halves: the lines up to the first empty one are commands, and the
 * rest is the stage, kept as plain text. Read hands the commands to ReadLine one at a time, which
 * fills the same Play and so keeps the moves in the order of the file.
 */
#include "tools/gamefilm/Play.h"

#include "platform/data/Files.h"

#include <sstream>

namespace gamefilm
{
namespace
{
Place ReadPlace(std::istream& words)
{
    Place place{};
    if (!(words >> place.column >> place.row))
        throw std::invalid_argument("a place is a column and a row");
    return place;
}

void ReadLine(const std::string& line, Play& play)
{
    std::istringstream words(line);
    std::string word;
    words >> word;
    if (word == "part")
    {
        play.first = ReadPlace(words);
        play.last = ReadPlace(words);
    }
    else if (word == "seed")
        words >> play.seed;
    else if (word == "swap" || word == "tap" || word == "item")
    {
        Move move{};
        if (word == "item")
            words >> move.item;
        move.from = ReadPlace(words);
        // A tap ends where it starts, which is how IsTap knows it.
        move.to = word == "swap" ? ReadPlace(words) : move.from;
        play.moves.push_back(move);
    }
    else if (!word.empty() && !word.starts_with('#'))
        throw std::invalid_argument("a film knows no " + word);
}
}

Play Play::Read(const std::filesystem::path& file)
{
    const std::string text = platform::Files::ReadExisting(file);
    // Without an empty line find gives npos, which min turns into the size of the text: all of it
    // is commands and the stage stays empty.
    const size_t end = std::min(text.find("\n\n"), text.size());
    Play play;
    play.stage = text.substr(end);
    std::istringstream lines(text.substr(0, end));
    for (std::string line; std::getline(lines, line);)
        ReadLine(line, play);
    return play;
}
}
