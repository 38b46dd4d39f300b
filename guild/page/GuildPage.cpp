// What the guild's page does for the folders below it, and brings along to the lobby.
#include "framework/core/waits/AwaitedCallbacks.h"
#include "guild/page/CurrentFamilyView.h"
#include "guild/page/HasFamPage.h"
#include "guild/page/PageFamilyManager.h"
#include "guild/page/RewardFlight.h"
#include "guild/ports/GuildPagePort.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
// Answers the port by handing each request to the page, which it looks up anew on every call
// because there is none without a lobby. Showing the first tab, updating the header and flying
// rewards then simply do nothing.
class GuildPage final : public GuildPagePort
{
    void ShowFirstTab() override
    {
        if (PageFamilyManager* page = PageFamilyManager::Instance())
            page->UpdatePageFamily(0);
    }

    void LoadFamilyData(const request::Callback& loaded) override
    {
        // Without a page the port's own version gets the callback, so the request isn't just
        // dropped as in the other methods.
        if (PageFamilyManager* page = PageFamilyManager::Instance())
            page->LoadFamilyData(loaded);
        else
            GuildPagePort::LoadFamilyData(loaded);
    }

    void UpdateHeader() override
    {
        if (const PageFamilyManager* page = PageFamilyManager::Instance())
            page->FamilyTabContainer->curFamilyView().SetFamilyView(true);
    }

    void FlyToCounters(std::span<const RewardData> rewards, const platform::Vec3& from) override
    {
        if (const PageFamilyManager* page = PageFamilyManager::Instance())
            RewardFlight::Fly(*page, rewards, from);
    }
};

// Fetches the player's guild when the lobby refreshes, if the record still needs it.
class GuildInLobby final : public LobbyFeature
{
    // Whether the player has a guild comes as he signs in, unless that call has failed.
    void Refresh(AwaitedCallbacks& answers) override
    {
        // A set flag means here that no request is needed. Expect() is evaluated only inside the
        // branch, so the refresh doesn't wait for an answer to a call that was never sent.
        if (!ServerModel::Instance().family_info()->DirtyFlag())
            Server::Instance().familyinfo_get_my_family_infos(request::Unseen(answers.Expect()));
    }
};
}

ANSWERS(GuildPagePort, GuildPage)
JOINS_LOBBY(GuildInLobby, {})
}
