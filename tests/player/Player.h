#pragma once

#include "platform/input/Key.h"
#include "tests/player/BoardSense.h"
#include "tests/player/Handset.h"

#include <functional>

namespace player
{
// Plays the real game and does only what a person can. He waits for what he needs, as a person does; a step
// that can't be done throws, tells what was on the screen, and saves a picture of it.
//
//     player.StartAsGuestAt(5);
//     player.Tap("BTN_Stage").Tap("BTN_MainStart").PlayUntilLost().GiveUp();
//     EXPECT_EQ(player.Reads("TXT_Heart"), "4");
//
// Widgets go by their name, by the end of their path ("PopupShop/BTN_Close") or by their words.
class Player
{
public:
    using Vec2 = platform::Vec2;
    using Condition = std::function<bool()>;
    static constexpr double PATIENCE = 30; // seconds of the game's time

    explicit Player(Machine& machine) : _machine(machine) {}
    // Only a handset can be started, quit and left; on another machine those steps throw.
    Handset& Phone() const { return dynamic_cast<Handset&>(_machine); }

    static constexpr int LAST_STAGE = 60; // of those that come with the game

    // ---- Fingers and keys. A widget is tapped once it stands still and nothing covers it.
    Player& Tap(std::string_view widget);
    Player& TapAt(Vec2 place);
    Player& Drag(Vec2 from, Vec2 to, int frames = 8);
    Player& Scroll(std::string_view list, Vec2 distance);          // without a fling
    Player& Type(std::string_view field, const std::string& text); // in place of what it holds
    Player& PressBack();
    Player& PressMenu();

    // ---- Time
    Player& Wait(double seconds);
    Player& WaitFor(std::string_view widget);
    Player& WaitForPopup(std::string_view className); // on top and taking input; empty for none
    Player& WaitUntil(std::string_view what, const Condition& condition, double patience = PATIENCE);
    Player& LeaveFor(double seconds); // for another app
    Player& LetHoursPass(double hours) { return LeaveFor(hours * 3600); }

    // ---- Eyes
    bool Sees(std::string_view widget) const;
    bool CanTap(std::string_view widget) const;
    std::string Reads(std::string_view widget); // once its words have stopped changing

    // ---- On the board, by drags and taps
    Player& AwaitTurn();
    Player& Play(BoardSense::Aim aim);  // until a popup interrupts or the board is gone
    bool MakeMove(BoardSense::Aim aim); // false if the board takes none now

    // ---- Tutorials: Lessons.cpp. He skips those that come up, unless he has come to learn.
    Player& AwaitTutorial();                 // without skipping it
    Player& Learn();                         // does what the guide shows, until the tutorial is over
    void FollowGuide();                      // one thing of it
    void BeCurious() { _isLearning = true; } // from now on he skips none
    void PlayOn(); // what a newcomer does next: what he is shown, a move, or the button that leads on
    static bool SeesTutorial();

    // ---- What he does every evening: Habits.cpp
    // From an empty phone to the home page, as if he had cleared the stages before that one.
    Player& StartAsGuestAt(int stage);
    Player& SignInAsGuest(); // from the first start until the title asks no more
    Player& Restart();       // quits, starts again and waits for the home page
    // Skips the intro and closes what greets him, until the stage button can be tapped.
    Player& ReachHome();
    // The same from anywhere and whatever has happened, by what the screens offer. He leaves a stage and
    // starts a game that has quit, but never quits it himself.
    Player& FindWayHome();
    // Where the title asks on that way, he takes this account; until then he is a guest.
    void KeepToAccount(std::string button) { _account = std::move(button); }
    // From now on he reads for so long what comes up on his way home, before he closes it.
    void ReadFor(double seconds) { _reading = seconds; }
    // Closes what greets him until that popup is on top. `bringer` opens it by itself, and so stays.
    Player& AwaitGreeting(std::string_view popup, std::string_view bringer = {});
    Player& TakeFreeCoins(); // those of the day, in the shop; he stays there
    Player& EnterStage();
    Player& PlayUntilCleared(); // ends on the result; with bad luck it throws
    Player& PlayUntilLost();    // ends on the offer to go on
    Player& GiveUp();           // from that offer to the home page
    // From the home page back to it, as often as it takes. He sleeps when he has no hearts.
    Player& ClearStage();

    // While things go wrong: he confirms every alert on the way, and gives up where he can't go on.
    // Either way he ends on the home page. False if he has given up.
    bool Attempt(const std::function<void()>& errand);
    // While that holds and he waits, he taps whatever he can reach, as one does when nothing seems to happen.
    void BeImpatientWhile(Condition condition) { _isImpatient = std::move(condition); }

    [[noreturn]] void Fail(const std::string& why) const;

private:
    std::optional<Vec2> PlaceOf(std::string_view widget) const;
    Vec2 AwaitPlace(std::string_view widget);
    void PassFrames(int count);
    void PressOn(int attempt);
    void ReadPopups();
    void TapAround();
    void SkipTutorial();
    void TapWayOn();
    void Press(platform::Key key);

    Machine& _machine;
    std::string _account;
    bool _isAttempting = false;
    double _reading = 0;
    Vec2 _lastTap;
    Condition _isImpatient = [] { return false; };
    bool _isLearning = false;
};
}
