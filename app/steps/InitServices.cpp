/*
 * Sets up what the login and later steps rest on: phone, push messages, local data, the way to the
 * server, and reports. Most routines hand settings from the context to one service and go on
 * whatever comes of it; only the native extension and the footprint can end the start. Since
 * nobody is logged in yet, player's name, id and server time are passed on as functions, to be
 * asked when needed. Waits on the phone's side have a time limit, so that a silent one can't hold
 * up the start.
 */
#include "account/AccountManager.h"
#include "analytics/QelFootPrint.h"
#include "analytics/errors/LogCollector.h"
#include "app/startup/Context.h"
#include "app/startup/OutsideRun.h"
#include "app/steps/ProcessMachine_Init.h"
#include "assets/webimage/UrlImageLoader.h"
#include "framework/core/bytes/AES.h"
#include "framework/core/waits/Answer.h"
#include "native/IMorvelantNativeExtension.h"
#include "native/push/IQelFcmBase.h"
#include "platform/data/Format.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/time/PhoneTime.h"
#include "server/api/IQelApiSpecBase.h"
#include "server/api/transport/IQelServerRequestManagerBase.h"
#include "server/model/IQelServerModelBase.h"
#include "server/statics/IQelStaticsBase.h"
#include "server/statics/locale/LocaleUrl.h"
#include "server/status/ServerStatusChecker.h"

namespace game
{
using platform::Format;
using platform::Log;
using Result = ProcessMachine_Init::Result;

// If the list can't be had, nothing is skipped.
Result ProcessMachine_Init::Check_ServerStatus()
{
    // The country goes in as a function, so the checker can ask for it when it needs it. The
    // result is merely logged.
    const bool hasList = co_await ServerStatusChecker::Instance().InitAsync(
        Context().Deploy, Context().OSKey, [] { return QelApplication::Instance().Country(); },
        Context().AppName);
    Verbose("Check_ServerStatus", Format("End. result: {0}", hasList));
    co_return true;
}

// ---- The phone

Result ProcessMachine_Init::Init_MorvelantNativeExtension()
{
    auto& phone = *Context().GetQelNativeExtension();
    Answer<bool> opened;
    phone.Initialize(opened, Context().MainActivityName, Context().PlatformType);
    // The second argument is the answer assumed when the time runs out, so only a clear false from
    // the phone counts as failure.
    const bool success = co_await opened.Wait(phone.PATIENCE, true); // A silent phone is done without.
    if (!success)
    {
        // Notes the failure but doesn't leave yet: the notifications below are cancelled in either
        // case, and success is returned at the end.
        Fail(ErrorCode::FAILED_TO_INIT_QEL_NATIVEEXTENSION);
        Log::Error("[QelApplication.ProcessMachine_Init] Failed to initialize MorvelantNativeExtension.");
    }

    Answer<> cancelled;
    phone.CancelLocalNotificationAll(cancelled);
    // Here the outcome doesn't matter, but the wait is limited too.
    co_await cancelled.Wait(phone.PATIENCE);
    co_return success;
}

// Who gets no messages can play all the same.
Result ProcessMachine_Init::Init_FCM()
{
    // The editor goes without push messages, so neither the set-up nor the check is tried there.
    if (Context().PlatformType == EPlatformType::Editor)
        co_return true;
    IQelFcmBase& push = *Context().GetFcm();
    push.Initialize();
    // Silence counts as not available here, the opposite of the native extension. It costs no more
    // than a line in the log.
    Answer<EFirebaseAvaiable> checked;
    push.CheckFirebase(checked);
    if (co_await checked.Wait(push.PATIENCE, EFirebaseAvaiable::NOT_AVAIABLE) != EFirebaseAvaiable::AVAIABLE)
        Log::Error("[QelApplication.Init_FCM] Fcm not available.");
    co_return true;
}

// ---- What lies on the device

Result ProcessMachine_Init::Init_AES()
{
    AES::Instance().Init(Context().AppBundleId);
    co_return true;
}

// Must run before Load_LocalLocale, which loads through the object set up here; it therefore
// stands in an earlier group.
Result ProcessMachine_Init::Init_LocaleUrl()
{
    const auto& context = Context();
    // The getter is optional. Without it the start goes on, and the loading and updating of texts
    // are skipped as well.
    if (context.GetLocaleUrl)
        context.GetLocaleUrl()->Init(context.AppName, context.Deploy, context.PlatformType,
                                     context.SupportedLocaleCodes, context.DefaultLocaleCode);
    else
        Verbose("Init_LocaleUrl", "GetLocalUrl is null.");
    co_return true;
}

// The callback brings no result, so the step waits for the end of the loading and doesn't judge
// it.
Result ProcessMachine_Init::Load_LocalStatics()
{
    Answer<> loaded;
    Statics()->LoadLocalStatics(loaded);
    co_await loaded.WaitForGame();
    co_return true;
}

Result ProcessMachine_Init::Load_LocalLocale()
{
    if (Context().GetLocaleUrl)
        co_await Context().GetLocaleUrl()->LoadFromLocalAsync();
    co_return true;
}

// Works on a copy of the path, so the fallback chosen below isn't written into the context.
Result ProcessMachine_Init::Init_UrlImageLoader()
{
    std::string path = Context().UrlImageSavePath;
    Verbose("Init_UrlImageLoader", "Begin. savePath: " + path);
    // A path set by the game wins. An empty one becomes the temporary cache on iOS and the
    // persistent data folder elsewhere.
    if (path.empty())
        path = Context().PlatformType == EPlatformType::iOS ? platform::Paths::TemporaryCache()
                                                            : platform::Paths::PersistentData();
    const UrlImageLoader::Settings settings{.localSavePath = path,
                                            .memoryCacheCapacity = Context().UrlImageCapacity};
    OutsideRun([&] { UrlImageLoader::Instance().Init(settings); });
    co_return true;
}

// ---- The way to the server

Result ProcessMachine_Init::Init_ServerUrl()
{
    const auto& context = Context();
    // The country is just logged; the address is chosen by deploy, market and build group.
    Verbose("Init_ServerUrl", Format("Begin. deploy: {0}, market: {1}, country: {2}", context.Deploy,
                                     context.Market, Country()));
    context.GetApiSpec()->InitServerUrl(context.Deploy, context.Market, context.BuildGroup);
    co_return true;
}

// Stands before Init_LogCollector and Login_Account, which both pass the model on.
Result ProcessMachine_Init::Init_ServerModel()
{
    ServerModel()->Init();
    co_return true;
}

// The device id given here is the same one that _FixDeviceId later compares with the server's.
Result ProcessMachine_Init::Init_ServerRequestManager()
{
    Context().GetServerRequestManager()->Init(Context().Deploy, Context().OSKey, Owner().DeviceId());
    co_return true;
}

// ---- Reports

Result ProcessMachine_Init::Init_LogCollector()
{
    const auto& context = Context();
    // Asked when a report is made, not now: before the login there may be no user, and the name is
    // then empty.
    const auto nickname = []
    {
        const auto* user = AccountManager::Instance().UserInfo();
        return user ? user->NickName() : std::string();
    };
    auto& collector = QelLogCollector::LogCollector::Instance();
    const bool accepted = collector.Init({
        .AppId = context.AppId,
        .PlatformType = context.PlatformType,
        .Deploy = context.Deploy,
        .Country = Country(),
        .Market = context.Market,
        .OSKey = context.OSKey,
        .ServerModel = ServerModel(),
        .SlackUrl = context.SlackChannelUrl,
        .MonitorUrl = context.MonitorUrl,
        .ClientVersion = context.AppVersion,
        .EnableError = context.EnableCollectError,
        .EnableAssert = context.EnableCollectAssert,
        .EnableWarning = context.EnableCollectWarning,
        .EnableLog = context.EnableCollectLog,
        .EnableException = context.EnableCollectException,
        .IgnoreContents = context.CollectLogIgnoers,
        .GetServerPID = [] { return AccountManager::Instance().ServerPID(); },
        .GetUsernickname = nickname,
        .SendFabricException = context.SendCrashException,
        .GetQelNativeExtension = context.GetQelNativeExtension,
    });

    // A collector that refuses its settings costs a warning, not the start.
    if (!accepted)
        Log::Warning(
            "[QelApplication.ProcessMachine_Init.Init_LogCollector] Failed to initialize LogCollector.");
    else if (context.Deploy != EDeploy::SERVICE) // The store's build reports once the player has a session.
        collector.EnableRemoteReport(true);
    co_return true;
}

Result ProcessMachine_Init::Init_FootPrint()
{
    // Not const, because an empty address is replaced in the context itself, where later readers
    // find the default too.
    auto& context = Context();
    if (context.UrlFootPrint.empty())
        context.UrlFootPrint = QelApplication::Context::DEFAULT_URL_FOOT_PRINT;
    // The server's clock runs from the login on; the steps before it go by the phone's.
    const auto seconds = [serverMilliseconds = context.GetUnixServerTimeNow]
    {
        const double now = serverMilliseconds();
        // Milliseconds become seconds with their fraction kept: 1700000000500 gives 1700000000.5.
        // Zero or less means that the server's time isn't known yet, and the phone's is taken.
        return now > 0 ? now / 1000 : platform::PhoneTime::Now().UnixSeconds();
    };
    if (QEL_FootPrint::QelFootPrint::Instance().Init(context.UseFootPrint, context.UrlFootPrint,
                                                     context.AppName, context.AppVersion, Country(),
                                                     context.PlatformType, seconds))
        co_return true;
    Log::Error("[QelApplication.ProcessMachine_Init] Failed to initialize QelFootPrint");
    co_return false;
}
}
