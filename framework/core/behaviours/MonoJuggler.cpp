/*
 * Keeps three groups of raw pointers and advances them each frame in the order PREVIOUS, NOW,
 * POST. The methods that take a type reach their group through Find, whose null for an unknown
 * type makes them do nothing or answer false or 0. The one instance is looked up in the scene
 * first and made only if that fails.
 */
#include "framework/core/behaviours/MonoJuggler.h"

#include "platform/scene/Guard.h"
#include "platform/scene/World.h"
#include "platform/time/Time.h"

namespace game
{
MonoJuggler& MonoJuggler::it()
{
    static platform::Ref<MonoJuggler> instance;
    // Tested at each call, so an empty reference leads to a new search and not to a crash.
    if (!instance)
    {
        const platform::Object* object = platform::World::Current().Find(GOName);
        instance = object ? object->Get<MonoJuggler>() : nullptr;
    }
    if (!instance)
    {
        instance = &CreateInstance();
        // Only an instance made here is marked to survive scene loads; one found by name keeps the
        // setting it has.
        instance->GetObject().KeepOnSceneLoad();
    }
    return *instance;
}

MonoJuggler& MonoJuggler::CreateInstance()
{
    return platform::Object::Create(GOName).Add<MonoJuggler>();
}

void MonoJuggler::Add(IAnimatable& object, EUpdateType type)
{
    // An object that stood in the group twice would be advanced twice a frame.
    if (Group* group = Find(type); group && !Contains(object, type))
        group->push_back(&object);
}

void MonoJuggler::Remove(IAnimatable& object, EUpdateType type)
{
    if (Group* group = Find(type))
        std::erase(*group, &object);
}

bool MonoJuggler::Contains(const IAnimatable& object, EUpdateType type) const
{
    const Group* group = Find(type);
    return group && std::ranges::find(*group, &object) != group->end();
}

int MonoJuggler::Count(EUpdateType type) const
{
    const Group* group = Find(type);
    return group ? static_cast<int>(group->size()) : 0;
}

void MonoJuggler::OnFrame()
{
    for (Group& group : _groups)
    {
        // The size is read anew each round, so an object that joins this group on the way is still
        // advanced in the same frame.
        for (size_t i = 0; i < group.size(); ++i) // By index, for the group may grow or shrink on the way.
        {
            IAnimatable& object = *group[i];
            platform::Guarded(object, "AdvanceTime", [&] { object.AdvanceTime(platform::Time::Delta()); });
        }
    }
}

const MonoJuggler::Group* MonoJuggler::Find(EUpdateType type) const
{
    // A negative type turns into a huge index, so the one comparison refuses both ends.
    const auto index = static_cast<size_t>(type);
    return index < _groups.size() ? &_groups[index] : nullptr;
}
}
