#pragma once

#include "app/session/yad/SessionUpdater.h"
#include "platform/scene/Ref.h"

namespace platform
{
class Object;
}

namespace game::QELYAD
{
// The signed-in player's sessions, as the service that links accounts counts them. They end when the game
// loses the focus.
class SessionManager
{
public:
    static SessionManager& Instance();
    ~SessionManager();

    // Only the first after a Release counts. `onRequestApi` is called now, and at each return of the player.
    bool Init(const SessionUpdater::Settings& settings, const std::function<void()>& onRequestApi = {});
    void Release();

    void OnForeground();
    void OnBackground();

    // ---- Given by the interface, not used by the game
    bool IsInited() const { return _isInited; }

private:
    void RequestApi() const;

    SessionUpdater _appSession;
    SessionUpdater _inGameSession;
    std::function<void()> _onRequestApi;
    platform::Ref<platform::Object> _component;
    bool _isInited = false;
};
}
