/*
 * Joins the winning streak to the lobby in two ways: as a feature with an icon and a refresh, and
 * as a popup that comes up on the home page. Both rely on WinningHelper for the state of the
 * event. NewStreak stores nothing itself: opening PopupWinningStreak saves the start time that
 * IsDue compares, and that ends its turn.
 */
#include "events/EventController.h"
#include "events/streak/PopupWinningStreak.h"
#include "events/streak/WinningHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "shell/home/EEventPopup.h"

namespace game
{
namespace
{
class StreakInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return WinningHelper::IsShowOffer(); }
    // A result that is still owed is reported first; otherwise this asks the server for the count.
    void Refresh(AwaitedCallbacks& answers) override { WinningHelper::Refresh(answers.Expect()); }
};

JOINS_LOBBY(StreakInLobby, {.icon = ESideUIType::WINNINGSTREAK,
                            .iconPath = "Prefab/MainUI/Side/OfferWinningStreak",
                            .obeysForce = true})

// Each season greets once, unless the player has opened its popup before.
class NewStreak final : public Due
{
    bool IsDue() const override
    {
        return EventController::IsPlaying(WinningHelper::EVENT_ID) &&
               UserConfig::Instance().GetKey(PopupWinningStreak::SEEN_EVENT) != WinningHelper::GetStartTime();
    }
    Routine Co_Show() override { return Co_Open<PopupWinningStreak>(); }
};

IS_DUE(NewStreak, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::WINNINGSTREAK)})
}
}
