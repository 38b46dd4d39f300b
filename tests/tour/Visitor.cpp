#include "tests/tour/Visitor.h"

#include "framework/ui/popups/PopupManager.h"

namespace tour
{
using player::Player;
using Change = standin::GameServer::Change;

namespace
{
constexpr int ADULT = 30;
}

void Visitor::StartPlayersAt(int stage, const Change& change)
{
    // Captured by value, so the server may run this after the call has returned.
    server.StartPlayersWith(
        [stage, change](standin::Player& books)
        {
            books.SkipTo(stage);
            books.profile.age = ADULT;
            books.profile.ageTold = books.created;
            books.heartsChanged = books.created;
            // Last, so that a stop can override the stage, the age and the hearts set above.
            if (change)
                change(books);
        });
}

Player& Visitor::Arrive(int stage, const Change& change)
{
    StartPlayersAt(stage, change);
    return player.SignInAsGuest().ReachHome();
}

Player& Visitor::ArriveWithAccount(int stage, const Change& change)
{
    StartPlayersAt(stage, change);
    phone.Start();
    return player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
}

Player& Visitor::ComeBack(const Change& change)
{
    server.ChangeBooks(Books().id, change);
    return player.Restart();
}

Player& Visitor::AwaitBoard()
{
    using namespace player;
    return player.WaitUntil(
        "the board", [] { return Sight::TopPopup().empty() && BoardSense::Choose(BoardSense::Aim::WIN); });
}

Player& Visitor::Look(const std::string& name, double after)
{
    player.Wait(after);
    _seen(name);
    return player;
}

Player& Visitor::LookAt(std::string_view popup, const std::string& name, double after)
{
    player.WaitUntil(popup, [popup] { return player::Sight::TopPopup() == popup; }).Wait(after);
    // The popup may have closed or been covered during the wait.
    if (player::Sight::TopPopup() != popup)
        player.Fail("lost sight of " + std::string(popup));
    return Look(name, 0);
}

// Opens a popup directly instead of playing up to it. `arrange` can alter it between opening and
// the look, and closing it leaves the next step without a popup.
void Visitor::LookBehindTheScenes(std::string_view popup, const std::string& name, game::HashtablePtr param,
                                  const std::function<void()>& arrange)
{
    game::PopupManager& popups = game::PopupManager::Instance();
    popups.Show(popup, {}, {}, std::move(param));
    if (arrange)
        arrange();
    LookAt(popup, name);
    popups.topPopup()->CloseNow();
    player.WaitForPopup("");
}
}
