/*
 * Gathers the class entries that register themselves during static initialisation and turns them
 * into one table of fields and methods per type, inherited ones included. The ClassEntry
 * constructor chains each entry into a list. The lookups by type and by name are built from that
 * list at their first use, so an entry constructed later is missing from them. Reading, copying
 * and calling then reach a member through an offset counted from the start of the whole object.
 */
#include "platform/scene/template/ClassInfo.h"

#include "platform/data/Text.h"
#include "platform/scene/Guard.h"
#include "platform/scene/template/Classes.h"

#include <cxxabi.h>

#include <memory>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

namespace platform
{
namespace
{
// Set before any constructor runs, so entries in different source files can link themselves in
// whatever order they are initialised.
constinit const ClassEntry* firstClass = nullptr;

const ClassEntry* EntryOf(const std::type_info& type)
{
    static const auto entries = []
    {
        std::unordered_map<std::type_index, const ClassEntry*> found;
        for (const ClassEntry* entry = firstClass; entry; entry = entry->next)
            found.emplace(entry->type, entry);
        return found;
    }();
    const auto entry = entries.find(type);
    return entry == entries.end() ? nullptr : entry->second;
}
}

ClassEntry::ClassEntry(const ClassDescription& description) : ClassDescription(description), next(firstClass)
{
    firstClass = this;
}

const ClassInfo& ClassInfo::Of(const std::type_info& type)
{
    static std::unordered_map<std::type_index, std::unique_ptr<ClassInfo>> infos;
    // Held by pointer, a ClassInfo keeps its address when the map grows, so callers may store the
    // reference. If the constructor throws, the slot stays empty and the next call tries again.
    std::unique_ptr<ClassInfo>& info = infos[type];
    if (!info)
        info.reset(new ClassInfo(type));
    return *info;
}

const ClassInfo* ClassInfo::Named(std::string_view name)
{
    static const auto byName = []
    {
        // Keeps duplicates, so a shared name is an error only once somebody asks for it.
        std::unordered_multimap<std::string_view, const ClassEntry*> found;
        for (const ClassEntry* entry = firstClass; entry; entry = entry->next)
            found.emplace(entry->name, entry);
        return found;
    }();
    const auto [begin, end] = byName.equal_range(name);
    if (begin == end)
        return nullptr;
    if (std::next(begin) != end)
        throw std::runtime_error("several classes are called " + std::string(name));
    return &Of(begin->second->type);
}

ClassInfo::ClassInfo(const std::type_info& type) : _type(type), _entry(EntryOf(type))
{
    AddBase(type, 0);
}

// The compiler's own records tell the base classes, so that no FIELDS line has to.
void ClassInfo::AddBase(const std::type_info& type, std::ptrdiff_t offset)
{
    // This kind of record stands for one public, non-virtual base at offset zero, so the offset
    // passes on unchanged.
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type))
        AddBase(*single->__base_type, offset);
    else if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type))
    {
        for (const auto& base : std::span(several->__base_info, several->__base_count))
        {
            // A virtual base has no fixed offset in this record, so its members are left out.
            // Other offsets add up: a base at 16 whose own base lies 8 further in gives 24.
            if (!base.__is_virtual_p())
                AddBase(*base.__base_type, offset + base.__offset());
        }
    }

    // The bases have added their members by now, so inherited ones come first. A class without an
    // entry adds none but keeps those of its bases.
    const ClassEntry* entry = EntryOf(type);
    if (!entry)
        return;
    std::string_view names = entry->memberNames;
    for (const Member& member : entry->members)
    {
        // Names and members run in step. From "a, b" the first round takes "a" and leaves " b";
        // the second finds no comma, takes the rest, trims it and leaves nothing.
        const size_t comma = std::min(names.find(','), names.size());
        _members.push_back({Trim(names.substr(0, comma)), offset, &member});
        names.remove_prefix(std::min(comma + 1, names.size()));
    }
}

std::string ClassInfo::Name() const
{
    return _entry ? std::string(_entry->name) : ClassName(_type);
}

bool ClassInfo::HasField(std::string_view name) const
{
    return std::ranges::any_of(_members,
                               [&](const Field& field) { return !field.IsMethod() && field.name == name; });
}

Behaviour& ClassInfo::Add(Object& object) const
{
    if (!_entry)
        throw std::runtime_error("class " + Name() + " has no FIELDS line");
    if (!_entry->add)
        throw std::runtime_error("class " + Name() + " is no behaviour that can be made without arguments");
    return _entry->add(object);
}

void ClassInfo::ReadFields(void* whole, const std::vector<Setting>& settings, const Scope& scope) const
{
    for (const Field& field : _members)
    {
        if (field.IsMethod())
            continue;
        // The first setting of that name counts. Settings that match no field are passed over here
        // without an error.
        const auto setting = std::ranges::find(settings, field.name, &Setting::name);
        if (setting != settings.end())
            field.member->type->Read(field.In(whole), *setting, scope);
        else
            field.member->type->Default(field.In(whole), field.name, scope);
    }
}

void ClassInfo::CopyFields(const void* from, void* to, const Twins& twins) const
{
    for (const Field& field : _members)
    {
        if (!field.IsMethod())
            field.member->type->Copy(field.In(from), field.In(to), twins);
    }
}

void ClassInfo::CopyState(void* copy, const void* source) const
{
    // Only the entry of the class itself is asked, but its function also exists when the class
    // merely inherits a CopyState that accepts it.
    if (_entry && _entry->copyState)
        _entry->copyState(copy, source);
}

bool IsMethodOfAnyClass(std::string_view method)
{
    const auto isIt = [method](const Field& field) { return field.IsMethod() && field.name == method; };
    for (const ClassEntry* entry = firstClass; entry; entry = entry->next)
    {
        if (std::ranges::any_of(ClassInfo::Of(entry->type).Members(), isIt))
            return true;
    }
    return false;
}

bool CallMethod(Object& object, std::string_view method, double number)
{
    for (Behaviour* behaviour : object.Behaviours())
    {
        for (const Field& field : ClassInfo::Of(typeid(*behaviour)).Members())
        {
            if (!field.IsMethod() || field.name != method)
                continue;
            // Offsets count from the complete object, where the Behaviour part need not begin,
            // hence the cast to void. Returning straight after the call means that neither list is
            // touched again, even if the method changes the object's behaviours.
            field.member->call(field.Owner(dynamic_cast<void*>(behaviour)), number);
            return true;
        }
    }
    return false;
}
}
