#include "standin/server/GameServer.h"
#include "tests/player/Player.h"
#include "tests/player/Sight.h"

namespace player
{
namespace
{
constexpr double LONGEST_START = 90;
constexpr double AT_EASE = 1; // seconds for which nothing more must have come up
constexpr int MOST_ATTEMPTS = 60;
constexpr platform::Vec2 BESIDE_POPUPS{8, 8};
}

Player& Player::StartAsGuestAt(int stage)
{
    _handset.Server().StartPlayersWith([stage](standin::Player& books) { books.SkipTo(stage); });
    return SignInAsGuest().ReachHome();
}

Player& Player::SignInAsGuest()
{
    _handset.Start();
    return Tap("BTN_AgreeAll").Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter");
}

Player& Player::Restart()
{
    _handset.Quit();
    _handset.Start();
    return ReachHome();
}

Player& Player::ReachHome()
{
    double since = _handset.Now();
    const auto isHome = [&]
    {
        if (CanTap("BTN_Stage"))
            return _handset.Now() - since >= AT_EASE;
        since = _handset.Now();
        if (CanTap("BTN_Skip"))
            Tap("BTN_Skip");
        else if (CanTap("_btnStartDownload"))
            Tap("_btnStartDownload");
        else if (CanTap("BTN_OK"))
            Tap("BTN_OK");
        else if (CanTap("BTN_exit"))
            Tap("BTN_exit");
        else if (Sight::TopPopup() == "PopupGameStart" && CanTap("BTN_MainStart"))
            TapAt(BESIDE_POPUPS); // the first stages have neither close mark nor back key
        else if (!Sight::TopPopup().empty() && !Sight::Controls().empty())
            PressBack();
        return false;
    };
    return WaitUntil("the home page", isHome, LONGEST_START);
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
        if (Reads("TXT_Heart") == "0")
            LetHoursPass(3).ReachHome();
        const std::string stage = Reads("BTN_Stage");
        if (EnterStage().Play(BoardSense::Aim::WIN).ReachHome().Reads("BTN_Stage") != stage)
            return *this;
    }
    Fail("never cleared the stage");
}
}
