#pragma once

#include "framework/core/controllers/IControllable.h"
#include "framework/core/time/ServerTime.h"
#include "platform/scene/Ref.h"
#include "platform/time/Subject.h"
#include "platform/time/Task.h"

#include <concepts>
#include <deque>
#include <functional>
#include <memory>
#include <typeinfo>
#include <vector>

namespace platform
{
class Object;
}

namespace game
{
enum class ESituation
{
    Unknown,
    LobbyEnterReady,
    LobbyEnter,
    LobbyLeft,
    InGameStart,
    InGameClear,
    InGameFirstClear,
    InGameFail,
    InGameFinish,
    EnterStart,
    EnterEnd,
    LeaveStart,
    LeaveEnd,
};

// The hub: it calls its controllers through those of this folder's interfaces that they have, in the order
// in which they came. It holds one controller of each class; what a controller throws is logged.
class QelAppController
{
public:
    using LocalTimeSource = std::function<ServerTime()>;

    static QelAppController& Instance(); // Ends with the session, for its controllers know the player.
    ~QelAppController() { Release(); }

    // Releases all that were registered before. False without a clock.
    bool Init(LocalTimeSource getLocalTime);
    void Release();

    // ---- Controllers. A second one of a class is ignored, and gets no Init.
    void Register(const std::shared_ptr<IControllable>& controller); // The hub keeps it alive.
    void Register(const std::vector<std::shared_ptr<IControllable>>& controllers);
    // A popup or widget. Once destroyed it counts as unregistered.
    template <std::derived_from<platform::Mortal> T>
    void Register(T& controller)
    {
        Add({.Controller = &controller, .life = &controller});
    }
    void Unregister(IControllable& controller);

    template <class T>
    bool IsRegistered() const
    {
        return Find(typeid(T)) != nullptr;
    }
    // None, with a warning, if it isn't registered.
    template <class T>
    T* GetController() const
    {
        return dynamic_cast<T*>(FindOrWarn(typeid(T)));
    }
    // For controllers that come into being when they are first needed.
    template <class T>
    T& GetOrRegister()
    {
        if (!IsRegistered<T>())
            Register(std::make_shared<T>());
        return *GetController<T>();
    }

    // ---- What the lobby tells. The controllers hear of it in the next pass of the loop.
    void ReadyToEnterLobby();
    void EnteredLobby();
    void LeftLobby();
    void StartInGame();
    void FinishInGame(bool cleared, bool isFirst);

    platform::Subject<ESituation> OnChangeSituation; // Sent after each situation has been handed out.

    // ---- Given by the interface, not used by the game
    bool IsInited() const { return _isInited; }

private:
    class QelAppControllerComponent;

    struct ControllObject
    {
        IControllable* Controller = nullptr; // Null once it is unregistered.
        std::shared_ptr<IControllable> owned{};
        platform::Ref<platform::Mortal> life{}; // Set for a controller that isn't owned.

        bool IsPresent() const { return Controller && (owned || life); }
    };

    void Add(ControllObject object);
    IControllable* Find(const std::type_info& type) const;
    IControllable* FindOrWarn(const std::type_info& type) const;

    platform::Task<> Loop();
    void UpdateSecond();
    void HandOut(ESituation situation);
    template <class Capability, class Call>
    void Publish(const char* hook, Call call);

    LocalTimeSource _getLocalTime;
    std::deque<ESituation> _situations;
    std::vector<std::shared_ptr<ControllObject>> _controllObjects;
    ServerTime _lastUpdatedDateTime;
    platform::Ref<platform::Object> _component;
    platform::TaskRun _loop;
    bool _isInited = false;
};
}
