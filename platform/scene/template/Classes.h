#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>

namespace platform
{
class Behaviour;
class Object;

// Adds the behaviour of that class, which has a FIELDS line; throws for an unknown one.
Behaviour& AddByName(Object& object, std::string_view className);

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

// Classes of one family that are made by name. In the source file of each class:
//     MADE_BY_NAME(TutorialScript, TutorialFirstStage)
// and wherever one is needed:
//     std::unique_ptr<TutorialScript> script = MakeByName<TutorialScript>("TutorialFirstStage");
#define MADE_BY_NAME(Base, Class)                                                                            \
    static const bool MADE_BY_NAME_##Class =                                                                 \
        ::platform::MakersOf<Base>()                                                                         \
            .emplace(#Class, []() -> std::unique_ptr<Base> { return std::make_unique<Class>(); })            \
            .second;

template <class Base>
auto& MakersOf()
{
    static std::unordered_map<std::string_view, std::unique_ptr<Base> (*)()> makers;
    return makers;
}

// None for an unknown name.
template <class Base>
std::unique_ptr<Base> MakeByName(std::string_view className)
{
    const auto maker = MakersOf<Base>().find(className);
    return maker == MakersOf<Base>().end() ? nullptr : maker->second();
}
}
