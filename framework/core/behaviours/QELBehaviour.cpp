/*
 * Finds a component by its class's short name, taking the first match among the object's
 * behaviours.
 */
#include "framework/core/behaviours/QELBehaviour.h"

#include "framework/core/behaviours/ClassNames.h"

namespace game
{
platform::Behaviour* QELBehaviour::GetComponent(std::string_view className) const
{
    for (platform::Behaviour* behaviour : GetObject().Behaviours())
    {
        // Through a reference, typeid gives the actual class; of the pointer it would give only
        // the pointer's type.
        const platform::Behaviour& component = *behaviour;
        if (ShortClassName(typeid(component)) == className)
            return behaviour;
    }
    return nullptr;
}
}
