/*
 * Keeps one record for the session, in which the seen score stays put while higher points are
 * still news, and otherwise follows the league score.
 */
#include "versus/match/Aftermath.h"

#include "platform/scene/Global.h"
#include "versus/match/PlayersOwn.h"

namespace game
{
Aftermath& Aftermath::Instance()
{
    static platform::SessionGlobal<Aftermath> instance;
    return *instance;
}

bool Aftermath::HasNewPoints() const
{
    return seenScore && *seenScore < PlayersOwnLeagueScore();
}

void Aftermath::NoteScore()
{
    if (!HasNewPoints())
        seenScore = PlayersOwnLeagueScore();
}
}
