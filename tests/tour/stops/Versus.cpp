// Games against others.
#include "tests/player/Sight.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr int PAST_ALL_LOCKS = 31;

void Versus(Visitor& visitor)
{
    // The books carry this flag from the start, so the tutorials with these ids count as done and
    // don't stand in the way of the buttons. Each of the three stops sets it for its own arrival.
    const auto learn = [](standin::Player& books) { books.flags["TUTORIAL_CLEAR"] = "210,211,212,213"; };
    visitor.Arrive(PAST_ALL_LOCKS, learn).Tap("BlitzButton");
    visitor.Look("page").Tap("BTN_QuickMatch");
    visitor.LookAt("PopupBlitzReady", "waiting-room", 1.5).Tap("BTN_Emoticon");
    visitor.Look("emojis", 1).Tap("EmojiKey");
    visitor.LookAt("PopupIGBBlitzCount", "match-start", 0.5);
    visitor.Look("match", 8);
    visitor.Look("match-later", 30);
    constexpr double LONGEST_MATCH = 120;
    // Asks for the topmost popup, so the wait ends only once this one lies above the others.
    const auto isOut = [] { return player::Sight::TopPopup() == "PopupIGBlitzPause"; };
    // A match outlasts an ordinary wait, hence the limit of its own.
    visitor.player.WaitUntil("the end of his time", isOut, LONGEST_MATCH);
    visitor.Look("time-over");
    visitor.LookAt("PopupBlitzRank", "ranking", 2).Tap("BTN_Watch").Wait(5);
    // While they push each other, some leave the screen.
    const auto areAtRest = [&] { return !visitor.player.Sees("OBJ_RemainFive/TXT_AddSeconds"); };
    // The picture has to wait for this, or it would differ from run to run with whoever is off the
    // screen.
    visitor.player.WaitUntil("the opponents at rest", areAtRest);
    visitor.Look("watching").Tap("BTN_Watching");
    visitor.Look("result", 60);
}

// The waiting room of a player who has drawn a boost.
void Boosts(Visitor& visitor)
{
    const auto draw = [](standin::Player& books)
    {
        books.flags["TUTORIAL_CLEAR"] = "210,211,212,213";
        books.flags["boost"] = "11"; // the longest to tell
    };
    visitor.Arrive(PAST_ALL_LOCKS, draw).Tap("BlitzButton").Tap("BTN_QuickMatch");
    visitor.LookAt("PopupBlitzReady", "waiting-room", 1.5);
}

// The waiting room of whoever may start the match.
void Friends(Visitor& visitor)
{
    const auto prepare = [](standin::Player& books)
    {
        books.flags["TUTORIAL_CLEAR"] = "210,211,212,213";
        books.coins = 1000;
    };
    // The chain returns the player, who is kept by reference for the many steps before the only
    // look.
    player::Player& player = visitor.Arrive(PAST_ALL_LOCKS, prepare).Tap("FamButtom").Tap("BTN_Agree");
    // The first visit ends with the agreement. The player goes home and enters again before he
    // creates his group, whose existence the friend match further down builds on.
    player.Wait(3).FindWayHome().Tap("FamButtom").Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts");
    player.Type("_inputFamDec", "Nuts!").Tap("BTN_Create").WaitFor("BTN_FamInfo");
    player.Tap("BlitzButton").Tap("BTN_FriendMatch");
    visitor.LookAt("PopupBlitzReady", "waiting-room", 1.5);
}

const Stop VERSUS("versus", Versus);
const Stop BOOSTS("versus-boost", Boosts);
const Stop FRIENDS("versus-friends", Friends);
}
}
