#pragma once

#include "platform/scene/Object.h"

namespace game
{
// Base of the game's behaviours. Components are asked of the object each time, so one that was
// destroyed or added elsewhere is never missed.
class QELBehaviour : public platform::Behaviour
{
public:
    template <class T>
    T* GetComponent() const
    {
        return GetObject().Get<T>();
    }
    // Finds it by the class's own name, without namespaces; base classes don't count.
    platform::Behaviour* GetComponent(std::string_view className) const;

    // Gives the component that is there, or a new one.
    template <class T>
    T& AddComponent()
    {
        T* component = GetComponent<T>();
        return component ? *component : GetObject().Add<T>();
    }
    template <class T>
    void RemoveComponent()
    {
        if (T* component = GetComponent<T>())
            GetObject().Remove(*component);
    }

    // ---- Given by the interface, not used by the game
    platform::Object& gameObject() const { return GetObject(); }
    platform::Object& transform() const { return GetObject(); } // An object holds its own place.
};
}
