#pragma once

#include "platform/scene/Object.h"

#include <concepts>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
// Templates are XML files among the resources, asked for by their path without ending:
// "Prefab/Popup/PopupSimple". README.md beside this file tells how they are written.

// What is wrong with a template; the message begins with file and line.
struct TemplateError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

inline constexpr std::string_view CLONE_SUFFIX = "(Clone)";

struct MakeOptions
{
    std::string_view suffix{};    // Added to the name of the new tree's root.
    std::optional<bool> active{}; // Whether the root is active. If unset, it is as in the template or source.
};

// Builds the whole tree, binds the fields of its classes, and only then activates it: OnCreated
// finds everything in place. Throws TemplateError and leaves nothing behind if it can't.
Object& Instantiate(std::string_view path, Object* parent = nullptr, const MakeOptions& options = {});

// The copy of a living tree with its present state. Registered fields are copied, and those that
// refer into the tree refer to the copy's own parts.
Object& Clone(const Object& source, Object* parent = nullptr, const MakeOptions& options = {});

bool TemplateExists(std::string_view path);

// Templates are kept once they are read. Call this with each change of the scene: what the last ten
// scenes had no use for goes, and is read again when somebody asks for it.
void ForgetOldTemplates();

// Builds every template once, hidden, and tells what is wrong with them.
std::vector<std::string> FindTemplateErrors();

// The path that TEMPLATE has given to a class; throws if there is none.
std::string_view TemplateOf(const std::type_info& type);
std::string_view TemplateOf(std::string_view className);

// Gives a class its template, in the class's source file:
//     TEMPLATE(PopupSimple, "Prefab/Popup/PopupSimple")
#define TEMPLATE(Class, path)                                                                                \
    static const ::platform::TemplateEntry TEMPLATE_OF_##Class{typeid(Class), #Class, path};

struct TemplateEntry
{
    TemplateEntry(const std::type_info& type, std::string_view className, std::string_view path);

    const std::type_info& type;
    std::string_view className;
    std::string_view path;
    const TemplateEntry* next;
};

[[noreturn]] void FailWithout(const std::type_info& type, Object& made);

// Does the same, and gives the behaviour that is wanted of the root.
template <class T>
T& Instantiate(std::string_view path, Object* parent = nullptr, const MakeOptions& options = {})
{
    Object& made = Instantiate(path, parent, options);
    if (T* behaviour = made.Get<T>())
        return *behaviour;
    FailWithout(typeid(T), made);
}

template <class T>
T& Instantiate(Object* parent = nullptr, const MakeOptions& options = {})
{
    return Instantiate<T>(TemplateOf(typeid(T)), parent, options);
}

template <std::derived_from<Behaviour> T>
T& Clone(const T& source, Object* parent = nullptr, const MakeOptions& options = {})
{
    Object& made = Clone(source.GetObject(), parent, options);
    if (T* behaviour = made.Get<T>())
        return *behaviour;
    FailWithout(typeid(T), made);
}
}
