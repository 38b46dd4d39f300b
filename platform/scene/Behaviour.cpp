/*
 * Turns changes of a behaviour's own switch and of its object's place in the tree into hook calls.
 * Refresh compares what should be active with what is, and goes through Enable or Disable, which
 * also join and leave the world's frames. End is the last step, after which Refresh does nothing.
 */
#include "platform/scene/Behaviour.h"

#include "platform/scene/Guard.h"
#include "platform/scene/World.h"
#include "platform/time/Routines.h"
#include "platform/time/TaskRun.h"

namespace platform
{
void Behaviour::SetEnabled(bool enabled)
{
    if (enabled != std::exchange(_enabled, enabled))
        _object->TellPlacement();
    Refresh();
}

RoutineHandle Behaviour::StartRoutine(Routine routine)
{
    if (_active)
        return World::Current().System<Routines>().Start(std::move(routine), *this);
    Log::Error(ClassName(typeid(*this)) + " is inactive and can't start a routine");
    return {};
}

void Behaviour::StopRoutine(std::string_view name)
{
    // Without running routines the system isn't asked for, which could otherwise make it.
    if (_routines > 0)
        World::Current().System<Routines>().StopByName(*this, name);
}

void Behaviour::StopRoutines()
{
    if (_routines > 0)
        World::Current().System<Routines>().StopAllOf(*this);
}

void Behaviour::Refresh()
{
    if (_ending)
        return;
    const TaskRun::Scope noRun; // What the hooks start doesn't end with the work that woke them.
    if (_object->IsActive() && !_created)
    {
        // Set before the hook, so that a Refresh from within it doesn't create twice.
        _created = true;
        Guarded(*this, "OnCreated", [this] { OnCreated(); });
    }

    // Read only now, as OnCreated may have switched it off or ended it.
    const bool active = _enabled && !_ending && _object->IsActive();
    if (active == _active)
        return;
    if (active)
        Enable();
    else
        Disable();
}

void Behaviour::Enable()
{
    _active = true;
    World& world = World::Current();
    // One that still awaits OnFirstFrame goes to the waiting list instead of joining the frames
    // now.
    if (_hooks->firstFrame && !_hadFirstFrame)
        world._firstFrames.push_back(this);
    else
        world.JoinFrames(*this);
    Guarded(*this, "OnEnabled", [this] { OnEnabled(); });
}

void Behaviour::Disable()
{
    // Cleared first, so that OnDisabled can't start a new routine.
    _active = false;
    World::Current().LeaveFrames(*this);
    StopRoutines();
    Guarded(*this, "OnDisabled", [this] { OnDisabled(); });
}

void Behaviour::End()
{
    _ending = true;
    if (_active)
        Disable();
    if (_created)
        Guarded(*this, "OnDestroyed", [this] { OnDestroyed(); });
    EndLife();
}
}
