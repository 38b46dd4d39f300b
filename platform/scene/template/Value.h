#pragma once

#include <cstddef>
#include <span>
#include <string_view>
#include <typeinfo>

namespace platform
{
class Behaviour;
class Mortal;
class Object;
class Twins;    // What in a clone stands for what in its source.
struct Scope;   // Where in the new tree a value stands.
struct Setting; // What the template says.

// How the values of one type are read from a template and copied to a clone. The type itself is
// only known to the small classes of Fields.h; the work is done once, in Value.cpp.
class ValueType
{
public:
    virtual void Read(void* value, const Setting& setting, const Scope& scope) const = 0;
    // Called for a field that the template doesn't set.
    virtual void Default(void* value, std::string_view field, const Scope& scope) const {}
    virtual void Copy(const void* from, void* to, const Twins& twins) const = 0;

protected:
    ~ValueType() = default;
};

class TextValue : public ValueType
{
public:
    void Read(void* value, const Setting& setting, const Scope& scope) const final;

protected:
    virtual bool Parse(std::string_view text, void* value) const = 0;
    ~TextValue() = default;
};

// A reference to an object, or to a behaviour on it.
class RefValue : public ValueType
{
public:
    explicit constexpr RefValue(bool isOptional) : _isOptional(isOptional) {}
    void Read(void* value, const Setting& setting, const Scope& scope) const final;
    void Default(void* value, std::string_view field, const Scope& scope) const final;
    void Copy(const void* from, void* to, const Twins& twins) const final;
    // The nearest target below the scope's owner to which the path leads.
    bool Find(void* value, std::string_view path, const Scope& scope) const;

protected:
    virtual Mortal* Target(const void* value) const = 0;
    virtual bool Point(void* value, Mortal* target) const = 0; // False if the target isn't of the type.
    virtual const std::type_info& TargetType() const = 0;
    ~RefValue() = default;

private:
    bool PointInto(void* value, Object& object) const;

    bool _isOptional;
};

class ListValue : public ValueType
{
public:
    explicit constexpr ListValue(const ValueType& element) : _element(element) {}
    void Read(void* value, const Setting& setting, const Scope& scope) const final;
    void Default(void* value, std::string_view field, const Scope& scope) const final;
    void Copy(const void* from, void* to, const Twins& twins) const final;

protected:
    virtual size_t Size(const void* value) const = 0;
    virtual bool Resize(void* value, size_t size) const = 0; // False if it can't have that size.
    virtual void* At(void* value, size_t place) const = 0;
    ~ListValue() = default;

private:
    const ValueType& _element;
};

// A struct with a FIELDS line of its own.
class StructValue final : public ValueType
{
public:
    explicit constexpr StructValue(const std::type_info& type) : _type(type) {}
    void Read(void* value, const Setting& setting, const Scope& scope) const override;
    void Default(void* value, std::string_view field, const Scope& scope) const override;
    void Copy(const void* from, void* to, const Twins& twins) const override;

private:
    const std::type_info& _type;
};

// A field, or a method that takes a number or nothing.
struct Member
{
    void* (*at)(void* owner) = nullptr;
    const ValueType* type = nullptr;
    void (*call)(void* owner, double number) = nullptr;
};

struct ClassDescription
{
    const std::type_info& type;
    std::string_view name;
    std::string_view memberNames; // Separated by commas.
    std::span<const Member> members;
    Behaviour& (*add)(Object& object);                 // Null for structs and abstract classes.
    void (*copyState)(void* copy, const void* source); // Null if the class has no CopyState.
};

// Exists once for each FIELDS line, from program start.
struct ClassEntry : ClassDescription
{
    explicit ClassEntry(const ClassDescription& description);

    const ClassEntry* next;
};
}
