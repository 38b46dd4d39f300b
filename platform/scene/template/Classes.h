#pragma once

#include <string_view>

namespace platform
{
class Object;

// Calls a method that stands in the FIELDS line of one of the object's behaviours, as clips and
// buttons do. A method without parameter ignores the number. Gives false if there is none.
bool CallMethod(Object& object, std::string_view method, double number = 0);
// Whether it stands in the FIELDS line of any class.
bool IsMethodOfAnyClass(std::string_view method);

// A behaviour that has more to ask of a template than the types of its fields can.
class TemplateCheck
{
public:
    // Called by FindTemplateErrors when the tree is whole; throws what is wrong.
    virtual void CheckFields() const = 0;

protected:
    ~TemplateCheck() = default;
};
}
