#pragma once

#include "account/host/HostKit.h"
#include "platform/scene/Behaviour.h"
#include "services/ads/mediation/QelMoPubManagerBase.h"

#include <functional>

namespace game
{
// Tries the outside kits: ads, the tracker of their impressions, and the host platform. It changes nothing of
// the game's, and asks no game server.
class Test final : public platform::Behaviour
{
public:
    // Ads that no server hears of.
    class QelMopubManagerTest final : public QELYAD::Ads::QelMoPubManagerBase
    {
    public:
        static QelMopubManagerTest& Instance();

    private:
        void SendAdLogToServer(const AdLog& log) override;
    };

    static constexpr int REQUEST_LIMIT = 50; // Friends on one page.

    void OnFirstFrame() override;

    // ---- Given by the interface, not used by the game
    // Asks the player for his consent where the law wants that, or might, and then calls back.
    static platform::Routine InitializeGDPR(std::function<void()> inCallback);

private:
    using HostKit = QelAccount::HostKit;
    using Profile = QelAccount::HostAccountProfile;

    static void SetAdsUI();
    void SetPlumoUI();

    static void OnPlumoInit();
    static void OnPlumoSessionStart();
    static void OnPlumoLogin();
    void OnLoadFriendInvitable() { RequestFriendProfile(0); }
    void RequestFriendProfile(int offset);
    void TellFriends(const HostKit::Page& page) const;
    static void OnSendInviteMessage();
    static void SendInviteMessage(const Profile& receiver, const std::string& templateId,
                                  const HostKit::Arguments& arguments);

    std::vector<Profile> friendList; // The friends of all requests.
};
}
