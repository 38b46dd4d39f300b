/*
 * Plays the game by dice, one action for each call of Act, which starts the phone if it isn't
 * running. Act picks a move, typed text, an absence, a back press, a drag or a tap, then lets a
 * random number of frames pass. Note keeps the latest actions in order, oldest first, so that
 * LastActions can tell what led to a failure.
 */
#include "tests/player/Monkey.h"

#include "framework/ui/popups/SimpleLoading.h"
#include "platform/draw/output/Screen.h"
#include "platform/input/Input.h"
#include "tests/player/Sight.h"

namespace player
{
using namespace platform;

namespace
{
constexpr const char* COVERED = ", and more under an overlay";
constexpr size_t REMEMBERED = 25;
constexpr const char* TEXTS[]{"Clover", "WELCOME", "17", "토끼",       "<b>{0}</b>",
                              "'; --",  "🐸🐸",    " ",  "99999999999"};
}

void Monkey::Act()
{
    Handset& phone = _player.Phone();
    if (!phone.IsRunning())
    {
        phone.Start();
        return Note("start");
    }
    // One roll decides all, and falls through when a branch can't act. A 30 tries a winning move
    // first, then typing if a text field listens, then back; a 600 tries a losing move, then drags
    // on a free board or taps a control.
    const int roll = Roll(1000);
    if (roll < 700 && _player.MakeMove(roll < 500 ? BoardSense::Aim::WIN : BoardSense::Aim::LOSE))
        Note("move");
    else if (Input::TakesText() && roll < 500)
        Type();
    else if (roll < 5)
    {
        // Doubles with each side of the dice, from 1 second to 32768, about nine hours.
        const int seconds = 1 << Roll(16);
        Note("leave for " + std::to_string(seconds) + " s");
        _player.LeaveFor(seconds);
    }
    else if (roll < 60)
    {
        Note("back");
        _player.PressBack();
    }
    // On a busy board it mostly leaves the buttons alone, or no stage would ever end.
    else if (roll < 200 || (roll < 970 && BoardSense::IsShown() && Sight::TopPopup().empty()))
        Drag();
    else
        TapAControl();
    // Half of the time no frame passes, so the next action meets the game just as this one left
    // it.
    phone.Frames(Roll(2) == 0 ? 0 : Roll(30));
}

void Monkey::TapAControl()
{
    std::vector<Object*> controls = Sight::Controls();
    // What developers do to a game in their menu is no player's doing.
    std::erase_if(controls, [](const Object* one)
                  { return Sight::PathOf(*one).find("DevEditor") != std::string::npos; });
    // Also keeps Roll from dividing by zero below.
    if (controls.empty())
        return Drag();
    // Of two it takes the less familiar, and so gets into the corners.
    const auto any = [&] { return controls[Roll(static_cast<int>(controls.size()))]; };
    // With counts of 3 and 1 the second is taken. Counts go by path, so they outlast the objects
    // themselves.
    const Object& control = *std::ranges::min({any(), any()}, {}, [this](const Object* one)
                                              { return _taps[Sight::PathOf(*one)]; });
    ++_taps[Sight::PathOf(control)];
    // Taken before the first tap, so a second one lands on the same spot whatever the first has
    // changed.
    const Vec2 place = Sight::AreaOf(control).Center();
    const int taps = Roll(8) == 0 ? 2 : 1;
    Note((taps == 1 ? "tap " : "tap twice ") + Sight::PathOf(control));
    for (int tap = 0; tap < taps; ++tap)
        _player.TapAt(place);
}

void Monkey::Drag()
{
    const Vec2 from = Anywhere();
    const Vec2 to = Roll(2) == 0 ? from : Anywhere();
    Note(from == to ? "tap anywhere" : "drag");
    _player.Drag(from, to, 1 + Roll(8));
}

void Monkey::Type()
{
    const std::string text = TEXTS[Roll(std::size(TEXTS))];
    Note("type " + text);
    Input::Current().Type(text);
    _player.Phone().Frames(1);
}

Vec2 Monkey::Anywhere()
{
    const Vec2 size = Screen::Size();
    return {static_cast<float>(Roll(static_cast<int>(size.x))),
            static_cast<float>(Roll(static_cast<int>(size.y)))};
}

void Monkey::Note(std::string action)
{
    // What goes into an overlay tells nothing, and would push out what has led there.
    if (game::SimpleLoading::IsActive() && !_lastActions.empty() && _lastActions.back().ends_with(COVERED))
        return;
    if (game::SimpleLoading::IsActive())
        action += COVERED;
    _lastActions.push_back(std::move(action));
    if (_lastActions.size() > REMEMBERED)
        _lastActions.pop_front();
}

std::string Monkey::LastActions() const
{
    std::string text;
    for (const std::string& action : _lastActions)
        text += action + "\n";
    return text;
}
}
