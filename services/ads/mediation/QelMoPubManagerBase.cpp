/*
 * Runs the ads from the start of the kit to the log of a step. Initialize builds an ad object for
 * each allowed kind and starts the kit; the Started message then arrives over the bus and requests
 * the first ads. The ad objects report their steps through a callback, RuleOf turns a step into a
 * log, and a derived class sends it. ShowAd stores the placement and tier for those logs, and
 * impression data from the bus waits for the next log that takes it.
 */
#include "services/ads/mediation/QelMoPubManagerBase.h"

#include "framework/core/behaviours/ClassNames.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/time/MessageBus.h"
#include "services/ads/mediation/QELMoPubInterstitialAd.h"
#include "services/ads/mediation/QELMoPubRewardedVideo.h"

namespace game::QELYAD::Ads
{
using platform::Format;
using platform::MessageBus;

namespace
{
constexpr const char* CONTENT_URL = "https://www.example.com";

// How the server hears of a step.
struct LogRule
{
    int type = 0;
    const char* evt = "";
    bool hasPlace = true; // False: placement and tier are -1.
    bool takesImpression = false;
    int reason = 0;
};

// A state without a row gets the default rule: type 0, an empty evt, and placement and tier as
// given.
LogRule RuleOf(ELogState state)
{
    using enum ELogState;
    static const std::map<ELogState, LogRule> RULES = {
        {REWARDED_VIDEO_EXPOSED, {1, "p"}},
        {REWARDED_VIDEO_PLAYED, {1, "s"}},
        {REWARDED_VIDEO_CLOSED, {1, "c"}},
        {REWARDED_VIDEO_REWARDED, {.type = 1, .evt = "r", .takesImpression = true}},
        {REWARDED_VIDEO_FAILED, {.type = 1, .evt = "f", .hasPlace = false, .reason = 2}},
        {REWARDED_VIDEO_FAILED_TO_PLAY, {.type = 1, .evt = "f", .hasPlace = false, .reason = 3}},
        {REWARDED_VIDEO_FILL_REQUEST, {.type = 1, .evt = "l", .hasPlace = false}},
        {INTERSTITIAL_AD_EXPOSED, {2, "p"}},
        {INTERSTITIAL_AD_PLAYED, {2, "s"}},
        {INTERSTITIAL_AD_SHOWN, {2, "c"}},
        {INTERSTITIAL_AD_DISMISSED, {.type = 2, .evt = "r", .takesImpression = true}},
        {INTERSTITIAL_AD_FAILED, {.type = 2, .evt = "f", .hasPlace = false, .reason = 2}},
        {INTERSTITIAL_AD_FILL_REQUEST, {.type = 2, .evt = "l", .hasPlace = false}},
    };
    return RULES.contains(state) ? RULES.at(state) : LogRule{};
}
}

QelMoPubManagerBase::QelMoPubManagerBase()
{
    // Subscribed before Initialize can run, so that the start of the kit isn't missed.
    MessageBus::Of<AdKitPort::Started>().Subscribe(*this, [this](const AdKitPort::Started& started)
                                                   { OnInitializeSDKCallback(started.adUnitId); });
    // New data replaces data that no log has taken yet.
    MessageBus::Of<QELMoPubImpressionData>().Subscribe(*this, [this](const QELMoPubImpressionData& data)
                                                       { _qelMoPubImpressionData = data; });
}

// Defined here because the header only declares QELMoPubBase, and a unique_ptr needs the whole
// type to delete it.
QelMoPubManagerBase::~QelMoPubManagerBase() = default;

void QelMoPubManagerBase::Initialize(const std::vector<QELMoPubAdInfo>& infos,
                                     const std::vector<MediatedNetwork>& networks, bool debugMode)
{
    if (IsSdkInitialized())
        return Log("[Initialize] Already initialized.");
    // Set before the ad objects are made, so that lines logged on the way obey it.
    _isDebugMode = QELMoPubBase::IsDebugMode() = debugMode;
    // A second call before the kit runs starts over; without this, SetAdUnitInfo would keep the
    // earlier objects.
    _qelMoPubBases.Clear();
    for (const QELMoPubAdInfo& info : infos)
        SetAdUnitInfo(info);
    Log("[Initialize] adUnitId: " + RepresentedAdUnitId());
    if (!RepresentedAdUnitId().empty())
        InitializeMopubSdk(networks);
}

void QelMoPubManagerBase::SetAdUnitInfo(const QELMoPubAdInfo& info)
{
    const EMoPubAdType type = info.MopubAdType;
    // Looks up placement and tier when a step happens, not now. The objects that get this callback
    // belong to the manager it captures.
    const auto report = [this](ELogState state) { SendAdLogToServer(state); };
    if (Find(type))
        return;
    if (type == EMoPubAdType::REWARDED_VIDEO)
        _qelMoPubBases.Set(type, std::make_unique<QELMoPubRewardedVideo>(info, report));
    else if (type == EMoPubAdType::INTERSTITIAL_AD)
        _qelMoPubBases.Set(type, std::make_unique<QELMoPubInterstitialAd>(info, report));
    else
        Log(Format("[Initialize][__SetAdUnitInfo] {0} type is not allowed", type));
}

void QelMoPubManagerBase::InitializeMopubSdk(const std::vector<MediatedNetwork>& networks)
{
    if (RepresentedAdUnitId().empty())
        return platform::Log::Error("[InitializeMopubSdk] adUnitId is null or empty.");
    try
    {
        AdKitPort& kit = AdKitPort::Current();
        // The kit is initialized before its plugins are loaded. If this throws, the plugins are
        // skipped and the error shows in debug mode only.
        kit.Initialize({.adUnitId = RepresentedAdUnitId(), .logsDebug = _isDebugMode, .networks = networks});
        for (const EMoPubAdType type : {EMoPubAdType::REWARDED_VIDEO, EMoPubAdType::INTERSTITIAL_AD})
            if (const QELMoPubBase* ad = Find(type))
                kit.LoadPlugins(type, ad->GetAdUnitIds());
    }
    catch (const std::exception& error)
    {
        Log(Format("[InitializeMopubSdk] {0}", error.what()));
    }
}

void QelMoPubManagerBase::OnInitializeSDKCallback(const std::string& adUnitId)
{
    Log("[OnInitializeSDKCallback] " + adUnitId);
    if (!IsSdkInitialized())
        return;
    for (const auto& [type, ad] : _qelMoPubBases)
        ad->RequestAd(true, 0);
}

AdKitPort::MediatedNetwork QelMoPubManagerBase::CreateAdMobNetwork(const std::string& testDeviceId)
{
    MediatedNetwork network{"AdMob", {{"contentUrl", CONTENT_URL}}};
    if (!testDeviceId.empty())
        network.configuration["testDevices"] = testDeviceId;
    return network;
}

bool QelMoPubManagerBase::IsSdkInitialized() const
{
    // An exception from the port counts as not started, so callers need no handling of their own.
    try
    {
        return AdKitPort::Current().IsInitialized();
    }
    catch (const std::exception& error)
    {
        Log(Format("[IsSdkInitialized] {0}", error.what()));
        return false;
    }
}

QELMoPubBase* QelMoPubManagerBase::Find(EMoPubAdType type) const
{
    const auto* ad = _qelMoPubBases.Find(type);
    return ad ? ad->get() : nullptr;
}

std::string QelMoPubManagerBase::RepresentedAdUnitId() const
{
    const QELMoPubBase* video = Find(EMoPubAdType::REWARDED_VIDEO);
    // The rewarded video goes first; the interstitial's id is used only when there is no video
    // object at all.
    const QELMoPubBase* ad = video ? video : Find(EMoPubAdType::INTERSTITIAL_AD);
    return ad ? ad->GetRepresentedAdUnitId() : "";
}

bool QelMoPubManagerBase::IsAdLoaded(EMoPubAdType type) const
{
    return IsSdkInitialized() && Find(type) && Find(type)->IsAdLoaded();
}

bool QelMoPubManagerBase::HasGivenUp(EMoPubAdType type) const
{
    return IsSdkInitialized() && Find(type) && Find(type)->HasGivenUp();
}

void QelMoPubManagerBase::RequestAd(EMoPubAdType type)
{
    if (IsSdkInitialized() && Find(type))
        Find(type)->RequestAd(true, 0);
}

void QelMoPubManagerBase::ShowAd(EMoPubAdType type, int placementId, int adTier, const Completion& completion)
{
    // Stored before the ad is asked to show, because its steps are logged with these values. A
    // refused request changes them too.
    _adPlacementNow = placementId;
    _adTierNow = adTier;
    const bool isStarted = IsSdkInitialized();
    // A kind without an object gives WRONG_AD_TYPE once the kit runs; before that the answer is
    // NO_INITIALIZED_SDK.
    if (isStarted && Find(type))
        Find(type)->ShowAd(placementId, completion);
    else if (completion)
        completion(isStarted ? EResult::WRONG_AD_TYPE : EResult::NO_INITIALIZED_SDK);
}

void QelMoPubManagerBase::GiveUp(EMoPubAdType type)
{
    if (QELMoPubBase* ad = Find(type))
        ad->GiveUp();
}

void QelMoPubManagerBase::SendAdLogToServer(ELogState state, int placementId, int adTier)
{
    const LogRule rule = RuleOf(state);
    // REWARDED_VIDEO_FAILED at placement 7 and tier 2 becomes type 1, evt f, placement -1, tier
    // -1, with reason 2 in vars.
    AdLog log{rule.type, rule.evt, rule.hasPlace ? placementId : -1, rule.hasPlace ? adTier : -1, ""};
    if (rule.reason != 0)
        log.vars = Format(R"({{ "reason" : {0} }})", rule.reason);
    // The exchange empties the store, so one impression goes with one log. The rules that take it
    // have reason 0, so no reason is overwritten.
    if (rule.takesImpression && _qelMoPubImpressionData)
        log.vars = std::exchange(_qelMoPubImpressionData, std::nullopt)->ToJsonString();
    SendAdLogToServer(log);
}

void QelMoPubManagerBase::Log(std::string_view text) const
{
    // typeid looks at the real object, so the line carries the name of the derived class.
    if (_isDebugMode)
        platform::Log::Info(Format("[{0}] {1}", ShortClassName(typeid(*this)), text));
}
}
