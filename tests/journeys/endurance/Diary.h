#pragma once

#include "tests/player/Evening.h"

#include <set>

// What an evening has come to: all that the player reads and can tap, page by page, and the server's books.
// Two evenings that begin at the same time and go the same way have the same diary.
class Diary
{
public:
    // From that moment on he looks at each page at a time of its own, so that countdowns agree.
    void Write(player::Evening& evening, double moment);
    void Note(const std::string& page, const std::string& line) { _pages[page].insert(line); }

    // A line for each thing that is missing here, or is more than there.
    std::string DifferencesFrom(const Diary& usual) const;

private:
    void Copy(const std::string& entry, const platform::JsonNode& books, int64_t now);
    void Look(const std::string& page);

    std::map<std::string, std::multiset<std::string>> _pages;
    std::set<std::string> _seenAtHome; // Bars and icons are read there alone.
};
