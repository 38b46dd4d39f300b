#pragma once

#include "platform/data/Text.h"
#include "platform/scene/Object.h"

// Look-ups in which an object may also find itself.
// Given by the interface, not used by the game.
namespace game::UIExtension
{
inline platform::Object* FindObject(platform::Object& object, std::string_view path)
{
    return object.Name() == path ? &object : object.Find(path);
}

// Ignoring case it looks for a name at any depth, not for a path.
inline platform::Object* FindFirstChild(platform::Object& object, std::string_view name, bool ignoresCase)
{
    if (!ignoresCase)
        return FindObject(object, name);
    if (platform::EqualsNoCase(object.Name(), name))
        return &object;
    for (platform::Object* child : object.Children())
    {
        if (platform::Object* found = FindFirstChild(*child, name, true))
            return found;
    }
    return nullptr;
}

template <class T>
T* FindComponent(platform::Object& object, std::string_view path)
{
    const platform::Object* found = FindObject(object, path);
    return found ? found->Get<T>() : nullptr;
}
}
