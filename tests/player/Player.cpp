/*
 * Turns a test's wishes into touches, keys and passing frames on a running game, and reads from
 * the screen when the next step can be done. Waiting goes through WaitUntil, which checks a
 * condition, lets a few frames pass and checks again; in between it may confirm an alert, skip a
 * tutorial or tap around, so a wait can itself change the game. Places to tap come from Sight,
 * moves from BoardSense. A wait that runs out of patience ends in Fail, which throws GivenUp
 * inside Attempt and a described error elsewhere.
 */
#include "tests/player/Player.h"

#include "framework/ui/popups/QelPopupManager.h"
#include "platform/input/Input.h"
#include "platform/ui/Pointers.h"
#include "platform/ui/TextField.h"
#include "tests/player/Sight.h"

namespace player
{
using namespace platform;

namespace
{
constexpr int FINGER = 1;
constexpr int GLANCE_FRAMES = 3;     // he doesn't look at every frame
constexpr float STILL = 3;           // pixels in a glance; a button that breathes stands still
constexpr double READING = 1.5;      // seconds that a text has to stay
constexpr double LONGEST_MOVE = 120; // with all that follows from it, the bonus time too

// Not derived from std::exception, so an errand that catches that type doesn't swallow it on the
// way to Attempt.
struct GivenUp
{
};

std::string Quoted(std::string_view text)
{
    return "\"" + std::string(text) + "\"";
}

const game::QelPopup* TopPopup()
{
    const auto* popups = World::Current().FindBehaviour<game::QelPopupManager>();
    return popups ? popups->topPopup() : nullptr;
}
}

// ---- Fingers and keys

Player& Player::Tap(std::string_view widget)
{
    return TapAt(AwaitPlace(widget));
}

Player& Player::TapAt(Vec2 place)
{
    _lastTap = place;
    return Drag(place, place, 1);
}

Player& Player::Drag(Vec2 from, Vec2 to, int frames)
{
    // Both ends are touched, which makes frames + 1 touches: a tap, with frames = 1, holds its
    // place for two frames. As the divisor, frames has to be at least 1.
    for (int frame = 0; frame <= frames; ++frame)
    {
        Input::Current().Touch(FINGER, from + (to - from) * (static_cast<float>(frame) / frames));
        _machine.Frames(1);
    }
    Input::Current().Release(FINGER);
    _machine.Frames(2);
    return *this;
}

Player& Player::Scroll(std::string_view list, Vec2 distance)
{
    constexpr int FRAMES = 20;
    WaitFor(list);
    const Vec2 from = Sight::AreaOf(*Sight::Find(list).front()).Center() - distance * 0.5f;
    for (int frame = 0; frame <= 2 * FRAMES; ++frame) // the finger rests before it is lifted
    {
        Input::Current().Touch(FINGER, from + distance * std::min(1.f, static_cast<float>(frame) / FRAMES));
        _machine.Frames(1);
    }
    Input::Current().Release(FINGER);
    _machine.Frames(2);
    return *this;
}

Player& Player::Type(std::string_view field, const std::string& text)
{
    Tap(field);
    Press(Key::END);
    const auto found = Sight::Find(field);
    if (found.empty() || !Input::TakesText())
        Fail(Quoted(field) + " takes no text");
    const std::string& written = found.front()->GetInChildren<TextField>()->text;
    // The length is taken once, before the first key, since `written` refers to the field's own
    // text, which may shrink with the presses.
    for (size_t left = written.size(); left > 0; --left)
        Press(Key::BACKSPACE);
    Input::Current().Type(text);
    _machine.Frames(1);
    Press(Key::ENTER);
    return *this;
}

Player& Player::PressBack()
{
    Press(Key::BACK);
    return *this;
}

Player& Player::PressMenu()
{
    Press(Key::MENU);
    return *this;
}

void Player::Press(Key key)
{
    for (const bool isDown : {true, false})
    {
        Input::Current().PressKey(key, isDown);
        _machine.Frames(1);
    }
}

std::optional<Vec2> Player::PlaceOf(std::string_view widget) const
{
    for (const Object* object : Sight::Find(widget))
    {
        if (const std::optional<Vec2> place = Sight::Reach(*object))
            return place;
    }
    return std::nullopt;
}

Vec2 Player::AwaitPlace(std::string_view widget)
{
    std::optional<Vec2> place;
    WaitUntil(Quoted(widget) + " to tap",
              [&]
              {
                  // The exchange stores the new place and hands back that of the glance before, so
                  // two glances in a row have to find the widget, less than 3 pixels apart. A
                  // button that slides from y = 100 to 104 between them waits for another glance.
                  const std::optional<Vec2> before = std::exchange(place, PlaceOf(widget));
                  return place && before && (*place - *before).Length() < STILL &&
                         !Pointers::Current().IsSecondTap(*place);
              });
    return *place;
}

// ---- Time

Player& Player::Wait(double seconds)
{
    PassFrames(static_cast<int>(std::ceil(seconds / Machine::FRAME)));
    return *this;
}

// As long as so many frames of a quick phone take.
void Player::PassFrames(int count)
{
    // Half a frame less than asked, so that rounding in the clock doesn't add one: for 3 the end
    // lies 2.5 frames ahead and the third passes it. Where frames take longer, fewer of them pass.
    const double end = _machine.Now() + (count - 0.5) * Machine::FRAME;
    while (_machine.Now() < end && _machine.IsRunning())
        _machine.Frames(1);
}

Player& Player::WaitFor(std::string_view widget)
{
    return WaitUntil(Quoted(widget), [&] { return Sees(widget); });
}

Player& Player::WaitForPopup(std::string_view className)
{
    return WaitUntil("the popup " + Quoted(className), [&]
                     { return Sight::TopPopup() == className && (!TopPopup() || TopPopup()->IsReady()); });
}

Player& Player::WaitUntil(std::string_view what, const Condition& condition, double patience)
{
    // A condition that holds already costs no time. `waited` counts nominal glances, so what the
    // taps in between take isn't charged to the patience.
    for (double waited = 0; !condition(); waited += GLANCE_FRAMES * Machine::FRAME)
    {
        if (waited > patience)
            Fail("waited in vain for " + std::string(what));
        if (const std::optional<Vec2> alert =
                _isAttempting ? PlaceOf("PopupSimple/ButtonCenter") : std::nullopt)
            TapAt(*alert);
        SkipTutorial();
        TapAround();
        PassFrames(GLANCE_FRAMES);
    }
    return *this;
}

// First once more what he has just tapped.
void Player::TapAround()
{
    if (!_isImpatient())
        return;
    // TapAt overwrites _lastTap, hence the copy that is put back at the end. The places are
    // gathered before the first tap, because a tap may change the scene that the controls belong
    // to.
    const Vec2 lastTap = _lastTap;
    std::vector<Vec2> places{lastTap};
    for (const Object* control : Sight::Controls())
        places.push_back(Sight::Reach(*control).value_or(lastTap));
    for (const Vec2 place : places)
        if (_isImpatient())
            TapAt(place);
    _lastTap = lastTap;
}

Player& Player::LeaveFor(double seconds)
{
    Phone().Suspend(seconds);
    return *this;
}

// ---- Eyes

bool Player::Sees(std::string_view widget) const
{
    return !Sight::Find(widget).empty();
}

bool Player::CanTap(std::string_view widget) const
{
    return PlaceOf(widget).has_value();
}

std::string Player::Reads(std::string_view widget)
{
    std::optional<std::string> words;
    double since = 0;
    const Condition impatience = std::exchange(_isImpatient, [] { return false; }); // his hands rest
    WaitUntil(Quoted(widget) + " to read",
              [&]
              {
                  const std::vector<Object*> found = Sight::Find(widget);
                  const auto now =
                      found.empty() ? std::nullopt : std::optional(Sight::WordsIn(*found.front()));
                  // A change, the widget's coming or going included, starts the clock anew: words
                  // that last change at 10.0 s are returned at the first glance from 11.5 s on.
                  if (std::exchange(words, now) != now)
                      since = _machine.Now();
                  return words && _machine.Now() - since >= READING;
              });
    _isImpatient = impatience;
    return *words;
}

// ---- On the board

// The popup that tells the mission goes by itself.
Player& Player::AwaitTurn()
{
    return WaitUntil("the board", [] { return !TopPopup() && !SeesTutorial() && BoardSense::AwaitsMove(); });
}

Player& Player::Play(BoardSense::Aim aim)
{
    AwaitTurn();
    const auto isOver = [] { return TopPopup() || !BoardSense::IsShown(); };
    // The condition makes the move itself, so the wait ends after one move or once the board is
    // over.
    while (!isOver())
        WaitUntil("the next move", [&] { return isOver() || MakeMove(aim); }, LONGEST_MOVE);
    return *this;
}

bool Player::MakeMove(BoardSense::Aim aim)
{
    const std::optional<BoardSense::Move> move = BoardSense::Choose(aim);
    if (move)
        Drag(move->from, move->to, 2).Wait(0.3);
    return move.has_value();
}

bool Player::Attempt(const std::function<void()>& errand)
{
    bool isDone = true;
    _isAttempting = true;
    try
    {
        errand();
    }
    catch (const GivenUp&)
    {
        isDone = false;
    }
    // Reset before the way home, so that a failure there is reported with its picture and not
    // thrown as GivenUp, which nothing here would catch.
    _isAttempting = false;
    FindWayHome();
    return isDone;
}

void Player::Fail(const std::string& why) const
{
    if (_isAttempting)
        throw GivenUp();
    const std::string seen = Sight::Describe();
    throw std::runtime_error("The player " + why + ".\n" + seen +
                             "\npicture: " + _machine.SaveFailurePicture());
}
}
