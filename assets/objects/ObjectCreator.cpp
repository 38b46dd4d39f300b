/*
 * Gives new scene objects their parent, world position, layer and active state for the templates
 * in the header. Attach does the part they share, and Place adds the active state; copies use
 * Attach alone because their scale is set in between.
 */
#include "assets/objects/ObjectCreator.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "platform/time/Wait.h"

namespace game
{
using platform::Object;

ObjectCreator& ObjectCreator::Instance()
{
    static platform::Ref<ObjectCreator> instance;
    // Made at the first call, and again whenever the Ref is found empty.
    if (!instance)
    {
        Object& object = Object::Create("[SINGLETON] ObjectCreator");
        object.KeepOnSceneLoad();
        instance = &object.Add<ObjectCreator>();
    }
    return *instance;
}

void ObjectCreator::Attach(Object& object, Object* parent, const platform::Vec3& position)
{
    if (parent)
        object.SetParent(parent, true);
    // Set after the parent, so that the position holds in the world whatever the parent's own
    // place is.
    object.SetWorldPosition(position);
}

void ObjectCreator::Place(Object& object, Object* parent, const platform::Vec3& position, bool isActive)
{
    Attach(object, parent, position);
    object.SetActive(isActive);
}

Object& ObjectCreator::CreateEmpty(std::string name, Object* parent, std::string_view layerName)
{
    Object& object = Object::Create(std::move(name));
    object.SetParent(parent, true);
    QelExtensionMethod::ChangeLayersRecursively(object, layerName);
    return object;
}

// The body goes on a frame later, when the caller's arguments may be gone, so path, position and
// callback are taken by value.
platform::Routine ObjectCreator::Co_CreateObjectAsync(std::string path, platform::Ref<Object> parent,
                                                      platform::Vec3 position, Callback<Object> made,
                                                      bool isActive)
{
    co_await platform::NextFrame();
    Object& object = platform::Instantiate(path);
    Place(object, parent.Get(), position, isActive);
    made(object);
}
}
