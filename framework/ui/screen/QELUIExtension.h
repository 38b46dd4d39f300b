#pragma once

#include "platform/scene/Object.h"

#include <string_view>

// Look-ups in a view. A path that is the start's own name means the start itself.
// Given by the interface, not used by the game.
namespace game::QELUIExtension
{
platform::Object* FindObject(platform::Object& start, std::string_view hierarchyPath);
// With `ignoreCase` the name is sought everywhere below, depth first; else it is a path.
platform::Object* FindFirstChild(platform::Object& start, std::string_view childName,
                                 bool ignoreCase = false);

template <class T>
T* FindComponent(platform::Object& start, std::string_view hierarchyPath)
{
    const platform::Object* object = FindObject(start, hierarchyPath);
    return object ? object->Get<T>() : nullptr;
}
}
