#pragma once

#include "server/api/calls/Arguments.h"
#include "server/statics/shop/Advertisement.h"
#include "server/statics/table/Rows.h"
#include "services/ads/AD_PLACEMENT.h"
#include "services/ads/mediation/QelMoPubManagerBase.h"

#include <map>
#include <set>

namespace game
{
// The rules for ads: which one a place may offer now, and what follows when it was watched.
//
//     AdManager& ads = AdManager::Instance();
//     if (const AdManager::Row ad = ads.GetAdByPlacement(AD_PLACEMENT::POPUP_SHOP))
//         ads.WatchAdvertisement(ad, [](bool earned) { ... });
class AdManager final : public QELYAD::Ads::QelMoPubManagerBase
{
public:
    using Row = ServerStatics::RowPtr<ServerStatics::Advertisement>; // May be none wherever it is taken.
    using Watched = std::function<void(bool earned)>;

    static AdManager& Instance();

    void Initialize();      // Called after each login.
    void RefreshUserTier(); // Goes by what the player has paid this month.

    // A row that is given counts as offered, and its place rests. With `isData` a row also comes while
    // its ad isn't loaded or its place rests.
    Row GetAdByPlacement(AD_PLACEMENT placement, bool isData = false);
    bool IsAdvertisementLoaded(const Row& ad) const;
    static int ViewsToday(AD_PLACEMENT placement); // As the server counts them.
    // Asks how often he has watched each ad today. Until that is known none is offered, for it may earn
    // nothing.
    static void LoadViews(const request::Callback& heard = {});
    void SendLogByExposeAd(const Row& ad); // Called when the ad's button has come on screen.
    // Earned means that the server has paid. An interstitial never earns. Who has stopped waiting for an ad
    // has heard false, and `paidLate` is called if he watches it all the same.
    void WatchAdvertisement(const Row& ad, const Watched& callback,
                            const std::function<void()>& paidLate = {});
    static void TellFailure(); // Tells the player that his ad has earned nothing.

    // ---- Rows of type 2 show no reward: the owner of the place asks for it
    bool ShouldPerformRewardAction(AD_PLACEMENT placement, bool clearData = true);
    void ClearRewardActionData(AD_PLACEMENT placement) { OfPlayer().rewardActionDatas.erase(placement); }

    // ---- The rest of a place after a view and after an offer; true when it is over
    bool CheckAdViewCooltime(const Row& ad) const;
    bool CheckUIShownCooltime(const Row& ad) const;
    int GetAdViewRemainTime(const Row& ad) const; // whole seconds
    void ClearCoolTime();

    static double GetUnixTimeStampNow(); // milliseconds, by the server's clock
    static void Log(std::string_view callFunction, std::string_view text);

    using QelMoPubManagerBase::SendAdLogToServer;

    // ---- Given by the interface, not used by the game
    bool IsInited() const { return _isInited; }
    int UserTier() const { return OfPlayer().tier; }

private:
    using Times = std::map<AD_PLACEMENT, double>;

    void SendAdLogToServer(const AdLog& log) override;
    void OnWatched(const Row& ad, QELYAD::Ads::EResult result, const Watched& callback);
    void CollectReward(const Row& ad, const Watched& callback);

    // What the player has watched, and earned by that. It ends with his session; the kit and its loaded ads
    // serve the next player.
    struct Player
    {
        Times adViewCooltimeDatas;
        Times uiAppearCooltimeDatas;
        std::set<AD_PLACEMENT> rewardActionDatas;
        int tier = 0;
    };
    static Player& OfPlayer();

    bool _isInited = false;
};
}
