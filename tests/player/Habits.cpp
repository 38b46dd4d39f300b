#include "framework/core/settings/EScene.h"
#include "platform/scene/World.h"
#include "standin/server/GameServer.h"
#include "tests/player/Player.h"
#include "tests/player/Sight.h"

namespace player
{
namespace
{
constexpr double LONGEST_WAY_HOME = 300;
constexpr double AT_EASE = 1; // seconds for which nothing more must have come up
constexpr int MOST_ATTEMPTS = 60;
constexpr platform::Vec2 BESIDE_POPUPS{8, 8};
}

Player& Player::StartAsGuestAt(int stage)
{
    Phone().Server().StartPlayersWith([stage](standin::Player& books) { books.SkipTo(stage); });
    return SignInAsGuest().ReachHome();
}

Player& Player::SignInAsGuest()
{
    Phone().Start();
    return Tap("BTN_AgreeAll").Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter");
}

Player& Player::Restart()
{
    Phone().Quit();
    Phone().Start();
    return ReachHome();
}

Player& Player::ReachHome()
{
    double since = _machine.Now();
    const auto isHome = [&]
    {
        if (CanTap("BTN_Stage"))
            return _machine.Now() - since >= AT_EASE;
        since = _machine.Now();
        if (CanTap("BTN_Skip"))
            Tap("BTN_Skip");
        else if (CanTap("BTN_Next")) // the story's first scene can't be skipped
            Tap("BTN_Next");
        else if (CanTap("_btnStartDownload"))
            Tap("_btnStartDownload");
        else if (CanTap("IV_INP_Age"))
            Type("IV_INP_Age", "30").Tap("IV_BTN_Ok");
        else if (const std::optional<Vec2> notice = PlaceOf("OBJ_Contents/BTN_Close")) // may close by itself
            TapAt(*notice);
        else if (CanTap("BTN_OK"))
            Tap("BTN_OK");
        else if (const std::optional<Vec2> exit = PlaceOf("BTN_exit")) // its popup may be leaving already
            TapAt(*exit);
        else if (Sight::TopPopup() == "PopupGameStart" && CanTap("BTN_MainStart"))
            TapAt(BESIDE_POPUPS); // the first stages have neither close mark nor back key
        else if (!Sight::TopPopup().empty() && !Sight::Controls().empty())
            PressBack();
        else if (!CanTap("BTN_pause"))
            MakeMove(BoardSense::Aim::WIN); // the first stages come before the home page, and can't be left
        return false;
    };
    return WaitUntil("the home page", isHome, LONGEST_WAY_HOME);
}

Player& Player::FindWayHome()
{
    const double end = _machine.Now() + LONGEST_WAY_HOME;
    for (int attempt = 0; _machine.Now() < end; ++attempt)
    {
        if (!_machine.IsRunning())
            Phone().Start();
        else if (!CanTap("BTN_Stage"))
            PressOn(attempt);
        else if (Wait(AT_EASE).CanTap("BTN_Stage") && _machine.IsRunning())
            return *this;
        Wait(0.5).ReadPopups();
    }
    Fail("found no way home");
}

// One may bring another, such as a present.
void Player::ReadPopups()
{
    std::string latest;
    while (_reading > 0 && std::exchange(latest, Sight::TopPopup()) != Sight::TopPopup())
        Wait(_reading);
}

// What plainly leads on; else the back key and crosses in turn, and now and then whatever there is.
void Player::PressOn(int attempt)
{
    constexpr std::string_view WAYS_ON[]{"BTN_AgreeAll",
                                         "ButtonCenter",
                                         "BTN_SNSLoginAsGuest",
                                         "BTN_Skip",
                                         "BTN_Next",
                                         "_btnSkip",
                                         "PopupStageQuit/BTN_Leave",
                                         "BTN_Quit",
                                         "BTN_AdClose",
                                         "BTN_Cancel",
                                         "BTN_StoreCancel",
                                         "HomeButton",
                                         "BTN_StopWaiting",
                                         "_btnStartDownload",
                                         "BTN_AppLeave"};
    constexpr int TRIES_BEFORE_GUESSING = 8;
    const std::vector<platform::Object*> controls = Sight::Controls();
    if (Sight::TopPopup() == "PopupAppExit") // to quit is no way out
        return void(PressBack());
    // That of the first stages has neither close mark nor back key, and who starts one has to clear it.
    if (Sight::TopPopup() == "PopupGameStart" && CanTap("BTN_MainStart") && !CanTap("BTN_exit") &&
        !CanTap("_btnSkip"))
        return void(TapAt(BESIDE_POPUPS));
    if (attempt % 3 > 0 && CanTap("Try again") && CanTap("PopupSimple/BTN_exit")) // it was in vain
        return void(Tap("PopupSimple/BTN_exit"));
    if (!_account.empty() && CanTap("BTN_SNSLogin"))
        return void(Tap("BTN_SNSLogin"));
    if (!_account.empty() && CanTap(_account))
        return void(Tap(_account));
    if (attempt % TRIES_BEFORE_GUESSING == TRIES_BEFORE_GUESSING - 1 && !controls.empty() &&
        !Sees("HomeButton"))
        return void(
            TapAt(Sight::AreaOf(*controls[attempt / TRIES_BEFORE_GUESSING % controls.size()]).Center()));
    for (const std::string_view widget : WAYS_ON)
    {
        if (const std::optional<Vec2> place = PlaceOf(widget))
            return void(TapAt(*place));
    }
    const bool isTitle = platform::World::Current().ActiveScene() == game::EScene::TITLE;
    for (const std::string_view cross : {"BTN_exit", "BTN_Close", "BTN_CloseEmoji"})
    {
        if (const std::optional<Vec2> place = PlaceOf(cross); place && !isTitle && attempt % 2 == 1)
            return void(TapAt(*place));
    }
    if (isTitle && CanTap("ButtonRight"))
        Tap("ButtonRight"); // the title asks again until he says yes
    else if (isTitle && Sees("ButtonRight"))
        return; // the question is still opening, and the back key would say no
    else if (!Sight::TopPopup().empty() || CanTap("BTN_pause"))
        PressBack();
    else if (!MakeMove(BoardSense::Aim::WIN) && SeesTutorial()) // the first stages and lessons can't be left
        FollowGuide();
}

Player& Player::AwaitGreeting(std::string_view popup, std::string_view bringer)
{
    const auto isOnTop = [&]
    {
        const std::string top = Sight::TopPopup();
        if (top == popup || top == bringer || top.empty() || Sight::Controls().empty())
            return top == popup;
        PressBack();
        return false;
    };
    return WaitUntil(popup, isOnTop, LONGEST_WAY_HOME);
}

Player& Player::TakeFreeCoins()
{
    Tap("ShopButton").Wait(1);
    for (int pulls = 0; pulls < 3 && !CanTap("BTN_Get"); ++pulls)
        Scroll("PageShop/_scrollView", {0, 450}).Wait(1);
    return Tap("BTN_Get").Tap("PopupReward/BTN_OK").WaitForPopup("");
}

Player& Player::EnterStage()
{
    Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    return Tap(Sees("BTN_NoAdStart") ? "BTN_NoAdStart" : "BTN_MainStart");
}

Player& Player::PlayUntilCleared()
{
    return Play(BoardSense::Aim::WIN).WaitForPopup("PopupGameResult");
}

Player& Player::PlayUntilLost()
{
    return Play(BoardSense::Aim::LOSE).WaitForPopup("PopupGameContinue");
}

Player& Player::GiveUp()
{
    return ReachHome();
}

Player& Player::ClearStage()
{
    for (int attempt = 0; attempt < MOST_ATTEMPTS; ++attempt)
    {
        if (Sees("TXT_Heart") && Reads("TXT_Heart") == "0") // endless hearts have no count
            LetHoursPass(3).ReachHome();
        const std::string stage = Reads("BTN_Stage");
        if (EnterStage().Play(BoardSense::Aim::WIN).ReachHome().Reads("BTN_Stage") != stage)
            return *this;
    }
    Fail("never cleared the stage");
}
}
