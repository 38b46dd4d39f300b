/*
 * Short forms for the layer, clips, visibility and size of scene objects. Those for a component
 * act on the object that holds it, and a null pointer counts as something absent and inactive.
 */
#include "framework/core/behaviours/SceneExtension.h"

#include "platform/motion/Animator.h"
#include "platform/scene/Layers.h"
#include "platform/ui/UiRect.h"

namespace game
{
void QelExtensionMethod::ChangeLayersRecursively(platform::Object& object, std::string_view layerName)
{
    object.SetLayer(platform::Layers::Number(layerName));
}

void QelExtensionMethod::ChangeLayersRecursively(platform::Object& object, int layer)
{
    // There is no walk over the children here; how far the layer reaches is up to SetLayer.
    object.SetLayer(layer);
}

bool QelExtensionMethod::HasAnimation(const platform::Animator* animator, std::string_view clip)
{
    return animator && animator->Clips().Find(clip);
}

void TransformExtention::SetActive(platform::Object* object, bool active)
{
    if (object)
        object->SetActive(active);
}

void TransformExtention::SetActive(platform::Behaviour* component, bool active)
{
    // Switching the object affects the other components on it as well.
    if (component)
        component->GetObject().SetActive(active);
}

bool TransformExtention::IsActive(const platform::Object* object)
{
    return object && object->IsActive();
}

bool TransformExtention::IsActive(const platform::Behaviour* component)
{
    // Tells about the object; a component's own state is not asked for.
    return component && component->GetObject().IsActive();
}

void TransformExtention::SetSizeDelta(platform::Object* object, float width, float height)
{
    // Of is asked only about an object that exists. If it finds no rectangle there, nothing is
    // changed.
    if (platform::UiRect* rectangle = object ? platform::UiRect::Of(*object) : nullptr)
        rectangle->SetSizeDelta({width, height});
}
}
