#pragma once

#include "platform/scene/Ref.h"
#include "services/ads/mediation/AdKitPort.h"
#include "services/ads/mediation/QELMoPubAdInfo.h"
#include "services/ads/mediation/QELMoPubImpressionData.h"

#include <memory>
#include <optional>

namespace game::QELYAD::Ads
{
class QELMoPubBase;

// Starts the ad kit, owns one object for each kind of ad, and turns their steps into logs.
class QelMoPubManagerBase : public platform::Mortal
{
public:
    using MediatedNetwork = AdKitPort::MediatedNetwork;

    QelMoPubManagerBase();
    virtual ~QelMoPubManagerBase();

    // Changes nothing once the kit runs. Of two infos of one kind, the first counts.
    void Initialize(const std::vector<QELMoPubAdInfo>& infos, const std::vector<MediatedNetwork>& networks,
                    bool debugMode);
    static MediatedNetwork CreateAdMobNetwork(const std::string& testDeviceId);
    bool IsSdkInitialized() const;
    std::string RepresentedAdUnitId() const; // The kit isn't started without one.

    bool IsAdLoaded(EMoPubAdType type) const;
    bool HasGivenUp(EMoPubAdType type) const; // After too many failures nothing is loaded any more.
    void RequestAd(EMoPubAdType type);        // With three tries of its own.
    void ShowAd(EMoPubAdType type, int placementId, int adTier, const Completion& completion);
    void GiveUp(EMoPubAdType type);
    // Both belong to the last request to show an ad.
    int AdTierNow() const { return _adTierNow; }
    int AdPlacementNow() const { return _adPlacementNow; }

    void SendAdLogToServer(ELogState state) { SendAdLogToServer(state, _adPlacementNow, _adTierNow); }
    void SendAdLogToServer(ELogState state, int placementId, int adTier);

protected:
    struct AdLog
    {
        int type; // 1: a rewarded video, 2: an interstitial
        std::string evt;
        int placementId;
        int tier;
        std::string vars; // JSON text, or empty
    };

    virtual void SendAdLogToServer(const AdLog& log) = 0;

private:
    void SetAdUnitInfo(const QELMoPubAdInfo& info);
    void InitializeMopubSdk(const std::vector<MediatedNetwork>& networks);
    void OnInitializeSDKCallback(const std::string& adUnitId);
    QELMoPubBase* Find(EMoPubAdType type) const;
    void Log(std::string_view text) const;

    platform::OrderedMap<EMoPubAdType, std::unique_ptr<QELMoPubBase>> _qelMoPubBases;
    std::optional<QELMoPubImpressionData> _qelMoPubImpressionData; // Kept until a log has taken it.
    int _adTierNow = 0;
    int _adPlacementNow = 0;
    bool _isDebugMode = false;
};
}
