#pragma once

#include <string_view>

namespace platform
{
class Object;

// An attribute that every object of a template may carry, besides name, active, layer, at, scale
// and rotation. Defined once, in the source file of whoever knows what it means:
//
//     const ObjectAttribute PIVOT("pivot", [](Object& object, std::string_view text)
//                                 { return SetPivot(object, ValueOf<Vec2>(text)); });
//
// The object has its behaviours and its parent when it is applied, but no children yet, and is
// inactive. Gives false when the attribute isn't meant for this object: then the next of the
// same name is asked. `at` is always applied last, and one's own `at` before the common one.
class ObjectAttribute
{
public:
    using Apply = bool (*)(Object& object, std::string_view text);

    ObjectAttribute(std::string_view name, Apply apply);

    static bool Exists(std::string_view name);
    static void Set(Object& object, std::string_view name, std::string_view text);

private:
    std::string_view _name;
    Apply _apply;
    const ObjectAttribute* _next;
};
}
