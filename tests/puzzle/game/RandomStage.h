#pragma once

#include "platform/time/Random.h"

#include <set>
#include <string>
#include <vector>

namespace game
{
// Something that can lie on a board, as a stage text calls it.
struct RandomThing
{
    const char* meaning;
    const char* target = nullptr; // The name by which a mission counts each of them.
    int width = 1;
    int height = 1;
};

// Writes stage texts that nobody has thought out: any of the things that can lie on a board, anywhere and
// side by side, between holes and walls. The mission asks for some of them.
class RandomStage
{
public:
    explicit RandomStage(uint64_t seed) : _random(seed) {}

    std::string Write()
    {
        _rows.assign(SIZE, std::string(SIZE, 'o'));
        _key.clear();
        _targets.clear();
        for (int holes = _random.Range(0, 7); holes > 0; --holes)
            Cell() = '.';
        if (_random.Range(0, 4) == 0)
            PutWarp();
        for (int things = _random.Range(2, 8); things > 0; --things)
            Put(THINGS[_random.Range(0, std::size(THINGS))]);

        std::string text = "moves 20\ncolours 1 2 3 4 5\ndrop 3: any x4, special 1, block 2 with note\n";
        for (const std::string& target : _targets)
            text += "collect all " + target + "\n";
        if (_targets.empty())
            text += "collect 90 block 1\n";
        return text + "view\n" + DrawRows() + "key\n" + _key;
    }

private:
    static constexpr int SIZE = 9;
    static constexpr size_t MOST_TARGETS = 3;

    static constexpr RandomThing THINGS[] = {
        {"any with note"},
        {"any with bubble"},
        {"goto goal with bee"},
        {"any, goal point"},
        {"special 1"},
        {"special 2"},
        {"special 3"},
        {"special 4"},
        {"special 5"},
        {"pudding 2", "pudding"},
        {"macaron 1", "macaron 1"},
        {"macaron 2", "macaron 2"},
        {"can", "can"},
        {"bomb"},
        {"ghost"},
        {"ice 2", "ice"},
        {"pudding, ice", "pudding"},
        {"grass", "grass"},
        {"paint", "paint"},
        {"painted"},
        {"box 3", "box"},
        {"box holds special 3", "box"},
        {"number box 1", "number box"},
        {"number box 2", "number box"},
        {"fire cracker 2", "fire cracker"},
        {"instrument"},
        {"candle", "candle"},
        {"jail 2, ice", "jail"},
        {"jail, can", "jail"},
        {"prison 2, grass", "prison"},
        {"prison, special 4", "prison"},
        {"rocket box 2", "rocket box"},
        {"chain pop box"},
        {"lunch box"},
        {"temp", "temp"},
        {"key"},
        {"key box"},
        {"soap bubble"},
        {"fruit basket 3", nullptr, 2, 2},
        {"washing machine", nullptr, 2, 2},
        {"colour box 1 2 3", nullptr, 2, 2},
        {"fish bowl", nullptr, 2, 2},
        {"accordion", nullptr, 1, 4},
        {"accordion", nullptr, 3, 1},
    };

    char& Cell() { return _rows[_random.Range(0, SIZE)][_random.Range(0, SIZE)]; }
    char AddLetter(const std::string& meaning)
    {
        const char letter = static_cast<char>('A' + std::ranges::count(_key, '\n'));
        _key += std::string("  ") + letter + " = " + meaning + "\n";
        return letter;
    }

    void Put(const RandomThing& thing)
    {
        const char letter = AddLetter(thing.meaning);
        const bool isLarge = thing.width * thing.height > 1;
        bool isThere = false;
        for (int pieces = isLarge ? 1 : _random.Range(1, 9); pieces > 0; --pieces)
            isThere |= PutPiece(thing, letter);
        if (isThere && thing.target && _targets.size() < MOST_TARGETS)
            _targets.insert(thing.target);
    }
    bool PutPiece(const RandomThing& thing, char letter)
    {
        const int left = _random.Range(0, SIZE + 1 - thing.width);
        const int top = _random.Range(0, SIZE + 1 - thing.height);
        const std::string free(thing.width, 'o');
        for (int row = top; row < top + thing.height; ++row)
        {
            if (_rows[row].substr(left, thing.width) != free)
                return false;
        }
        for (int row = top; row < top + thing.height; ++row)
            _rows[row].replace(left, thing.width, thing.width, letter);
        return true;
    }
    void PutWarp()
    {
        const int top = _random.Range(1, SIZE - 2);
        const int column = _random.Range(0, SIZE);
        _rows[top][column] = AddLetter("any, warp in");
        _rows[top + 1][column] = '.';
        _rows[top + 2][column] = AddLetter("any, warp out");
    }

    std::string DrawRows()
    {
        constexpr std::string_view WALLS = "|!";
        std::string drawn;
        for (const std::string& row : _rows)
        {
            drawn += " ";
            for (int column = 0; column < SIZE; ++column)
            {
                const bool hasWall = column > 0 && row[column - 1] != '.' && _random.Range(0, 30) == 0;
                drawn += hasWall ? WALLS[_random.Range(0, 2)] : ' ';
                drawn += row[column];
            }
            drawn += "\n";
        }
        return drawn;
    }

    platform::Generator _random;
    std::vector<std::string> _rows;
    std::string _key;
    std::set<std::string> _targets;
};
}
