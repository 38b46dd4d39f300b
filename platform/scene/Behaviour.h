#pragma once

#include "platform/scene/Ref.h"
#include "platform/time/Routine.h"

#include <cstdint>
#include <string_view>

namespace platform
{
class DrawList;
class Object;

// What an object does. A behaviour sits on one object from Object::Add until it is destroyed.
//
// Override the hooks as public functions; those not overridden cost nothing. A hook that throws
// is logged, and the frame goes on.
class Behaviour : public Mortal
{
public:
    virtual void OnCreated() {}    // Called once, inside the call that first activates the object.
    virtual void OnEnabled() {}    // Called each time it becomes active in the tree.
    virtual void OnDisabled() {}   // Called each time it stops being active.
    virtual void OnFirstFrame() {} // Called once, just before its first OnFrame.
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}          // Called after routines, tweens and clips have moved things.
    virtual void OnDraw(DrawList& list) {} // Lists what of it can be seen, parents before children.
    virtual void OnDestroyed() {}          // Called only if it was created. Its references still hold.
    virtual void OnFocus(bool gained) {}
    virtual void OnPause(bool paused) {}
    virtual void OnQuit() {}

    Object& GetObject() const { return *_object; }
    template <class T>
    T* Get() const;

    // Its own switch. It is active when this and the object's place in the tree allow it.
    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsActive() const { return _active; }
    bool WasCreated() const { return _created; }

    // Runs at once to the first wait. The routine ends when the behaviour is disabled or destroyed;
    // on an inactive one it is refused with an error in the log.
    RoutineHandle StartRoutine(Routine routine);
    // `name` as the function is called: StopRoutine("Co_Open").
    void StopRoutine(std::string_view name);
    void StopRoutines();

private:
    friend class Object;
    friend class World;
    friend class Routines;
    friend class RoutineRun;
    friend class CallbackList;

    // The hooks that a class overrides.
    struct Hooks
    {
        bool firstFrame = false;
        bool frame = false;
        bool lateFrame = false;
        bool app = false; // Focus, pause and quit.
    };
    template <class T>
    static const Hooks& HooksOf();

    void Refresh(); // Brings `_active` in line with the tree.
    void Enable();
    void Disable();
    void End();

    Object* _object = nullptr;
    const Hooks* _hooks = nullptr;
    int32_t _framePlace = -1; // Its place in the lists of callbacks.
    int32_t _latePlace = -1;
    int _routines = 0; // How many of its routines run.
    bool _enabled = true;
    bool _active = false;
    bool _created = false;
    bool _hadFirstFrame = false;
    bool _ending = false;
};

template <class T>
const Behaviour::Hooks& Behaviour::HooksOf()
{
    static const Hooks hooks{
        !std::is_same_v<decltype(&T::OnFirstFrame), void (Behaviour::*)()>,
        !std::is_same_v<decltype(&T::OnFrame), void (Behaviour::*)()>,
        !std::is_same_v<decltype(&T::OnLateFrame), void (Behaviour::*)()>,
        !std::is_same_v<decltype(&T::OnFocus), void (Behaviour::*)(bool)> ||
            !std::is_same_v<decltype(&T::OnPause), void (Behaviour::*)(bool)> ||
            !std::is_same_v<decltype(&T::OnQuit), void (Behaviour::*)()>,
    };
    return hooks;
}
}

#include "platform/scene/Object.h"
