/*
 * Passes focus changes from a listener object, which stays across scene loads, to two updaters,
 * one for the app and one for stages. Init must succeed before a return of the focus has an
 * effect; it starts the app's session and makes the first request. Destroying the listener
 * releases both updaters.
 */
#include "app/session/yad/SessionManager.h"

#include "platform/device/Log.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Global.h"
#include "platform/scene/Object.h"

namespace game::QELYAD
{
namespace
{
struct FocusListener final : platform::Behaviour
{
    void OnFocus(bool gained) override
    {
        if (gained)
            SessionManager::Instance().OnForeground();
        else
            SessionManager::Instance().OnBackground();
    }

    void OnDestroyed() override { SessionManager::Instance().Release(); }
};
}

SessionManager& SessionManager::Instance()
{
    static platform::SessionGlobal<SessionManager> instance;
    return *instance;
}

SessionManager::~SessionManager()
{
    if (_component)
        _component->Destroy();
}

bool SessionManager::Init(const SessionUpdater::Settings& settings, const std::function<void()>& onRequestApi)
{
    // Settings and callback of a repeated call are ignored, though it reports success.
    if (_isInited)
        return true;
    if (!_component)
    {
        // Made before the settings are checked. If Init fails after this, the object stays, and
        // the next try uses it again.
        _component = &platform::Object::Create("YadSessionManager");
        _component->Add<FocusListener>();
        _component->KeepOnSceneLoad();
    }
    if (settings.userId.empty())
    {
        platform::Log::Error("[YadSessionManager.Init] Wrong user-id.");
        return false;
    }
    // If the first fails, the second isn't tried. _isInited stays false in both cases, so Init can
    // be called again.
    if (!_appSession.Init("st", settings) || !_inGameSession.Init("pt", settings))
        return false;

    _onRequestApi = onRequestApi;
    _isInited = true;
    _appSession.Start();
    RequestApi();
    return true;
}

void SessionManager::Release()
{
    _appSession.Release();
    _inGameSession.Release();
    // Lets the next Init through, which then replaces the callback kept here.
    _isInited = false;
}

void SessionManager::OnForeground()
{
    // The listener may already exist after an Init that failed, so the focus can return before
    // there is anything to start.
    if (!_isInited)
        return;
    _appSession.Start();
    _inGameSession.Start();
    RequestApi();
}

void SessionManager::OnBackground()
{
    _appSession.Stop();
    _inGameSession.Stop();
}

void SessionManager::RequestApi() const
{
    // The callback is optional, and calling an empty std::function would throw.
    if (_onRequestApi)
        _onRequestApi();
}
}
