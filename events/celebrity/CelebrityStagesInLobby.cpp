/*
 * Brings the celebrity event into the lobby: its icon and data as a feature, and its popup as a
 * greeting on the home page. Both rely on TovelaEventStageHelper for their conditions.
 */
#include "events/celebrity/PopupTovelaEventStage.h"
#include "events/celebrity/TovelaEventStageHelper.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "shell/home/EEventPopup.h"

namespace game
{
namespace
{
class CelebrityStagesInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return TovelaEventStageHelper::IsShowUI(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        // Expect is called only while the event runs, so that otherwise no answer is awaited.
        if (TovelaEventStageHelper::IsEnabledByEventAttend())
            TovelaEventStageHelper::UpdateData(answers.Expect());
    }
};

JOINS_LOBBY(CelebrityStagesInLobby,
            {.icon = ESideUIType::TOVELA_STAGE, .iconPath = "Prefab/MainUI/Side/OfferTovelaEventStage"})

// Greets once on each device.
class NewCelebrity final : public Due
{
    // IsFirstShow is true once the popup was announced, hence the negation.
    bool IsDue() const override { return !TovelaEventStageHelper::IsFirstShow(); }
    Routine Co_Show() override { return Co_Open<PopupTovelaEventStage>(); }
};

IS_DUE(NewCelebrity, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::TOVELA_STAGE)})
}
}
