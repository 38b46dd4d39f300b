#pragma once

#include "platform/draw/Color.h"
#include "platform/scene/Object.h"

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
    // Values that are names, such as a renderer's sprite.
    virtual bool IsText() const { return false; }
    virtual std::string ReadText(const void*) const { return {}; }
    virtual void WriteText(void*, const std::string&) const {}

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
    bool IsText() const { return _accessor->IsText(); }
    Values Read() const { return _accessor->Read(_target); }
    void Write(const Values& values) const { _accessor->Write(_target, values); }
    std::string ReadText() const { return _accessor->ReadText(_target); }
    void WriteText(const std::string& text) const { _accessor->WriteText(_target, text); }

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

// `Get` and `Set` are members of Class, or functions that take it first.
template <class Class, auto Get, auto Set>
class PropertyOf final : public Property
{
public:
    using Value = std::decay_t<std::invoke_result_t<decltype(Get), const Class&>>;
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
    bool IsText() const override { return std::is_same_v<Value, std::string>; }
    Values Read(const void* target) const override
    {
        if constexpr (std::is_same_v<Value, std::string>)
            return {};
        else
            return ToValues(std::invoke(Get, *static_cast<const Class*>(target)));
    }
    void Write(void* target, const Values& values) const override
    {
        if constexpr (!std::is_same_v<Value, std::string>)
            std::invoke(Set, *static_cast<Class*>(target), FromValues<Value>(values));
    }
    std::string ReadText(const void* target) const override
    {
        if constexpr (std::is_same_v<Value, std::string>)
            return std::invoke(Get, *static_cast<const Class*>(target));
        else
            return {};
    }
    void WriteText(void* target, const std::string& text) const override
    {
        if constexpr (std::is_same_v<Value, std::string>)
            std::invoke(Set, *static_cast<Class*>(target), text);
    }
};
}
