/*
 * Keeps the registered controllers and passes events on to those that implement the matching
 * interface. Init creates a scene object that listens for focus changes and starts a loop. Lobby
 * and stage situations are queued by their callers and handed out by that loop in order, while
 * focus news goes out at once. The loop also tells the seconds and, from the time source, new days
 * and months. Init begins with Release, which lets go of the controllers registered so far, so
 * they have to be registered after it.
 */
#include "framework/core/controllers/QelAppController.h"

#include "framework/core/controllers/IDailyUpdatable.h"
#include "framework/core/controllers/IExpirable.h"
#include "framework/core/controllers/IFocusUpdatable.h"
#include "framework/core/controllers/IInGamePlayable.h"
#include "framework/core/controllers/ILobbyUpdatable.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/core/log/QelPluginLogger.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Global.h"
#include "platform/scene/Guard.h"
#include "platform/time/Clock.h"

namespace game
{
using namespace platform;

namespace
{
constexpr std::string_view LOG_NAME = "QelAppController";
// The wait between two passes of the loop, about thirty passes a second.
constexpr int PASS_MILLISECONDS = 33;

void Trace(std::string_view operation, std::string_view message = "call")
{
    QelPluginLogger::Verbose(LOG_NAME, LOG_NAME, operation, message);
}

std::string FlagText(bool flag)
{
    return flag ? "True" : "False";
}
}

// Goes over those who are there when it begins, and skips those who leave meanwhile.
template <class Capability, class Call>
void QelAppController::Publish(const char* hook, Call call)
{
    // A hook may register or unregister controllers. The copy keeps this iteration valid and the
    // entries alive; a newcomer hears from the next event on.
    const std::vector<std::shared_ptr<ControllObject>> members = _controllObjects;
    for (const auto& member : members)
    {
        // Presence is tested right before each call, as an earlier hook may have removed this
        // member. The cast goes sideways from IControllable to another interface of the same
        // object and gives null if it has none.
        if (auto* capable = member->IsPresent() ? dynamic_cast<Capability*>(member->Controller) : nullptr)
            Guarded(*capable, hook, [&] { std::invoke(call, *capable); });
    }
}

// Hears of the focus, which the controllers are told at once.
class QelAppController::QelAppControllerComponent final : public Behaviour
{
public:
    void OnFocus(bool gained) override
    {
        const double now = Clock::Current().Seconds();
        if (!gained)
        {
            _focusLeaveTime = now;
            Instance().Publish<IFocusUpdatable>("OnLeaveFocus", &IFocusUpdatable::OnLeaveFocus);
            return;
        }
        // Leaving at 100 and coming back at 130.5 gives 30.5 seconds.
        FocusOutElapsedTime = static_cast<float>(now - _focusLeaveTime);
        Instance().Publish<IFocusUpdatable>("OnEnterFocus",
                                            [elapsed = FocusOutElapsedTime](IFocusUpdatable& controller)
                                            { controller.OnEnterFocus(elapsed); });
    }

    float FocusOutElapsedTime = 0;

private:
    double _focusLeaveTime = 0;
};

QelAppController& QelAppController::Instance()
{
    static SessionGlobal<QelAppController> instance;
    return *instance;
}

bool QelAppController::Init(LocalTimeSource getLocalTime)
{
    QelPluginLogger::RegisterColor(LOG_NAME, "#ff55AA");
    // Refused before Release, so a failed call leaves an earlier set-up running.
    if (!getLocalTime)
    {
        Log::Error("[QelAppController.Init] getLocalTime is null.");
        return false;
    }
    Release();

    _component = &Object::Create("QelAppContoller");
    _component->Add<QelAppControllerComponent>();
    _component->KeepOnSceneLoad();
    _getLocalTime = std::move(getLocalTime);
    // The day on which counting starts; UpdateSecond compares the next reading with it.
    _lastUpdatedDateTime = _getLocalTime();
    // Set before the loop starts, which hands out no situation while this is false.
    _isInited = true;
    _loop.Start([this] { return Loop(); });
    return true;
}

void QelAppController::Release()
{
    if (_component)
        _component->Destroy();
    _loop.Abandon();
    // Release can be called from inside a hook. Loop and UpdateSecond test this flag after their
    // hooks and then stop using the hub.
    _isInited = false;
    _getLocalTime = nullptr;
    // The list is emptied before the first controller is released, so one that registers or
    // unregisters others meanwhile does not disturb this iteration.
    for (const auto& member : std::exchange(_controllObjects, {}))
    {
        if (!member->IsPresent())
            continue;
        // Cleared first, so that a Publish still under way skips this controller. The entry's
        // owning pointer keeps the object alive during its Release.
        IControllable& controller = *std::exchange(member->Controller, nullptr);
        Guarded(controller, "Release", [&] { controller.Release(); });
    }
}

// ---- Controllers

void QelAppController::Register(const std::shared_ptr<IControllable>& controller)
{
    // Calls go through the plain pointer; the shared one keeps the controller alive as long as its
    // entry.
    Add({.Controller = controller.get(), .owned = controller});
}

void QelAppController::Register(const std::vector<std::shared_ptr<IControllable>>& controllers)
{
    // Each Init runs before the next controller is added, so a later one can find those before it.
    for (const auto& controller : controllers)
        Register(controller);
}

void QelAppController::Add(ControllObject object)
{
    if (!object.IsPresent())
        return;
    IControllable& controller = *object.Controller;
    // There is one controller per exact class. A second one is dropped without its Init being
    // called.
    if (Find(typeid(controller)))
        return;
    std::erase_if(_controllObjects, [](const auto& member) { return !member->IsPresent(); });
    // Listed before its Init runs, so that Init can already find it and a second registration of
    // the class from there is turned away.
    _controllObjects.push_back(std::make_shared<ControllObject>(std::move(object)));
    // The others have to come up even if this one throws.
    Guarded(controller, "Init", [&] { controller.Init(); });
}

void QelAppController::Unregister(IControllable& controller)
{
    const auto place =
        std::ranges::find_if(_controllObjects, [&](const auto& member)
                             { return member->IsPresent() && member->Controller == &controller; });
    if (place == _controllObjects.end())
        return;
    const std::shared_ptr<ControllObject> member = *place; // An owned controller lives until it is released.
    _controllObjects.erase(place);
    // A Publish under way may still hold this entry; the null makes it pass over the controller.
    member->Controller = nullptr;
    // Called without Guarded, so an exception reaches the caller. By then the controller is
    // already off the list.
    controller.Release();
}

IControllable* QelAppController::Find(const std::type_info& type) const
{
    for (const auto& member : _controllObjects)
    {
        // Only the exact class matches; asking for a base class does not find a derived
        // controller. The presence test comes first because typeid on a null pointer's target
        // throws.
        if (IControllable* controller = member->Controller;
            member->IsPresent() && typeid(*controller) == type)
            return controller;
    }
    return nullptr;
}

IControllable* QelAppController::FindOrWarn(const std::type_info& type) const
{
    if (IControllable* controller = Find(type))
        return controller;
    const std::string name = ClassName(type);
    // "game::ShopController" is logged as "ShopController". Without a colon rfind gives npos, and
    // npos + 1 wraps to 0, which keeps the whole name.
    Log::Warning("[QelAppControllers.GetController] Not found controller. \"" +
                 name.substr(name.rfind(':') + 1) + "\"");
    return nullptr;
}

// ---- Situations

void QelAppController::ReadyToEnterLobby()
{
    Trace("ReadyToEnterLobby");
    // Only queued here: the caller goes on before any controller hears of it, and the loop hands
    // it out in a later step.
    _situations.push_back(ESituation::LobbyEnterReady);
}

void QelAppController::EnteredLobby()
{
    Trace("EnteredLobby");
    _situations.push_back(ESituation::LobbyEnter);
}

void QelAppController::LeftLobby()
{
    Trace("LeftLobby");
    _situations.push_back(ESituation::LobbyLeft);
}

void QelAppController::StartInGame()
{
    Trace("StartInGame");
    _situations.push_back(ESituation::InGameStart);
}

void QelAppController::FinishInGame(bool cleared, bool isFirst)
{
    Trace("FinishInGame", "cleared: " + FlagText(cleared) + ", isFirst: " + FlagText(isFirst));
    // One call queues two situations. A first clear gives InGameFinish and then InGameFirstClear;
    // after a failure isFirst has no effect beyond the log.
    _situations.push_back(ESituation::InGameFinish);
    if (cleared)
        _situations.push_back(isFirst ? ESituation::InGameFirstClear : ESituation::InGameClear);
    else
        _situations.push_back(ESituation::InGameFail);
}

void QelAppController::HandOut(ESituation situation)
{
    switch (situation)
    {
    case ESituation::LobbyEnterReady:
        return Publish<ILobbyUpdatable>("OnReadyToEnterLobby", &ILobbyUpdatable::OnReadyToEnterLobby);
    case ESituation::LobbyEnter:
        return Publish<ILobbyUpdatable>("OnEnterLobby", &ILobbyUpdatable::OnEnterLobby);
    case ESituation::LobbyLeft:
        return Publish<ILobbyUpdatable>("OnLeaveLobby", &ILobbyUpdatable::OnLeaveLobby);
    case ESituation::InGameStart:
        return Publish<IInGamePlayable>("OnStartGame", &IInGamePlayable::OnStartGame);
    // Both kinds of clear reach the same hook, and the captured situation decides its argument.
    case ESituation::InGameClear:
    case ESituation::InGameFirstClear:
        return Publish<IInGamePlayable>(
            "OnClearedGame", [situation](IInGamePlayable& controller)
            { controller.OnClearedGame(situation == ESituation::InGameFirstClear); });
    case ESituation::InGameFail:
        return Publish<IInGamePlayable>("OnFailedGame", &IInGamePlayable::OnFailedGame);
    case ESituation::InGameFinish:
        return Publish<IInGamePlayable>("OnFinishGame", &IInGamePlayable::OnFinishGame);
    default:
        return;
    }
}

// ---- The loop

Task<> QelAppController::Loop()
{
    double counted = Clock::Current().Seconds(); // The seconds have been told up to here.
    for (;;)
    {
        // After a stall they are made up for, one in each pass.
        if (Clock::Current().Seconds() - counted >= 1)
        {
            // Adding 1 instead of taking the current time keeps the remainder: a pass at 1.02
            // counts up to 1, so the next second is due at 2 and not at 3.02 - 1.
            counted += 1;
            UpdateSecond();
        }
        // The flag is tested anew each time, because a hook may release the hub. Situations queued
        // by a hook are still handed out in this same pass.
        while (_isInited && !_situations.empty())
        {
            const ESituation situation = _situations.front();
            // Taken off before the hooks run, so the entry is handed out once whatever they add to
            // the queue.
            _situations.pop_front();
            HandOut(situation);
            // The controllers have heard of the situation before the observers do.
            OnChangeSituation.Send(situation);
        }
        co_await Delay(PASS_MILLISECONDS);
    }
}

void QelAppController::UpdateSecond()
{
    Publish<ISecondUpdatable>("OnNewSecond", &ISecondUpdatable::OnNewSecond);
    if (!_isInited)
        return; // A controller has released the hub.
    // Read once, so that the day and the month are judged by the same moment.
    const ServerTime now = _getLocalTime();
    // The server's clock begins to run with the login, which is no new day.
    const bool isNewDay = _lastUpdatedDateTime != ServerTime() && !now.IsSameDay(_lastUpdatedDateTime);
    if (isNewDay)
        Publish<IDailyUpdatable>("OnNewDay", &IDailyUpdatable::OnNewDay);
    // From 31 January to 1 February OnNewDay comes first and OnNewMonth second. A jump over
    // several days gives a single OnNewDay.
    if (isNewDay && now.Calendar().Month() != _lastUpdatedDateTime.Calendar().Month())
        Publish<IDailyUpdatable>("OnNewMonth", &IDailyUpdatable::OnNewMonth);
    // Asked every second, so a controller is told again for as long as its IsExpired stays true.
    Publish<IExpirable>("OnExpired",
                        [](IExpirable& controller)
                        {
                            if (controller.IsExpired())
                                controller.OnExpired();
                        });
    // Stored last, since the checks above need the previous reading.
    _lastUpdatedDateTime = now;
}
}
