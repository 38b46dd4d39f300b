#include "events/stars/PopupStarCollector.h"
#include "events/stars/StarCollectorHelper.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "shell/home/EEventPopup.h"

namespace game
{
namespace
{
class StarCollectorInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return StarCollectorHelper::IsJoined(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (StarCollectorHelper::IsEnabledByStarCollector())
            StarCollectorHelper::UpdateData(answers.Expect());
        if (StarCollectorHelper::IsPlaying() && StarCollectorHelper::IsExplained() &&
            !StarCollectorHelper::IsExplanationNoted())
            StarCollectorHelper::NoteExplanation(answers.Expect());
    }
};

JOINS_LOBBY(StarCollectorInLobby, {.icon = ESideUIType::STAR_COLLECTOR,
                                   .iconPath = "Prefab/MainUI/Side/OfferStarCollector",
                                   .obeysForce = true})

// Greets the player when it begins, and with his reward until he has taken that.
class Race final : public Due
{
    bool IsDue() const override
    {
        return StarCollectorHelper::IsJoined() && (StarCollectorHelper::IsRewardWaiting() || IsNew());
    }
    Routine Co_Show() override { return Co_Open<PopupStarCollector>(); }
    static bool IsNew() { return StarCollectorHelper::IsPlaying() && !StarCollectorHelper::IsExplained(); }
};

IS_DUE(Race, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::STAR_COLLECTOR)})
}
}
