#pragma once

#include "framework/core/behaviours/ClassNames.h"
#include "platform/scene/Global.h"
#include "platform/scene/World.h"

namespace game
{
// The behaviour to which the phone addresses its messages: the one in the scene, or else a new one on an
// object that is named after its class and survives scene loads.
template <class T>
T& NamedSingleton()
{
    static platform::Global<platform::Ref<T>> instance;
    if (!*instance)
        *instance = platform::World::Current().FindBehaviour<T>();
    if (!*instance)
    {
        platform::Object& object = platform::Object::Create(ShortClassName(typeid(T)));
        object.KeepOnSceneLoad();
        *instance = &object.Add<T>();
    }
    return **instance;
}
}
