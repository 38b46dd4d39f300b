// The tabs for ads.
#include "devtools/DeveloperSettings.h"
#include "devtools/apitest/ApiTestEditor.h"
#include "devtools/scenes/PluginTest.h"
#include "framework/core/settings/QelPaymentSettings.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "services/ads/QelSoomlaTracebackHelper.h"

#include <stdexcept>

namespace game
{
using namespace QELYAD::Ads;
using Morvelant::ApiTestEditor;
using platform::Format;

namespace
{
// The tabs' captions are those that the ad networks use in their reports.
struct TestAd
{
    EMoPubAdType type;
    std::string_view tab;
    std::string_view logName;
    int placement;
    int tier;
};
// The table lives as long as the program, so the buttons and callbacks below may hold references
// to its rows.
constexpr TestAd TEST_ADS[]{
    {EMoPubAdType::REWARDED_VIDEO, "리워드 비디오", "REWARD_VIDEO", 1, 1},
    {EMoPubAdType::INTERSTITIAL_AD, "인터스티셜 광고", "INTERSTITIAL_AD", 2, 2},
};

const DeveloperSettings::Ads& AdsOfThisStore()
{
    const auto& stores = DeveloperSettings::Instance().ads;
    const std::string store(platform::EnumName(QelPaymentSettings::Market()));
    // The tests are looked up by the name of the market's enum value. A store without an entry
    // throws, which stops the set-up before any tab is made.
    const auto found = stores.find(store);
    if (found == stores.end())
        throw std::out_of_range("there are no test ads for " + store);
    return found->second;
}

QELMoPubAdInfo InfoOf(EMoPubAdType type, const std::string& adUnitId)
{
    // Makes a hook that logs its step and answers true. The inner lambda holds copies, because
    // tell has long returned when the hook is called; the step is a view of a literal and stays
    // valid.
    const auto tell = [type](std::string_view step)
    {
        return [type, step](int placement)
        {
            ApiTestEditor::Log(
                Format("[{0}][{1}] placement_id: {2}", platform::EnumName(type), step, placement));
            return true;
        };
    };
    QELMoPubAdInfo info(type, {adUnitId});
    // As its answer is true, this condition never holds an ad back.
    info.SatisfyCondition = tell("SATISFY_CONDITION");
    info.RunBeforeShown = tell("RUN_BEFORE_SHOWN");
    info.RunAfterShown = tell("RUN_AFTER_SHOWN");
    return info;
}

void Watch(const TestAd& ad)
{
    const auto ended = [&ad](EResult result)
    { ApiTestEditor::Log(Format("[{0}] inResult: {1}", ad.logName, platform::EnumName(result))); };
    Test::QelMopubManagerTest::Instance().ShowAd(ad.type, ad.placement, ad.tier, ended);
}
}

Test::QelMopubManagerTest& Test::QelMopubManagerTest::Instance()
{
    // The first star gives the unique_ptr and the second the manager itself.
    static platform::Global<std::unique_ptr<QelMopubManagerTest>> instance(
        [] { return std::make_unique<QelMopubManagerTest>(); });
    return **instance;
}

void Test::QelMopubManagerTest::SendAdLogToServer(const AdLog& log)
{
    // Writes on the screen what would otherwise be reported. Empty impression data shows as
    // "null", so that the gap is visible.
    ApiTestEditor::Log(
        Format("[AdManager] inAdType => {0} | inAdEvt => {1} | inTier => {2} | inPlacementId => {3} | "
               "impression => {4}",
               log.type, log.evt, log.tier, log.placementId, log.vars.empty() ? "null" : log.vars));
}

// Ads can be shown once the tracker has answered.
void Test::SetAdsUI()
{
    const DeveloperSettings::Ads& ads = AdsOfThisStore();
    // The tabs are made at once, before the tracker has answered, so a button can be pressed
    // before the manager is initialised.
    for (const TestAd& ad : TEST_ADS)
        ApiTestEditor::Begin(ad.tab).SetDataAction("광고 보기", [&ad] { Watch(ad); }).End();

    const auto tracked = [&ads](bool success)
    {
        platform::Log::Info(Format("The ad tracker has started: {0}", success));
        // The success is only logged: the ads are initialised even if the tracker failed to start.
        // The settings are held by reference, which needs them to outlive this callback.
        QelMopubManagerTest::Instance().Initialize({InfoOf(EMoPubAdType::REWARDED_VIDEO, ads.rewardedVideo),
                                                    InfoOf(EMoPubAdType::INTERSTITIAL_AD, ads.interstitial)},
                                                   {QelMoPubManagerBase::CreateAdMobNetwork(ads.device)},
                                                   true);
    };
    QelSoomlaTracebackHelper::Initialize(DeveloperSettings::Instance().adTrackerAppKey, "0", true, tracked);
}

// The callback is taken by value, so that the coroutine keeps its own copy while it is suspended.
platform::Routine Test::InitializeGDPR(std::function<void()> inCallback)
{
    AdKitPort& kit = AdKitPort::Current();
    // An unknown answer counts as yes, so the player is rather asked once too often.
    if (kit.IsGdprApplicable().value_or(true))
    {
        kit.LoadConsentDialog();
        // Looks once a frame and has no time limit: a dialog that never gets ready keeps the
        // callback from being called.
        while (!kit.IsConsentDialogReady())
            co_await platform::NextFrame();
        kit.ShowConsentDialog();
    }
    inCallback();
}
}
