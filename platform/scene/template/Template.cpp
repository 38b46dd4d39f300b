/*
 * Turns shared template trees into living objects and checks the templates among the resources.
 * `Build` creates objects, behaviours and attributes from the root down and collects the
 * behaviours; `BuildAndBind` reads their fields afterwards, so that a reference can reach an
 * object made later than its owner. A class finds its template through a linked list starting at
 * `firstEntry`, which a `TemplateEntry` joins in its constructor. The checks collect messages and
 * go on, so one faulty template doesn't hide the next.
 */
#include "platform/scene/template/Template.h"

#include "platform/data/Paths.h"
#include "platform/scene/Guard.h"
#include "platform/scene/template/ClassInfo.h"
#include "platform/scene/template/Classes.h"
#include "platform/scene/template/ObjectAttribute.h"
#include "platform/scene/template/TemplateTree.h"

#include <filesystem>

namespace platform
{
namespace
{
// Must be null before dynamic initialization starts, because entries in other source files add
// themselves during it in no fixed order.
constinit const TemplateEntry* firstEntry = nullptr;

template <class Matches>
std::string_view FindEntry(Matches matches, const std::string& className)
{
    // The newest entry comes first, so of two entries for the same class the one constructed last
    // is taken.
    for (const TemplateEntry* entry = firstEntry; entry; entry = entry->next)
    {
        if (matches(*entry))
            return entry->path;
    }
    throw TemplateError("class " + className + " has no TEMPLATE line");
}

// Refers into the template tree, which therefore has to outlive the binding.
struct NewBehaviour
{
    Behaviour& behaviour;
    const TemplatePart& part;
};

void Build(const TemplateNode& node, Object& object, std::vector<NewBehaviour>& behaviours)
{
    for (const TemplatePart& part : node.parts)
    {
        Behaviour& behaviour = part.place.Guard([&]() -> Behaviour& { return part.type->Add(object); });
        behaviour.SetEnabled(part.isEnabled);
        behaviours.push_back({behaviour, part});
    }
    // The position comes last: other attributes may decide what it means.
    for (const bool isPosition : {false, true})
    {
        for (const Setting& attribute : node.attributes)
        {
            if ((attribute.name == "at") == isPosition)
                attribute.place.Guard([&] { ObjectAttribute::Set(object, attribute.name, attribute.text); });
        }
    }
    for (const TemplateNode& child : node.children)
        Build(child, Object::Create(child.name, &object, child.isActive), behaviours);
}

void BuildAndBind(const TemplateNode& node, Object& root)
{
    std::vector<NewBehaviour> behaviours;
    Build(node, root, behaviours);
    // `dynamic_cast<void*>` gives the start of the complete object, which can differ from the
    // address of its `Behaviour` base.
    for (const auto& [behaviour, part] : behaviours)
        part.type->ReadFields(dynamic_cast<void*>(&behaviour), part.fields,
                              {behaviour.GetObject(), root, part.place});
}

// The template must exist and carry its class at the root.
void CheckClass(const TemplateEntry& entry)
{
    const std::shared_ptr<const TemplateNode> node = TemplateNode::Share(entry.path);
    // Compares addresses, so it relies on `ClassInfo::Of` giving the same object for a class each
    // time.
    if (std::ranges::find(node->parts, &ClassInfo::Of(entry.type), &TemplatePart::type) == node->parts.end())
        node->place.Fail("the root has no " + std::string(entry.className));
}

template <class Call>
void NoteError(std::vector<std::string>& errors, Call call)
{
    try
    {
        call();
    }
    catch (const std::exception& error)
    {
        errors.push_back(error.what());
    }
}

// Objects of one level are equally near.
std::ptrdiff_t CountNearest(const TemplateNode& node, std::string_view name)
{
    // Goes down level by level and stops at the first that has the name. With one match among the
    // children and three among the grandchildren it gives 1; with two among the children it gives
    // 2. The node itself isn't counted.
    std::vector<const TemplateNode*> level{&node};
    std::ptrdiff_t count = 0;
    while (count == 0 && !level.empty())
    {
        std::vector<const TemplateNode*> below;
        for (const TemplateNode* each : level)
        {
            for (const TemplateNode& child : each->children)
                below.push_back(&child);
        }
        level = std::move(below);
        count = std::ranges::count(level, name, &TemplateNode::name);
    }
    return count;
}

// A reference that looks for its target itself would take the first of several that are equally near, though
// it may be a part of a nested template.
void CheckReferences(const TemplateNode& node, std::vector<std::string>& errors)
{
    const std::string several = "several equally near objects are called ";
    for (const TemplatePart& part : node.parts)
    {
        for (const Field& field : part.type->Members())
        {
            // A reference with a setting is left out, since it has a path of its own and isn't
            // sought by the field's name.
            const bool seeks =
                !field.IsMethod() && dynamic_cast<const RefValue*>(field.member->type) &&
                std::ranges::find(part.fields, field.name, &Setting::name) == part.fields.end();
            if (seeks && CountNearest(node, field.name) > 1)
                NoteError(errors, [&] { part.place.Fail(several + std::string(field.name)); });
        }
    }
    for (const TemplateNode& child : node.children)
        CheckReferences(child, errors);
}

void CheckTemplate(const std::string& path, std::vector<std::string>& errors)
{
    // If this throws, nothing is left to check; the `NoteError` around the call in
    // `FindTemplateErrors` takes the message.
    Object& root = Instantiate(path, nullptr, {.active = false});
    CheckReferences(*TemplateNode::Share(path), errors);
    // A check may throw any standard exception; `Guard` gives it the file and line of the
    // template's root.
    for (const TemplateCheck* check : root.GetAllInChildren<TemplateCheck>(true))
        NoteError(errors, [&] { TemplateNode::Share(path)->place.Guard([check] { check->CheckFields(); }); });
    root.Destroy();
}
}

Object& Instantiate(std::string_view path, Object* parent, const MakeOptions& options)
{
    // The temporary pointer keeps the tree alive until the call returns, even if it is no longer
    // kept elsewhere.
    return TemplateNode::Share(path)->Instantiate(parent, options);
}

Object& TemplateNode::Instantiate(Object* parent, const MakeOptions& options) const
{
    Object& root = Object::Create(name + std::string(options.suffix), parent, false);
    try
    {
        BuildAndBind(*this, root);
    }
    catch (...)
    {
        root.Destroy();
        throw;
    }
    // The children got their own state in `Build`; only the root's is held back until all fields
    // are bound.
    root.SetActive(options.active.value_or(isActive));
    return root;
}

void FailWithout(const std::type_info& type, Object& made)
{
    made.Destroy();
    throw TemplateError(made.Name() + " has no " + ClassName(type));
}

std::vector<std::string> FindTemplateErrors()
{
    std::vector<std::string> errors;
    const std::filesystem::path folder = Paths::Resources();
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    {
        if (file.path().extension() != ".xml")
            continue;
        // Turns Prefab/Popup/PopupSimple.xml below the folder into Prefab/Popup/PopupSimple, the
        // form that `Share` takes.
        const std::string path = file.path().lexically_relative(folder).replace_extension();
        NoteError(errors, [&] { CheckTemplate(path, errors); });
    }
    for (const TemplateEntry* entry = firstEntry; entry; entry = entry->next)
        NoteError(errors, [&] { CheckClass(*entry); });
    std::ranges::sort(errors);
    // A fault in a nested template is reported once for each template around it, with the same
    // text. `unique` drops only neighbours, hence the sorting before.
    errors.erase(std::ranges::unique(errors).begin(), errors.end());
    return errors;
}

TemplateEntry::TemplateEntry(const std::type_info& typeOfClass, std::string_view name, std::string_view where)
    : type(typeOfClass), className(name), path(where), next(firstEntry)
{
    // `next` has already taken the old head; the entry must stay at its address from now on.
    firstEntry = this;
}

std::string_view TemplateOf(const std::type_info& type)
{
    return FindEntry([&](const TemplateEntry& entry) { return entry.type == type; }, ClassName(type));
}

std::string_view TemplateOf(std::string_view className)
{
    return FindEntry([&](const TemplateEntry& entry) { return entry.className == className; },
                     std::string(className));
}
}
