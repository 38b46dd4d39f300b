#pragma once

#include <optional>

namespace game
{
// What matches leave to the lobby's page of games against others, until the player has seen it there.
struct Aftermath
{
    static Aftermath& Instance();

    bool IsBlitzGradeChanged = false; // His grade in the league has risen.
    bool IsQucikStart = false;        // He wants another match at once.
    bool isMatchForChest = false;     // One has counted that his chests haven't shown yet.

    bool HasNewPoints() const;
    void NoteScore(); // Called before a match is reported, with his league known.
    // The score that he has last seen; none unless a match was reported since. No other points are news.
    std::optional<int> seenScore;
};
}
