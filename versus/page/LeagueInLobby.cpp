#include "framework/core/time/ServerTime.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "server/model/ServerModel.h"
#include "server/records/versus/RoyalChest.h"
#include "server/statics/service/ESystem.h"
#include "shell/features/LobbyFeature.h"
#include "shell/pages/LockCover.h"
#include "versus/league/RoyalChestView.h"
#include "versus/league/RoyalTalentModel.h"

namespace game
{
namespace
{
bool HasChestsOfToday()
{
    const auto& chests = ServerModel::Instance().royal_chest_set();
    return chests.Count() > 0 && chests.begin()->second->created() == ServerTime::Now().ToText("yyyyMMdd");
}

// Both come with the versus page, unless a call has failed. A match needs the talents, and the day's first
// chest begins to open when the server is asked for it.
class LeagueInLobby final : public LobbyFeature
{
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (!LockCover::IsUnlocked(ESystem::BLITZ_UNLOCK_LEVEL))
            return;
        if (!RoyalTalentModel::IsKnown())
            RoyalTalentModel::LoadLevels(answers.Expect());
        if (!HasChestsOfToday())
            RoyalChestView::RequestRoyalChestData(answers.Expect());
    }
};

JOINS_LOBBY(LeagueInLobby, {})
}
}
