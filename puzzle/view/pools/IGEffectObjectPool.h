#pragma once

#include "platform/scene/Object.h"

#include <typeinfo>
#include <vector>

namespace game
{
class IGBaseEffect;

// The ready effects of one class, hidden below the parking object.
class IGEffectObjectPool
{
public:
    struct EffectClass
    {
        const std::type_info& type;
        IGBaseEffect& (*add)(platform::Object& object);
    };
    // Every class that is shown anywhere in the program enters the list by itself, before `main`.
    static const std::vector<const EffectClass*>& Classes() { return Entered(); }
    template <class T>
    static const EffectClass& ClassOf()
    {
        return ENTRY<T>.effectClass;
    }

    // Makes the first one at once.
    IGEffectObjectPool(const EffectClass& effectClass, platform::Object& parking);

    IGBaseEffect& Dequeue(); // Gives an active one; a new one when it has run dry.
    void Enqueue(IGBaseEffect& effect);
    void Create();
    bool Contains(const IGBaseEffect& effect) const;

    // ---- Given by the interface, not used by the game
    void Clear(); // Destroys those that are ready.
    int Count() const { return static_cast<int>(_pool.size()); }

private:
    struct Entry
    {
        explicit Entry(EffectClass entered) : effectClass(entered) { Entered().push_back(&effectClass); }
        EffectClass effectClass;
    };
    template <class T>
    static inline const Entry ENTRY{
        EffectClass{typeid(T), [](platform::Object& object) -> IGBaseEffect& { return object.Add<T>(); }}};
    static std::vector<const EffectClass*>& Entered();

    const EffectClass& _type;
    platform::Object& _parking;
    std::string _name;
    std::vector<IGBaseEffect*> _pool;
};
}
