/*
 * Plays the game through its screens in endless rounds and reports each change in two halves: the
 * intention before the tap that may cause it, the confirmation once the screen shows it. A kill
 * between the two leaves both the old and the new value possible. The steps announced in between
 * are what a kill is timed by.
 */
#include "tests/kills/stowaway/Traveller.h"

#include "framework/ui/controls/ToggleUI.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/Object.h"
#include "tests/kills/Report.h"
#include "tests/player/Sight.h"

#include <random>

namespace kills
{
using namespace player;

namespace
{
constexpr const char* SETTINGS[]{"BTN_Music", "BTN_Sound", "BTN_Noti"};
// The pack with endless hearts, so that kills in a stage never leave him without. He spends no coin, and
// all that he earns is less than one pack has.
constexpr const char* PRICE_OF_PACK = "5,900";
constexpr int COINS_IN_PACK = 500;
constexpr const char* GOAL_BANNER = "Goal complete!";
constexpr double LONGEST_STAGE = 600;

void Begin(const char* step)
{
    Report{Report::BEGINS, step}.Send();
}
}

void Traveller::Travel()
{
    _player.FindWayHome();
    LookAround();
    for (;;)
    {
        Switch();
        Buy();
        PlayStage();
    }
}

// Reports what the last kill has left. "checked" comes after the last finding, so whoever has read
// that far has had them all.
void Traveller::LookAround()
{
    Begin("home");
    Report{Report::FINDS, "stage", NumberIn("BTN_Stage")}.Send();
    Report{Report::FINDS, "purchases", Purchases()}.Send();
    _player.Tap("BTN_Setting");
    Report{Report::FINDS, "player", NumberIn("TXT_PlayerInfoNumber")}.Send();
    for (const char* setting : SETTINGS)
        Report{Report::FINDS, setting, IsOn(setting)}.Send();
    Begin("checked");
}

void Traveller::Switch()
{
    const char* setting = SETTINGS[std::random_device()() % std::size(SETTINGS)];
    // In the first round the settings are still open from LookAround; in later ones they have to
    // be opened.
    if (!_player.Sees(setting))
        _player.Tap("BTN_Setting");
    const bool wasOn = IsOn(setting);
    Report{Report::INTENDS, setting, !wasOn}.Send();
    Begin("switching");
    _player.Tap(setting).WaitUntil("the switch to move", [&] { return IsOn(setting) != wasOn; });
    Report{Report::CONFIRMS, setting, !wasOn}.Send();
    Begin("switched");
    _player.ReachHome();
}

void Traveller::Buy()
{
    const int64_t before = Purchases();
    _player.Tap("ShopButton").Wait(1);
    _player.Scroll("PageShop/_scrollView", {0, platform::Screen::Size().y / 4}).Tap(PRICE_OF_PACK);
    _player.WaitFor("BTN_StoreBuy");
    // Sent when the button is there but not yet tapped: from the tap on, the purchase may be saved
    // at any time.
    Report{Report::INTENDS, "purchases", before + 1}.Send();
    Begin("paying");
    _player.Tap("BTN_StoreBuy").WaitFor("PopupPaymentSucess");
    Report{Report::CONFIRMS, "purchases", before + 1}.Send();
    Begin("paid");
    _player.FindWayHome();
}

void Traveller::PlayStage()
{
    const int64_t stage = NumberIn("BTN_Stage");
    Report{Report::INTENDS, "stage", stage + 1}.Send();
    Begin("playing");
    _player.EnterStage().AwaitTurn();
    // A lost stage confirms nothing and reads the same afterwards, so the next round intends the
    // same number again.
    if (!PlayToGoal())
        return void(_player.ReachHome());

    // Confirmed at the banner, before the result appears, so a kill during the result already
    // counts against a cleared stage.
    Report{Report::CONFIRMS, "stage", stage + 1}.Send();
    Begin("cleared");
    const auto hasResult = [] { return Sight::TopPopup() == "PopupGameResult" || !BoardSense::IsShown(); };
    _player.WaitUntil("the result", hasResult, LONGEST_STAGE); // the first stages lead home without one
    Begin("result");
    _player.ReachHome();
}

// Makes a move each time the wait asks, then looks whether the goal banner, a popup or the end of
// the board has come. Only the banner counts as success.
bool Traveller::PlayToGoal()
{
    const auto isOver = [this]
    {
        _player.MakeMove(BoardSense::Aim::WIN);
        return _player.Sees(GOAL_BANNER) || !Sight::TopPopup().empty() || !BoardSense::IsShown();
    };
    return _player.WaitUntil("the last move", isOver, LONGEST_STAGE).Sees(GOAL_BANNER);
}

// Drops all but the digits, so "1,500" gives 1500. Without any digit stoll throws, which ends the
// journey and the program with it.
int64_t Traveller::NumberIn(std::string_view widget)
{
    std::string words = _player.Reads(widget);
    std::erase_if(words, [](char letter) { return letter < '0' || letter > '9'; });
    return std::stoll(words);
}

// Whole packs in the cash: 1,730 coins are 3 packs, and the 230 earned besides fall away in the
// division. This holds while earnings stay below 500 and nothing is spent.
int64_t Traveller::Purchases()
{
    return NumberIn("TXT_Cash") / COINS_IN_PACK;
}

bool Traveller::IsOn(std::string_view setting)
{
    // The wait has to come first, for front() needs at least one object found.
    _player.WaitFor(setting);
    return Sight::Find(setting).front()->Get<game::ToggleUI>()->IsOn;
}
}
