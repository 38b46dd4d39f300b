// What the start of a game against others does besides.
#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "native/NetworkHelper.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/overlays/IGBlindUI.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/ports/VersusHudPort.h"
#include "puzzle/ports/VersusPort.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using ProjectExtensions::Locale;
using EQuickTarget = VersusPort::EQuickTarget;

namespace
{
// He reads it once he is back, for the curtain closes at once.
Routine Co_TellLostConnection()
{
    co_await VersusPort::Current().CO_OnExitBlitzGame(false, false);
    SimpleLoading::Tell("E_BLITZ_NETWORK_ERROR");
}
}

// A player who has lost the network leaves the room, unless it is one of bots on this device.
bool IGMain::OnProcessDone()
{
    const PlayedGame& game = PlayedGame::Current();
    if (!game.IsVersus() || !game.room.NeedsNetwork() || NetworkHelper::IsOnline())
        return true;
    VersusPort& versus = VersusPort::Current();
    versus.LeaveBlitz(game.room.Topic);
    versus.Disconnect(true);
    LobbyPort::Current().ForceLobby(versus.Co_WillExitBlitzGame(false), Co_TellLostConnection());
    return false;
}

Routine IGMain::Co_RoyalConnectAndJoin()
{
    return VersusPort::Current().Co_ConnectAndJoin();
}

Routine IGMain::Co_RoyalWaitOtherPlayer()
{
    constexpr int PATIENCE = 10; // How often he asks.
    constexpr double SECONDS_BETWEEN = 3;
    VersusPort& versus = VersusPort::Current();
    const auto isStarted = [&] { return versus.GameState() > EGameState::LOADING_WAIT; };
    SimpleLoading::Show().SetMessage(Locale("ROYAL_WAIT_FOR_OTHERS"));
    for (int i = 0; i == 0 || (i < PATIENCE && !isStarted()); ++i)
    {
        versus.SendLoadingComplete();
        co_await platform::Until(isStarted, SECONDS_BETWEEN);
    }
    if (!isStarted())
        versus.Disconnect(false); // The room never starts, so he plays on without it.
    co_await platform::Until(isStarted);
}

Routine IGMain::Co_RoyalIntroAnimation()
{
    constexpr double BUBBLE_SECONDS = 3; // The longest that the bubbles may take to fall.
    VersusHudPort& hud = VersusHudPort::Current();
    UIController().BackgroundDimmedUI().Show();
    UIController().BackgroundDimmedUI().SetBlindValue(0.6f);
    SimpleLoading::Hide();
    co_await _mono->Co_PlayIntroAnimation();

    if (VersusPort::Current().QuickTarget() == EQuickTarget::MANUAL)
        hud.ShowQuickTarget(EQuickTarget::MANUAL);
    hud.SetTargeted(false);
    SoundManager::Instance().Play("sfx_royal_profile_in");
    co_await platform::Until([&] { return hud.HasCollided(); }, BUBBLE_SECONDS);

    hud.ShowReadyText(true);
    co_await Seconds(0.4f);
    const float duration = hud.PlayStart();
    hud.PlayOpponentClip("EnemyListItem_Main_start");
    co_await Seconds(duration);
    hud.ShowReadyText(false);
}

Routine IGMain::Co_ShowRoyalStartCountDown()
{
    co_await VersusHudPort::Current().Co_CountDown();
    VersusPort::Current().ChangeGameState(EGameState::PLAYING);
    VersusHudPort::Current().PlayIdle();
}

Routine IGMain::Co_RoyalActivateEnemyPhysics()
{
    UIController().BackgroundDimmedUI().SetBlindValue(0.5f); // Set for whoever shows it next.
    UIController().BackgroundDimmedUI().Hide();
    VersusHudPort::Current().StopBubbles();
    co_return;
}

// A player who picks his targets himself goes on doing so.
Routine IGMain::Co_RoyalUpdateQuickTarget()
{
    VersusPort& versus = VersusPort::Current();
    if (versus.QuickTarget() != EQuickTarget::MANUAL)
    {
        versus.SetQuickTarget(EQuickTarget::BOTTOM);
        VersusHudPort::Current().ShowQuickTarget(EQuickTarget::BOTTOM);
    }
    versus.UpdateTargeting();
    co_return;
}

Routine IGMain::Co_RoyalApplyAdditionalTime()
{
    VersusPort& versus = VersusPort::Current();
    if (versus.IsRoyalBoostEnable())
        versus.UseBoost();
    const VersusPort::Talent talent = versus.TimeTalent();
    const float seconds =
        (talent.level > 0 ? talent.value : 0) + (versus.IsRoyalBoostEnable() ? versus.BoostTime() : 0);
    if (seconds > 0)
        versus.SendAddTime(static_cast<int64_t>(seconds * 1000));
    co_return;
}

Routine IGMain::Co_PlayRoyalIntroAnimationOnly()
{
    co_await _mono->Co_PlayIntroAnimation();
    co_await Seconds(0.3f);
    VersusHudPort::Current().PlayStart();
}
}
