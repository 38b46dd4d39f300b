/*
 * Turns the kit's events and refusals into a result for whoever asked to show an ad. A show
 * request is checked and then makes its placement the current one; events pass through the common
 * handling to the kind's own, which schedules the end. At that end the placement is freed, the
 * caller hears, and the next ad is requested. An ad given up leaves its placement and callback
 * aside for a late opening or reward.
 */
#include "services/ads/mediation/QELMoPubBase.h"

#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/time/MessageBus.h"
#include "platform/time/Task.h"

namespace game::QELYAD::Ads
{
using platform::Format;

namespace
{
platform::Task<> CallLater(platform::Ref<QELMoPubBase> owner, std::function<void()> action, float seconds)
{
    // The owner may die during the delay. The action holds a bare pointer to it, so it is dropped
    // then.
    co_await platform::Delay(static_cast<int>(seconds * 1000));
    if (owner)
        action();
}
}

QELMoPubBase::QELMoPubBase(QELMoPubAdInfo info, LogAction sendAdLogToServerAction)
    : _qelMoPubAdInfo(std::move(info)), _sendAdLogToServerAction(std::move(sendAdLogToServerAction))
{
    const auto hear = [this](const AdKitPort::Event& event)
    {
        if (event.type != _qelMoPubAdInfo.MopubAdType)
            return;
        Log(Format("[{0}] {1} {2}", event.step, event.adUnitId, event.detail));
        if (event.step == AdKitPort::Step::SHOWN)
            OnOpened();
        else if (event.step == AdKitPort::Step::RECEIVED_REWARD && _currentPlacementId == 0)
            PayLate();
        // Comes after OnOpened, which may bring back a placement that was given up: the end that
        // an interstitial schedules here needs a current one.
        OnEvent(event.step);
    };
    platform::MessageBus::Of<AdKitPort::Event>().Subscribe(*this, hear);
}

bool& QELMoPubBase::IsDebugMode()
{
    static platform::Global<bool> isDebugMode;
    return *isDebugMode;
}

bool QELMoPubBase::IsAdLoaded() const
{
    bool isReady = false;
    Attempt(
        __func__, [&]
        { isReady = AdKitPort::Current().IsReady(_qelMoPubAdInfo.MopubAdType, GetRepresentedAdUnitId()); });
    return isReady;
}

void QELMoPubBase::RequestAd(bool force, float delaySeconds)
{
    // With a limit of 3, failures 1 to 3 in a row ask again; the fourth makes the count 4 and is
    // dropped. A forced request sets it back to 0.
    _adRequestFailedCount = force ? 0 : _adRequestFailedCount + 1;
    if (_adRequestFailedCount <= MAX_AD_REQUEST_FAILED_COUNT)
        DelayCall([this] { RequestAd(); }, delaySeconds);
}

void QELMoPubBase::RequestFromKit(ELogState state)
{
    SendAdLogToServer(state);
    Attempt("RequestAd",
            [&] { AdKitPort::Current().Request(_qelMoPubAdInfo.MopubAdType, GetRepresentedAdUnitId()); });
}

bool QELMoPubBase::ShowByKit(ELogState state)
{
    SendAdLogToServer(state);
    return Attempt("ShowAd",
                   [&] { AdKitPort::Current().Show(_qelMoPubAdInfo.MopubAdType, GetRepresentedAdUnitId()); });
}

void QELMoPubBase::ShowAd(int placementId, const Completion& completion)
{
    if (const auto refusal = Refusal(placementId))
    {
        if (completion)
            completion(*refusal);
        // Only a missing ad leads to a new request. The count restarts, so asking to show an ad
        // revives requests that had been given up.
        if (refusal != EResult::NO_FILLED)
            return;
        ResetRequestFailedCount();
        return RequestAd();
    }
    // Set before the hook and the kit run, for an event that arrives within Show must find its
    // placement.
    _currentPlacementId = placementId;
    _adRewarded = false;
    _callback = completion;
    if (_qelMoPubAdInfo.RunBeforeShown)
        _qelMoPubAdInfo.RunBeforeShown(placementId);
    if (ShowAd())
        return;
    _adRewarded = false;
    Complete();
}

std::optional<EResult> QELMoPubBase::Refusal(int placementId)
{
    const auto refuse = [this](EResult result, std::string_view reason)
    {
        Log(reason);
        return result;
    };
    if (placementId == 0)
        return refuse(EResult::WRONG_PLACEMENT_ID,
                      Format("[ShowAd] placement id is wrong({0}).", placementId));
    // Comes before the check for a loaded ad, so that a second call during a show doesn't end as
    // NO_FILLED and fetch another.
    if (_currentPlacementId != 0)
        return refuse(EResult::ALREADY_RUNNING, "[ShowAd] ad is running.");
    if (!IsAdLoaded())
        return refuse(EResult::NO_FILLED, "[ShowAd] need request ad.");
    if (!SatisfyCondition(placementId))
        return refuse(EResult::CUSTOME_CONDITION_FALSE, "ad is not usable.");
    return std::nullopt;
}

bool QELMoPubBase::SatisfyCondition(int placementId) const
{
    // No hook means yes; a hook that throws leaves this false, which refuses the ad.
    bool holds = !_qelMoPubAdInfo.SatisfyCondition;
    if (!holds)
        Attempt(__func__, [&] { holds = _qelMoPubAdInfo.SatisfyCondition(placementId); });
    return holds;
}

void QELMoPubBase::OnOpened()
{
    if (_currentPlacementId == 0)
    {
        // With nothing current, this is taken for the ad that was given up. If there is none, the
        // placement stays 0 and the hook is skipped.
        _currentPlacementId = std::exchange(_latePlacementId, 0);
        _callback = std::exchange(_lateCallback, {});
        _adRewarded = false;
    }
    if (_currentPlacementId != 0 && _qelMoPubAdInfo.RunOnceOpened)
        _qelMoPubAdInfo.RunOnceOpened(_currentPlacementId);
}

void QELMoPubBase::PayLate()
{
    // Both are cleared before the call, so a second reward event pays nothing more.
    _latePlacementId = 0;
    if (const Completion callback = std::exchange(_lateCallback, {}))
        callback(EResult::SHOWN_SUCCESS);
}

void QELMoPubBase::GiveUp()
{
    if (_currentPlacementId == 0)
        return;
    // An ad that has its reward already ends as SHOWN_SUCCESS below; kept as late, it could pay
    // twice.
    if (!_adRewarded)
    {
        _latePlacementId = _currentPlacementId;
        _lateCallback = _callback;
    }
    OnAfterClosedEvent();
}

// A kit may tell of two ends: that an ad has failed to play, and then that it is closed.
void QELMoPubBase::EndAfter(float seconds)
{
    if (_currentPlacementId == 0)
        return;
    // The count is held by value. If a failure and a closing both schedule an end at count 4, the
    // first to fire makes it 5 and the second does nothing, even if a new ad runs by then.
    DelayCall(
        [this, completed = _completed]
        {
            if (completed == _completed)
                OnAfterClosedEvent();
        },
        seconds);
}

void QELMoPubBase::OnAfterClosedEvent()
{
    Complete();
    RequestAd();
}

// The ad is idle before the caller hears, who may throw or ask for the next one.
void QELMoPubBase::Complete()
{
    ++_completed;
    const int placementId = std::exchange(_currentPlacementId, 0);
    const Completion callback = std::exchange(_callback, {});
    if (_qelMoPubAdInfo.RunAfterShown)
        _qelMoPubAdInfo.RunAfterShown(placementId);
    if (callback)
        callback(_adRewarded ? EResult::SHOWN_SUCCESS : EResult::SHOWN_FAILED);
}

void QELMoPubBase::DelayCall(const std::function<void()>& action, float seconds)
{
    const platform::TaskRun::Scope noRun; // Ads go on when the start-up that began them is given up.
    CallLater(this, action, seconds);
}

bool QELMoPubBase::Attempt(std::string_view function, const std::function<void()>& call) const
{
    try
    {
        call();
        return true;
    }
    catch (const std::exception& error)
    {
        if (IsDebugMode())
            platform::Log::Error(Line(Format("[{0}] {1}", function, error.what())));
        return false;
    }
}

void QELMoPubBase::Log(std::string_view text) const
{
    if (IsDebugMode())
        platform::Log::Info(Line(text));
}

std::string QELMoPubBase::Line(std::string_view text) const
{
    const bool isVideo = _qelMoPubAdInfo.MopubAdType == EMoPubAdType::REWARDED_VIDEO;
    return Format("[QELYAD.Ads.{0}] {1}", isVideo ? "QELMoPubRewardedVideo" : "QELMoPubInterstitialAd", text);
}
}
