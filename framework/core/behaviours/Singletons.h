#pragma once

#include "platform/scene/Global.h"
#include "platform/scene/Object.h"
#include "platform/time/TaskRun.h"

#include <map>
#include <memory>
#include <string>
#include <type_traits>
#include <typeindex>

namespace game
{
// One instance a class, made when it is first asked for. Behaviours get an object of their own that
// survives scene loads; one whose object was destroyed is made anew.
class SingletonRegistry
{
public:
    explicit SingletonRegistry(const char* prefix) : _prefix(prefix) {}
    ~SingletonRegistry() { RemoveAll(); } // One by one, for their destructors may ask for others.

    template <class T>
    T& Get()
    {
        if (void* instance = Find(typeid(T)))
            return *static_cast<T*>(instance);
        if constexpr (std::is_base_of_v<platform::Behaviour, T>)
        {
            platform::Object& object = MakeObject(typeid(T));
            T& instance = object.Add<T>();
            _instances[typeid(T)] = {&instance, &object, nullptr};
            object.SetActive(true); // Only now, for its creation hook may ask for it.
            return instance;
        }
        else
        {
            const platform::TaskRun::Scope noRun; // It outlives the work that first asks for it.
            auto instance = std::make_shared<T>();
            _instances[typeid(T)] = {instance.get(), nullptr, instance};
            return *instance;
        }
    }
    void Remove(std::type_index type);
    void RemoveAll();

private:
    struct Instance
    {
        void* address = nullptr;
        platform::Ref<platform::Object> object; // Set for behaviours.
        std::shared_ptr<void> owned;            // Set for all other classes.
    };

    void* Find(std::type_index type) const;
    platform::Object& MakeObject(const std::type_info& type) const;

    const char* _prefix;
    std::map<std::type_index, Instance> _instances;
};

// The two registries of the game: QelSingletonManager::Get<SoundManager>() lives on the object
// "[SINGLETON]SoundManager". What is the player's ends with his session, and lives in a registry of its own:
// SingletonController::Get<BlitzManager, Lifespan::SESSION>() is on "(Singleton)BlitzManager".
template <class Names>
class SingletonAccess
{
public:
    using Lifespan = platform::Lifespan;

    template <class T>
    static T& Create()
    {
        return Get<T>();
    }
    template <class T, Lifespan lifespan = Lifespan::WORLD>
    static T& Get()
    {
        return Registry<lifespan>().template Get<T>();
    }

    // ---- Given by the interface, not used by the game
    template <class T>
    static void Remove()
    {
        Remove(typeid(T));
    }
    static void Remove(std::type_index type)
    {
        Registry<Lifespan::WORLD>().Remove(type);
        Registry<Lifespan::SESSION>().Remove(type);
    }
    static void RemoveAll()
    {
        Registry<Lifespan::WORLD>().RemoveAll();
        Registry<Lifespan::SESSION>().RemoveAll();
    }

private:
    template <Lifespan lifespan>
    static SingletonRegistry& Registry()
    {
        static platform::Global<SingletonRegistry, lifespan> registry(
            [] { return SingletonRegistry(Names::PREFIX); });
        return *registry;
    }
};

struct SingletonControllerNames
{
    static constexpr const char* PREFIX = "(Singleton)";
};
struct QelSingletonManagerNames
{
    static constexpr const char* PREFIX = "[SINGLETON]";
};
using SingletonController = SingletonAccess<SingletonControllerNames>;
using QelSingletonManager = SingletonAccess<QelSingletonManagerNames>;
}
