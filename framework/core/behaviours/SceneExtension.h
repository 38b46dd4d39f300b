#pragma once

#include "platform/device/Log.h"
#include "platform/scene/Object.h"

#include <string_view>
#include <type_traits>

namespace platform
{
class Animator;
}

// Shortcuts through the tree of objects.
namespace game
{
namespace QelExtensionMethod
{
template <class T>
T& GetOrAddComponent(platform::Object& object)
{
    T* component = object.Get<T>();
    return component ? *component : object.Add<T>();
}

// The object at a slash path below this one, or a component on it. Only a missing component is
// worth a warning.
template <class T = platform::Object>
T* Get(const platform::Object& object, std::string_view path)
{
    platform::Object* child = object.Find(path);
    if constexpr (std::is_same_v<T, platform::Object>)
        return child;
    else
    {
        T* component = child ? child->Get<T>() : nullptr;
        if (child && !component)
            platform::Log::Warning("Component 할당 실패");
        return component;
    }
}

void ChangeLayersRecursively(platform::Object& object, std::string_view layerName);
void ChangeLayersRecursively(platform::Object& object, int layer);
bool HasAnimation(const platform::Animator* animator, std::string_view clip);
}

// For null, all of these do nothing or answer false.
namespace TransformExtention
{
void SetActive(platform::Object* object, bool active);
void SetActive(platform::Behaviour* component, bool active); // Switches its object, not the component alone.
bool IsActive(const platform::Object* object);
bool IsActive(const platform::Behaviour* component);

// ---- Given by the interface, not used by the game
void SetSizeDelta(platform::Object* object, float width, float height); // The size of its rectangle.
}
}
