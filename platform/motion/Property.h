#pragma once

#include "platform/draw/Color.h"
#include "platform/scene/Object.h"

#include <any>
#include <array>
#include <functional>
#include <string>
#include <string_view>

namespace platform
{
// Up to four numbers: a place, a colour, a switch. Parts that a property doesn't have are ignored.
using Values = std::array<float, 4>;

// How a value is read and set, when only its place is known.
class Accessor
{
public:
    virtual Values Read(const void* target) const = 0;
    virtual void Write(void* target, const Values& values) const = 0;
    // Values that are no numbers but known by name, such as a renderer's sprite.
    virtual bool IsNamed() const { return false; }
    virtual void WriteNamed(void*, const std::string&) const {}
    virtual std::any Keep(const void*) const { return {}; }
    virtual void Restore(void*, const std::any&) const {}

protected:
    ~Accessor() = default;
};

// Something on an object that tweens and clips can set, by name: "position", "alpha", the "fill"
// of a gauge. A class's source file registers what it offers:
//
//   const PropertyOf<Gauge, &Gauge::Fill, &Gauge::SetFill> FILL("fill");
//
// Numbers and switches in a class's FIELDS line need no registering.
class Property : public Accessor
{
public:
    explicit Property(std::string_view name);
    Property(const Property&) = delete;
    Property& operator=(const Property&) = delete;

    // What has the property: the object itself or one of its behaviours.
    struct Holder
    {
        Mortal* life = nullptr;
        void* target = nullptr;
    };
    virtual Holder Find(Object& object) const = 0;

protected:
    ~Property() = default;
};

// One property of one object. It is none when the object has no such property, and from the
// moment that its holder is destroyed.
class BoundProperty
{
public:
    BoundProperty() = default;
    // The first registered property of that name that the object has, else the field.
    BoundProperty(Object& object, std::string_view name);

    explicit operator bool() const { return static_cast<bool>(_life); }
    Values Read() const { return _accessor->Read(_target); }
    void Write(const Values& values) const { _accessor->Write(_target, values); }
    bool IsNamed() const { return _accessor->IsNamed(); }
    void WriteNamed(const std::string& name) const { _accessor->WriteNamed(_target, name); }
    std::any Keep() const { return _accessor->Keep(_target); }
    void Restore(const std::any& value) const { _accessor->Restore(_target, value); }

private:
    BoundProperty(Mortal* life, void* target, const Accessor* accessor)
        : _life(life), _target(target), _accessor(accessor)
    {
    }
    static BoundProperty ToField(Object& object, std::string_view name);

    Ref<Mortal> _life;
    void* _target = nullptr;
    const Accessor* _accessor = nullptr;
};

inline Values ToValues(float value)
{
    return {value};
}
inline Values ToValues(Vec2 v)
{
    return {v.x, v.y};
}
inline Values ToValues(const Vec3& v)
{
    return {v.x, v.y, v.z};
}
inline Values ToValues(const Color& c)
{
    return {c.r, c.g, c.b, c.a};
}

template <class T>
T FromValues(const Values& v)
{
    if constexpr (std::is_same_v<T, Vec2>)
        return {v[0], v[1]};
    else if constexpr (std::is_same_v<T, Vec3>)
        return {v[0], v[1], v[2]};
    else if constexpr (std::is_same_v<T, Color>)
        return {v[0], v[1], v[2], v[3]};
    else if constexpr (std::is_same_v<T, bool>)
        return v[0] >= 0.5f;
    else
        return static_cast<T>(v[0]);
}

template <class T>
concept IsNumbers = requires(const T& value) { ToValues(value); };

// A text, or anything that loads by name.
template <class T>
T FromName(const std::string& name)
{
    if constexpr (requires { T::Load(name); })
        return T::Load(name);
    else
        return name;
}

// `Get` and `Set` are members of Class, or functions that take it first.
template <class Class, auto Get, auto Set>
class PropertyOf final : public Property
{
public:
    using Value = std::decay_t<std::invoke_result_t<decltype(Get), const Class&>>;
    static constexpr bool NUMBERS = IsNumbers<Value>;
    using Property::Property;

    Holder Find(Object& object) const override
    {
        if constexpr (std::is_same_v<Class, Object>)
            return {&object, &object};
        else
        {
            for (Behaviour* behaviour : object.Behaviours())
            {
                if (auto* found = dynamic_cast<Class*>(behaviour))
                    return {behaviour, found};
            }
            return {};
        }
    }

    Values Read(const void* target) const override
    {
        if constexpr (NUMBERS)
            return ToValues(GetFrom(target));
        else
            return {};
    }
    void Write(void* target, const Values& values) const override
    {
        if constexpr (NUMBERS)
            SetOn(target, FromValues<Value>(values));
    }

    bool IsNamed() const override { return !NUMBERS; }
    void WriteNamed(void* target, const std::string& name) const override
    {
        if constexpr (!NUMBERS)
            SetOn(target, FromName<Value>(name));
    }
    std::any Keep(const void* target) const override { return GetFrom(target); }
    void Restore(void* target, const std::any& value) const override
    {
        SetOn(target, std::any_cast<Value>(value));
    }

private:
    static Value GetFrom(const void* target) { return std::invoke(Get, *static_cast<const Class*>(target)); }
    static void SetOn(void* target, Value value)
    {
        std::invoke(Set, *static_cast<Class*>(target), std::move(value));
    }
};
}
