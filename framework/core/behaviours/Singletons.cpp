/*
 * Does the part of SingletonRegistry that needs no class at compile time: finding an instance,
 * making the object for a behaviour, and removal. All of it works on one map from type to
 * instance.
 */
#include "framework/core/behaviours/Singletons.h"

#include "framework/core/behaviours/ClassNames.h"

namespace game
{
void SingletonRegistry::Remove(std::type_index type)
{
    const auto found = _instances.find(type);
    if (found == _instances.end())
        return;
    // Taken out of the map before its life ends, so a destructor that asks for the same class
    // never meets the dying one. An owned instance is released when this local goes.
    const Instance instance = std::move(found->second);
    _instances.erase(found);
    if (instance.object)
        instance.object->Destroy();
}

// Removes only those that exist now: as they end, two may bring each other back.
void SingletonRegistry::RemoveAll()
{
    // The types are copied first, since Remove changes the map, and so may a destructor on the
    // way.
    std::vector<std::type_index> types;
    for (const auto& [type, instance] : _instances)
        types.push_back(type);
    for (const std::type_index type : types)
        Remove(type);
}

void* SingletonRegistry::Find(std::type_index type) const
{
    const auto found = _instances.find(type);
    if (found == _instances.end())
        return nullptr;
    const Instance& instance = found->second;
    // A behaviour's address counts only while its object exists. On null, Get makes a new instance
    // and overwrites the old entry.
    return instance.owned || instance.object ? instance.address : nullptr;
}

platform::Object& SingletonRegistry::MakeObject(const std::type_info& type) const
{
    // Starts inactive; Get switches it on once the instance is in the map.
    platform::Object& object = platform::Object::Create(_prefix + ShortClassName(type), nullptr, false);
    object.KeepOnSceneLoad();
    return object;
}
}
