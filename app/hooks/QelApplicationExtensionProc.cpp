/*
 * Runs the start-up's own steps around the login: it prepares sounds and tables, starts the
 * managers, asks for the agreement, and at the end waits for what is still running. Work that
 * needn't hold up a step goes through RunBeside, which counts it, and ProcCustomStepEnded waits
 * for that count. The sounds are kept in a task of their own, which ProcCustomStepBegan starts and
 * Start awaits, so the steps must run in that order. Pauses between the pieces let frames be
 * drawn.
 */
#include "app/hooks/QelApplicationExtensionProc.h"

#include "analytics/AnalyticsHelper.h"
#include "analytics/errors/AppLogCollector.h"
#include "app/hooks/PackageHelper.h"
#include "app/hooks/StartupBundles.h"
#include "app/navigation/AndroidBackKeyManager.h"
#include "app/navigation/AppManager.h"
#include "app/session/SessionManager.h"
#include "app/startup/OutsideRun.h"
#include "app/startup/QelApplicationHelper.h"
#include "assets/sound/SoundManager.h"
#include "assets/sound/UnpackSounds.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/waits/Answer.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/settings/PopupPolicyAgree.h"
#include "native/IDeviceData.h"
#include "native/MorvelantNativeExtension.h"
#include "native/push/MorvelantFcmExtension.h"
#include "platform/data/Files.h"
#include "platform/data/Preferences.h"
#include "platform/device/Log.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/model/ServerModel.h"
#include "server/statics/StaticsHelper.h"
#include "shell/bars/AttrHelper.h"
#include "shell/curtain/SceneLoading.h"
#include "versus/match/BlitzManager.h"

namespace game
{
using platform::Delay;
using platform::Task;

namespace
{
constexpr int LOADING_PAUSE_MS = 33; // Between pieces of work that each take a good part of a frame.

Task<> LoadSounds()
{
    platform::Task<> unpacked = UnpackSounds();
    // That makes 34 ms against the 33 of ProcCustomStepBegan, which therefore gets to the tables
    // first.
    co_await Delay(LOADING_PAUSE_MS + 1); // This frame has the tables to read.
    co_await unpacked;
    SoundManager& sounds = SoundManager::Instance();
    // The order matters: the files must be unpacked before they are loaded, and the player's
    // settings are applied once the sounds are there.
    sounds.Initialize(SoundManager::CHANNEL_COUNT);
    sounds.Load();
    sounds.ApplyUserConfig();
}

// A version that can't be written down is new again at the next start.
Task<> CheckVersion()
{
    try
    {
        co_await PackageHelper::RunAsync();
    }
    catch (const platform::FileError& error)
    {
        platform::Log::Error(error.what());
    }
}

// Turns the bundle manager's callback into something that a task can await.
Task<> LoadSprites()
{
    Answer<> loaded;
    IGAssetBundleManager::it().Initialize(loaded);
    co_await loaded.WaitForGame();
}
}

Task<bool> QelApplicationExtensionProc::ProcCustomStepBegan()
{
    RunBeside(IGObjectPoolManager::it().Initialize());
    PopupManager::Instance().Initialize();
    // Must come before LoadSounds, which applies these settings.
    UserConfig::Instance().Init();
    _sounds = LoadSounds();
    co_await Delay(LOADING_PAUSE_MS);

    co_await StaticsHelper::LoadLocalStatic({});
    co_return true;
}

Task<bool> QelApplicationExtensionProc::ProcCustomStep2()
{
    co_await Start();
    // The login isn't tried before the player has closed the agreement.
    co_await ShowAgreement();
    AnalyticsHelper::SNSLoginTry();
    co_return true;
}

Task<> QelApplicationExtensionProc::Start()
{
    SessionManager::Instance().Reset();
    AppLogCollector::Instance().Initialize(true, true, true, false, false);
    co_await Delay(LOADING_PAUSE_MS);

    // The title's music needs the loaded sounds. If they are ready by now, this doesn't wait.
    co_await *_sounds;
    SoundManager::Instance().Play("bgm_title", ESOUND_TYPE::BGM);
    WebsocketClient::Instance().Initialize();
    co_await CheckVersion();
    AttrHelper::Instance()->Initialize();
    AndroidBackKeyManager::it()->Initialize();
    co_await Delay(LOADING_PAUSE_MS);

    BlitzManager::Instance().Initialize();
    SceneLoading::Initialize();
    co_await Delay(LOADING_PAUSE_MS);

    // These belong to the first start-up of a run; one that finds the application initialized
    // skips them.
    if (!QelApplicationHelper::Instance().IsInitialized())
    {
        // Builds for development report errors from here on, while the store's build waits until
        // ProcAfterLogin has read the setting from the tables.
        if (!QelBuildSettings::IsService())
            AppLogCollector::Instance().EnableRemoteReport(true);
        OutsideRun(AnalyticsHelper::Initialize);
        RunBeside(LoadSprites());
    }
    // A return to the title may find the last player's data, so the model is emptied before it is
    // set up again.
    ServerModel::Instance().Clear();
    ServerModel::Instance().Initialze();
}

Task<> QelApplicationExtensionProc::ShowAgreement()
{
    QELCommon::SetDeviceUniqueIdentifier(QelApplication::Instance().DeviceId());
    // Without device data the parameters stay unset. The referrer handed over here is the one that
    // TellOfFirstStart sends later.
    if (const auto* device = MorvelantNativeExtension::Instance().DeviceData())
        AppManager::Setup(device->AppParams(), device->InstallReferrer());

    platform::Preferences& preferences = platform::Preferences::Current();
    // A player who has agreed, just now or in an earlier run, isn't asked again.
    if (preferences.Int(ID_POLICY_AGREED) != POLICY_AGREED_NOTHING)
        co_return;
    // The popup waits until the title has finished entering, so that it doesn't open over the
    // movement.
    co_await platform::Until([] { return !QelApplicationHelper::Instance().IsTitleEntering(); });
    Answer<> closed;
    PopupManager::Instance().Show<PopupPolicyAgree>({}, closed);
    co_await closed.WaitForPlayer();
    // This marks the agreement as new. TellOfFirstStart looks for this value after the login and
    // replaces it, so the first start is told once.
    preferences.Set(ID_POLICY_AGREED, POLICY_AGREED_JUST);
    MorvelantFcmExtension::Instance().SetSubscribedStatus(MorvelantFcmExtension::ESubscribed::SUBSCRIBED);
}

Task<bool> QelApplicationExtensionProc::ProcCustomStepEnded()
{
    // Looks again every 33 ms until the work beside the steps is done. UpdateFamily and the
    // bundles then have the connection without it.
    while (_unfinishedWork > 0)
        co_await Delay(LOADING_PAUSE_MS);
    co_await StartupBundles::CopyAssets();
    co_await StartupBundles::DownloadAssets();
    co_await UpdateFamily();
    co_return true;
}

// Callers may drop the returned task, so nobody else need hold this object while the work runs;
// the shared pointer does, which requires that a shared_ptr owns it already.
Task<> QelApplicationExtensionProc::RunBeside(Task<> work)
{
    const auto keptAlive = shared_from_this();
    ++_unfinishedWork;
    try
    {
        co_await work;
    }
    catch (...)
    {
        // An exception is logged and goes no further, so that the count falls after a failure too.
        // If it stayed up, ProcCustomStepEnded would never finish.
        platform::Log::Exception("QelApplicationExtensionProc::RunBeside");
    }
    --_unfinishedWork;
}
}
