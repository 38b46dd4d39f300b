/*
 * Plays the two sides of a friends' match through the game's own screens. The sides meet by what
 * they see there: the guest's greeting in the chat tells the host to call for the match, and the
 * button of that call tells the guest to join. Both end in PlayMatch, which reports the place.
 */
#include "tests/kills/stowaway/Friend.h"

#include "tests/kills/Report.h"
#include "tests/player/Sight.h"

namespace kills
{
using namespace player;

namespace
{
constexpr const char* GUILD = "Hazelnuts";
constexpr const char* GREETING = "Here I am!";
constexpr double UNTIL_OTHER_COMES = 600;
constexpr double LONGEST_MATCH = 600;
}

void Friend::OpenGuilds()
{
    _player.FindWayHome().Tap("FamButtom").Tap("BTN_Agree").WaitForPopup("PopupImageGuide").PressBack();
    _player.WaitForPopup("");
}

void Friend::Host()
{
    OpenGuilds();
    _player.Tap("CreateTab/Off").Type("_inputFamName", GUILD).Type("_inputFamDec", "We are fond of nuts.");
    _player.Tap("BTN_Create").WaitFor("BTN_FamInfo");
    Report{Report::BEGINS, "guild"}.Send();
    const auto isThere = [this] { return _player.Sees(GREETING); };
    _player.WaitUntil("the guest", isThere, UNTIL_OTHER_COMES);

    _player.Tap("BlitzButton").Tap("BTN_FriendMatch").WaitForPopup("PopupBlitzReady");
    // The greeting shows that he is in the guild, not yet in the match, so the host starts only
    // when two are counted.
    const auto hasCome = [this] { return _player.Reads("TXT_UserCount") == "2"; };
    _player.WaitUntil("the guest", hasCome, UNTIL_OTHER_COMES).Tap("BTN_FriendlyStart");
    PlayMatch(true);
}

void Friend::Visit()
{
    OpenGuilds();
    _player.Tap("SearchTab/Off").Type("_inputName", GUILD).Tap("BTN_Search").Tap("BTN_Join");
    _player.WaitForPopup("PopupFamilyInfo").Wait(1).Tap("Background/BTN_Join").WaitFor("BTN_FamInfo");
    _player.Type("INPUT_inputField", GREETING);
    const auto isInvited = [this] { return _player.CanTap("BTN_Check"); };
    _player.WaitUntil("the call for a match", isInvited, UNTIL_OTHER_COMES).Tap("BTN_Check");
    PlayMatch(false);
}

// The condition of the wait also does the playing: each time it is asked, the host makes a move.
// The guest makes none and so falls behind.
void Friend::PlayMatch(bool playsWell)
{
    const auto isOver = [&]
    {
        if (playsWell)
            _player.MakeMove(BoardSense::Aim::WIN);
        return _player.Sees("PopupBlitzRank/TXT_PlayerCnt");
    };
    _player.WaitUntil("the ranking", isOver, LONGEST_MATCH);
    const std::string place = _player.Reads("PopupBlitzRank/TXT_PlayerCnt"); // "1/2"
    // "1/2" gives the topic "place of 2" and the value 1, as stoi stops at the slash.
    Report{Report::FINDS, "place of " + place.substr(place.find('/') + 1), std::stoi(place)}.Send();
}
}
