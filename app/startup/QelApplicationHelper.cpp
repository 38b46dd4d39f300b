/*
 * Runs the game's start-up for a title and decides where it leads. Start goes to Init directly, or
 * by way of Reset if the application is still up from an earlier title. Init builds the context,
 * prepares the services that need it and hands over to QelApplication, which reports back through
 * OnChangeProgress and OnProcessDone. Success leads through an optional intro to the lobby,
 * failure to an alert. The title may vanish during any wait, so its reference is tested before
 * use.
 */
#include "app/startup/QelApplicationHelper.h"

#include "analytics/AnalyticsHelper.h"
#include "app/startup/Context.h"
#include "app/startup/GameContext.h"
#include "app/startup/StartupPopups.h"
#include "app/steps/ProcessMachine_Base.h"
#include "app/title/IntroMain.h"
#include "app/title/TitleMain.h"
#include "framework/core/behaviours/Singletons.h"
#include "framework/core/files/LocalCache.h"
#include "framework/core/log/QelPluginLogger.h"
#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "server/api/transport/ServerRequestManager.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/locale/LocaleHelper.h"
#include "shell/curtain/SceneLoading.h"

namespace game
{
using platform::Log;

namespace
{
struct ProcessEndWatcher final : platform::Behaviour
{
    // The release with callbacks needs later frames to finish, so the variant that completes
    // within the call is used here.
    void OnDestroyed() override { QelApplication::Instance().ReleaseAtOnce(); }
};
}

QelApplicationHelper& QelApplicationHelper::Instance()
{
    static platform::Global<QelApplicationHelper> instance;
    return *instance;
}

bool QelApplicationHelper::IsTitleEntering() const
{
    return _titleMain && !_titleMain->HasEntered();
}

void QelApplicationHelper::Start(TitleMain& titleMain)
{
    QelSingletonManager::Create<ProcessEndWatcher>();
    _titleMain = &titleMain;
    // False after a failed run too. Init then starts directly, and the application gives up a run
    // that still waits.
    if (QelApplication::Instance().IsInited())
        Reset();
    else
        Init();
}

void QelApplicationHelper::Release(const QelApplication::OnProcDone& doneCallback)
{
    QelApplication::Instance().Release(doneCallback);
}

// A release that has failed has cleared the application all the same.
void QelApplicationHelper::Reset()
{
    Release(
        [this](bool success, const ErrorCodeList&)
        {
            if (!success)
                Log::Error("[QelApplicationHelper.Reset] Failed to release QelApplication.");
            // Has to wait for this callback: until the application is cleared, its Init would
            // report success without running a step.
            Init();
        });
}

void QelApplicationHelper::Init()
{
    const std::shared_ptr<QelApplication::Context> context = MakeGameContext(_titleMain);
    // The cache, the log and the locale helper take their settings from the context, so they are
    // configured before the first step can use them.
    LocalCache::Instance().Init(context->AppName, context->PlatformType, context->Deploy);
    QelPluginLogger::SetEnable(context->Deploy != EDeploy::SERVICE);
    QelPluginLogger::SetPlatformType(context->PlatformType);
    LocaleHelper::Configure(Statics::Instance().AllocLocale(), context->PlatformType);

    // Holds for the length of the run and is taken back in OnProcessDone. A run that is given up
    // doesn't get there, so the flag then stays set until a later run ends.
    ServerRequestManager::Instance().FailsAfterAlert = true;
    QelApplication::Instance().Init(
        context, [this](bool success, const ErrorCodeList& codes) { OnProcessDone(success, codes); },
        [this](int current, int max, std::string_view) { OnChangeProgress(current, max); });
}

void QelApplicationHelper::OnChangeProgress(int currentProc, int maxProc) const
{
    if (_titleMain)
        _titleMain->ChangeProgress(currentProc, maxProc);
}

void QelApplicationHelper::OnProcessDone(bool success, const ErrorCodeList& errorCodes)
{
    // Comes before the branch, so that success and failure both end the special mode of Init.
    ServerRequestManager::Instance().FailsAfterAlert = false;
    if (!success)
    {
        Log::Error("[QelApplicationHelper.OnProcessDone] Failed to init process. error: " +
                   (errorCodes.empty() ? "unknown" : NamesOf(errorCodes) + ","));
        return StartupPopups::ShowFailure(errorCodes);
    }

    // Stays set even if a later start-up fails. It is set before the test of the title, so a
    // success counts although the player has left.
    _isInitialized = true;
    if (!_titleMain)
        return;
    const bool isNewPlayer = ServerModel::Instance().currentStage() <= IntroMain::SHOW_INTRO_STAGE;
    const IntroMain& intro = _titleMain->introMain();
    // The intro is for a player at or below SHOW_INTRO_STAGE who hasn't had it played yet. If it
    // is already on screen it isn't started twice; GotoLobby waits for its end in either case.
    if (isNewPlayer && intro.IsPlayCount() == 0 && !intro.IsShown())
        _titleMain->ShowIntro(false);
    // Passed by value: the coroutine keeps following the title it began with, even if Start stores
    // another one during the wait.
    GotoLobby(_titleMain);
}

// Does nothing if the title has been left meanwhile, as the next one starts anew.
platform::Task<> QelApplicationHelper::GotoLobby(platform::Ref<TitleMain> titleMain)
{
    // Looks once per frame, and tests the title first each time, since it may be destroyed between
    // two frames.
    while (titleMain && titleMain->introMain().IsShown())
        co_await platform::NextFrame();
    if (!titleMain)
        co_return;

    PopupManager::Instance().Clear();
    co_await SceneLoading::ShowAsync();
    // The loading screen takes time to appear. Without this second test, a title left meanwhile
    // would still have the lobby loaded in place of what followed it.
    if (!titleMain)
        co_return;
    platform::World::Current().LoadScene(std::string(EScene::LOBBY));
    AnalyticsHelper::SendLobbyOpened();
}
}
