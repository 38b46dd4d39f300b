#pragma once

namespace game
{
// What matches leave to the lobby's page of games against others, until the player has seen it there.
struct Aftermath
{
    static Aftermath& Instance();

    bool IsBlitzGradeChanged = false; // His grade in the league has risen.
    bool IsQucikStart = false;        // He wants another match at once.
};
}
