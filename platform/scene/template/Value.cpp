/*
 * Fills fields through untyped pointers, each kind of value in its own way. `Read` takes a setting
 * from the template, `Default` manages with the field's name and the scope, and `Copy` carries a
 * value over to a cloned tree. Lists hand each item to the value of their element, and structs
 * hand their fields to `ClassInfo`, so both can be nested. References search the objects from the
 * owner or the root and accept the first target whose type fits.
 */
#include "platform/scene/template/Value.h"

#include "platform/data/Text.h"
#include "platform/scene/template/ClassInfo.h"
#include "platform/scene/template/Setting.h"

namespace platform
{
void TextValue::Read(void* value, const Setting& setting, const Scope& scope) const
{
    setting.place.Guard(
        [&]
        {
            // A plain value has no parts, so elements or attributes inside it are refused even if
            // the text alone could be parsed.
            if (!setting.parts.empty() || !Parse(setting.text, value))
                setting.place.Fail(setting.name + " can't be \"" + setting.text + '"');
        });
}

// ---- References

void RefValue::Read(void* value, const Setting& setting, const Scope& scope) const
{
    // Empty text sets the reference to none on purpose, also where `Default` would insist on a
    // target.
    if (setting.text.empty())
        Point(value, nullptr);
    else if (!Find(value, setting.text, scope))
        setting.place.Fail(setting.name + ": no " + ClassInfo::Of(TargetType()).Name() + " at \"" +
                           setting.text + "\" in " + scope.owner.Name());
}

void RefValue::Default(void* value, std::string_view field, const Scope& scope) const
{
    if (!Find(value, field, scope) && !_isOptional)
        scope.place.Fail("no " + ClassInfo::Of(TargetType()).Name() + " called " + std::string(field) +
                         " in " + scope.owner.Name());
}

void RefValue::Copy(const void* from, void* to, const Twins& twins) const
{
    Point(to, twins.Of(Target(from)));
}

bool RefValue::Find(void* value, std::string_view path, const Scope& scope) const
{
    const bool fromRoot = path.starts_with('/');
    if (fromRoot)
        path.remove_prefix(1);
    Object& start = fromRoot ? scope.root : scope.owner;
    // "/" is empty by now and means the root; "." means the owner, or the root if written "/.".
    if (path.empty() || path == ".")
        return PointInto(value, start);

    std::vector<Object*> around{&start};
    // Breadth first, so nearer objects are asked before deeper ones. The vector grows during the
    // loop, hence the index instead of iterators. An object found without a fitting target doesn't
    // end the search.
    for (size_t next = 0; next < around.size(); ++next)
    {
        Object& object = *around[next];
        Object* found = object.Find(path);
        if (found && PointInto(value, *found))
            return true;
        around.insert(around.end(), object.Children().begin(), object.Children().end());
    }
    return false;
}

bool RefValue::PointInto(void* value, Object& object) const
{
    // The object itself is offered first, then its behaviours in order; `Point` refuses what isn't
    // of the target type.
    return Point(value, &object) ||
           std::ranges::any_of(object.Behaviours(), [&](Behaviour* each) { return Point(value, each); });
}

// ---- Lists

void ListValue::Read(void* value, const Setting& setting, const Scope& scope) const
{
    std::vector<Setting> items = setting.parts;
    for (std::string_view rest = setting.text; !rest.empty();)
    {
        // "a, b" gives the items a and b. A comma at the end adds nothing, while "a,,b" has an
        // empty item in the middle. Items from the text follow those written as elements.
        const size_t comma = std::min(rest.find(','), rest.size());
        items.push_back({"Item", std::string(Trim(rest.substr(0, comma))), {}, setting.place});
        rest.remove_prefix(std::min(comma + 1, rest.size()));
    }
    // `Resize` refuses when the list can't take that number of items.
    if (!Resize(value, items.size()))
        setting.place.Fail(setting.name + " takes " + std::to_string(Size(value)) + " items, not " +
                           std::to_string(items.size()));

    for (size_t place = 0; place < items.size(); ++place)
    {
        if (items[place].name != "Item")
            items[place].place.Fail(setting.name + " is a list of Item elements");
        // Messages about an item then name the field instead of "Item".
        items[place].name = setting.name;
        _element.Read(At(value, place), items[place], scope);
    }
}

// Lists of references take the objects called like the field with a number behind: Row1, Row2, ...
void ListValue::Default(void* value, std::string_view field, const Scope& scope) const
{
    const auto* references = dynamic_cast<const RefValue*>(&_element);
    if (!references)
        return;
    const std::string name(field);
    // A list that can't be emptied has a fixed size, so each place looks for its own object: with
    // three places, Row1 to Row3.
    if (!Resize(value, 0))
    {
        for (size_t place = 0; place < Size(value); ++place)
            references->Default(At(value, place), name + std::to_string(place + 1), scope);
        return;
    }
    size_t count = 0;
    // Grows by one place before each search, as `Find` needs somewhere to write. With Row1 and
    // Row2 present, the third place stays unfilled and the last `Resize` takes it away. A gap in
    // the numbers ends the list.
    while (Resize(value, count + 1) &&
           references->Find(At(value, count), name + std::to_string(count + 1), scope))
        ++count;
    Resize(value, count);
}

void ListValue::Copy(const void* from, void* to, const Twins& twins) const
{
    Resize(to, Size(from));
    // The cast only serves `At`, which takes a plain pointer; `Copy` receives the source as const
    // again.
    for (size_t place = 0; place < Size(from); ++place)
        _element.Copy(At(const_cast<void*>(from), place), At(to, place), twins);
}

// ---- Structs

void StructValue::Read(void* value, const Setting& setting, const Scope& scope) const
{
    const ClassInfo& type = ClassInfo::Of(_type);
    for (const Setting& part : setting.parts)
    {
        // Checked here so that the message has the line of the unknown part itself.
        if (!type.HasField(part.name))
            part.place.Fail(type.Name() + " has no field " + part.name);
    }
    if (!setting.text.empty())
        setting.place.Fail(setting.name + " is a struct: write its fields as attributes of an element");
    type.ReadFields(value, setting.parts, scope);
}

void StructValue::Default(void* value, std::string_view field, const Scope& scope) const
{
    // The name of the struct isn't used: its fields are read without settings and look in the same
    // scope, as if they stood in the owner directly.
    ClassInfo::Of(_type).ReadFields(value, {}, scope);
}

void StructValue::Copy(const void* from, void* to, const Twins& twins) const
{
    ClassInfo::Of(_type).CopyFields(from, to, twins);
}
}
