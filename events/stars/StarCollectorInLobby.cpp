/*
 * Ties the race to the lobby in two parts that meet in the helper's state. The feature shows the
 * icon and fetches the player's entry, then the final group if a reward waits. The due item opens
 * the popup for a new race, or for the reward once that group is there.
 */
#include "events/stars/PopupStarCollector.h"
#include "events/stars/StarCollectorHelper.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "server/api/calls/Unseen.h"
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
            StarCollectorHelper::UpdateData([done = answers.Expect()](bool success)
                                            { LoadPlace(success, done); });
        // The device knows of the explanation but the server doesn't, so an earlier note didn't
        // arrive and is sent again.
        if (StarCollectorHelper::IsPlaying() && StarCollectorHelper::IsExplained() &&
            !StarCollectorHelper::IsExplanationNoted())
            StarCollectorHelper::NoteExplanation(answers.Expect());
    }
    bool Misses() const override { return LacksPlace(); }

    // His prize is that of his place in the final group.
    static bool LacksPlace()
    {
        return StarCollectorHelper::IsJoined() && StarCollectorHelper::IsRewardWaiting() &&
               !StarCollectorHelper::HasFinalGroup();
    }
    // Checks for the place only after the update, since joining and payment are read from the
    // entry it brings. Each path passes done on, so the refresh isn't left waiting.
    static void LoadPlace(bool isJoinKnown, const request::Callback& done)
    {
        if (isJoinKnown && LacksPlace())
            StarCollectorHelper::GetGroupData(request::Unseen(done));
        else
            done(isJoinKnown);
    }
};

JOINS_LOBBY(StarCollectorInLobby, {.icon = ESideUIType::STAR_COLLECTOR,
                                   .iconPath = "Prefab/MainUI/Side/OfferStarCollector",
                                   .obeysForce = true})

// Greets the player when it begins, and with his reward until he has taken that.
class Race final : public Due
{
    // A waiting reward alone isn't enough: without the final group there is no place to pay yet.
    // Someone who hasn't joined is not greeted, even if the race is new.
    bool IsDue() const override
    {
        const bool hasPlace = StarCollectorHelper::IsRewardWaiting() && StarCollectorHelper::HasFinalGroup();
        return StarCollectorHelper::IsJoined() && (hasPlace || IsNew());
    }
    Routine Co_Show() override { return Co_Open<PopupStarCollector>(); }
    static bool IsNew() { return StarCollectorHelper::IsPlaying() && !StarCollectorHelper::IsExplained(); }
};

IS_DUE(Race, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::STAR_COLLECTOR)})
}
}
