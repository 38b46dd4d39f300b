#pragma once

#include "platform/scene/Ref.h"
#include "services/ads/mediation/AdKitPort.h"
#include "services/ads/mediation/QELMoPubAdInfo.h"

#include <optional>

namespace game::QELYAD::Ads
{
// One kind of ad: keeps one loaded, shows it, and makes one result of the kit's events.
// What the kit throws ends here.
class QELMoPubBase : public platform::Mortal
{
public:
    static constexpr int MAX_AD_REQUEST_FAILED_COUNT = 3;
    using LogAction = std::function<void(ELogState)>;

    QELMoPubBase(QELMoPubAdInfo info, LogAction sendAdLogToServerAction);

    bool IsAdLoaded() const;
    // A forced request begins the count of failures anew; any other is one more, and beyond the limit is
    // dropped.
    void RequestAd(bool force, float delaySeconds);
    bool HasGivenUp() const { return _adRequestFailedCount > MAX_AD_REQUEST_FAILED_COUNT; }
    // The completion is called once, unless the kit never tells the end of an ad that it shows.
    void ShowAd(int placementId, const Completion& completion);
    // Ends an ad of which the kit tells nothing more. The kit can't be called off: if it opens the ad later,
    // the completion is called again at its end, and if it only tells late that he has watched it, at once.
    void GiveUp();
    void ResetRequestFailedCount() { _adRequestFailedCount = 0; }
    std::string GetRepresentedAdUnitId() const { return _qelMoPubAdInfo.GetRepresentedAdUnitId(); }
    const std::vector<std::string>& GetAdUnitIds() const { return _qelMoPubAdInfo.AdUnitIds; }

    static bool& IsDebugMode(); // One mode for all kinds.

protected:
    static constexpr float A_MOMENT = 0.033f;

    virtual void RequestAd() = 0;
    virtual bool ShowAd() = 0; // False if the kit refuses.
    virtual void OnEvent(AdKitPort::Step step) = 0;

    // Each tells the server first.
    void RequestFromKit(ELogState state);
    bool ShowByKit(ELogState state);
    void SendAdLogToServer(ELogState state) const { _sendAdLogToServerAction(state); }
    void EndAfter(float seconds);
    void Log(std::string_view text) const;

    bool _adRewarded = false;

private:
    std::optional<EResult> Refusal(int placementId);
    bool SatisfyCondition(int placementId) const;
    void OnOpened();
    void PayLate();
    void OnAfterClosedEvent();
    void Complete();
    void DelayCall(const std::function<void()>& action, float seconds);
    // False if it threw.
    bool Attempt(std::string_view function, const std::function<void()>& call) const;
    std::string Line(std::string_view text) const;

    QELMoPubAdInfo _qelMoPubAdInfo;
    LogAction _sendAdLogToServerAction;
    Completion _callback;
    int _currentPlacementId = 0; // 0 unless an ad is shown.
    Completion _lateCallback;
    int _latePlacementId = 0; // Of the last ad that was given up and hasn't earned anything.
    int _adRequestFailedCount = 0;
    int _completed = 0; // Tells the end of this ad from a late one of the last.
};
}
