#pragma once

#include "platform/scene/template/Setting.h"
#include "platform/scene/template/Value.h"

#include <string>
#include <string_view>
#include <vector>

namespace platform
{
// A member of a class or of one of its base classes.
struct Field
{
    std::string_view name;
    std::ptrdiff_t offset; // The offset of the base class in the whole.
    const Member* member;

    bool IsMethod() const { return member->call; }
    void* Owner(void* whole) const { return static_cast<char*>(whole) + offset; }
    void* In(void* whole) const { return member->at(Owner(whole)); }
    const void* In(const void* whole) const { return In(const_cast<void*>(whole)); }
};

// What the FIELDS lines tell about a class, those of its base classes included.
class ClassInfo
{
public:
    static const ClassInfo& Of(const std::type_info& type);
    // None if no FIELDS line has that name; throws if several have.
    static const ClassInfo* Named(std::string_view name);

    std::string Name() const;
    const std::vector<Field>& Members() const { return _members; }
    bool HasField(std::string_view name) const;
    // Throws if there is no FIELDS line for just this class, or no way to make one.
    Behaviour& Add(Object& object) const;

    // `whole` is a value of just this class. References not set look for their targets.
    void ReadFields(void* whole, const std::vector<Setting>& settings, const Scope& scope) const;
    void CopyFields(const void* from, void* to, const Twins& twins) const;
    void CopyState(void* copy, const void* source) const;

private:
    explicit ClassInfo(const std::type_info& type);
    void AddBase(const std::type_info& type, std::ptrdiff_t offset);

    const std::type_info& _type;
    const ClassEntry* _entry;
    std::vector<Field> _members;
};
}
