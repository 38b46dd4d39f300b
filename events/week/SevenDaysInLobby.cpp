/*
 * Brings the week's attendance event into the lobby: an icon on the side menu and a popup that
 * falls due on the home page. Both take their state from EventAttendHelper and keep none of their
 * own.
 */
#include "events/week/EventAttendHelper.h"
#include "events/week/PopupEventAttend.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "shell/home/EEventPopup.h"

namespace game
{
namespace
{
class SevenDaysInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return EventAttendHelper::IsShowUI(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        // A callback is taken from answers only when the event is enabled and UpdateData is there
        // to receive it.
        if (EventAttendHelper::IsEnabledByEventAttend())
            EventAttendHelper::UpdateData(answers.Expect());
    }
};

JOINS_LOBBY(SevenDaysInLobby,
            {.icon = ESideUIType::EVENT_ATTEND, .iconPath = "Prefab/MainUI/Side/OfferEventAttend"})

// Greets at each arrival, until the player has taken the gift.
class GiftOfTheDay final : public Due
{
    bool IsDue() const override { return EventAttendHelper::IsNeedReward().isDue; }
    Routine Co_Show() override { return Co_Open<PopupEventAttend>(); }
};

IS_DUE(GiftOfTheDay, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::EVENT_ATTEND)})
}
}
