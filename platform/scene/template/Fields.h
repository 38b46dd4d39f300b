#pragma once

#include "platform/scene/Object.h"
#include "platform/scene/template/FromText.h"
#include "platform/scene/template/Value.h"

#include <array>
#include <concepts>
#include <type_traits>
#include <vector>

// Makes a class known to templates, clones and clips, with the fields that they set and the
// methods that they call. One line in the class's source file, inside its namespace:
//
//     FIELDS(PopupSimple, TXT_Title, BTN_exit, _wincnt, OnOpenEnd)
//
// Private members may be named. Those of a base class come from the base's own line. A class
// without any still needs its line, FIELDS(PopupEmpty), and so does a struct that is a field's
// type. README.md tells what the type of a field may be.
//
// State that no field holds is handed to a clone by a public `void CopyState(const T& source)`,
// called after the fields have been copied, while the clone is still inactive.
#define FIELDS(Class, ...) FIELDS_ENTRY(FIELDS_JOIN(Fields, __COUNTER__), Class, __VA_ARGS__)
#define FIELDS_ENTRY(Holder, Class, ...)                                                                     \
    namespace                                                                                                \
    {                                                                                                        \
    template <class T, auto... MEMBERS>                                                                      \
    struct Holder                                                                                            \
    {                                                                                                        \
        inline static const ::platform::ClassEntry ENTRY{                                                    \
            ::platform::DescribeClass<T, MEMBERS...>(#Class, "" #__VA_ARGS__)};                              \
    };                                                                                                       \
    template struct Holder<Class __VA_OPT__(FIELDS_SCAN(FIELDS_POINTERS(Class, __VA_ARGS__)))>;              \
    }

#define FIELDS_JOIN(a, b) FIELDS_JOIN_(a, b)
#define FIELDS_JOIN_(a, b) a##b

// `, &Class::a, &Class::b, ...` for up to 255 members. An explicit instantiation, unlike other
// code, may name private members.
#define FIELDS_POINTERS(Class, member, ...)                                                                  \
    , &Class::member __VA_OPT__(FIELDS_AGAIN FIELDS_PARENTHESES(Class, __VA_ARGS__))
#define FIELDS_AGAIN() FIELDS_POINTERS
#define FIELDS_PARENTHESES ()
#define FIELDS_SCAN(...) FIELDS_SCAN3(FIELDS_SCAN3(FIELDS_SCAN3(FIELDS_SCAN3(__VA_ARGS__))))
#define FIELDS_SCAN3(...) FIELDS_SCAN2(FIELDS_SCAN2(FIELDS_SCAN2(FIELDS_SCAN2(__VA_ARGS__))))
#define FIELDS_SCAN2(...) FIELDS_SCAN1(FIELDS_SCAN1(FIELDS_SCAN1(FIELDS_SCAN1(__VA_ARGS__))))
#define FIELDS_SCAN1(...) FIELDS_SCAN0(FIELDS_SCAN0(FIELDS_SCAN0(FIELDS_SCAN0(__VA_ARGS__))))
#define FIELDS_SCAN0(...) __VA_ARGS__

namespace platform
{
template <class T>
concept HasText = requires(std::string_view text, T& value) {
    { FromText(text, value) } -> std::same_as<bool>;
};

template <class T>
class TextType final : public TextValue
{
    bool Parse(std::string_view text, void* value) const override
    {
        return FromText(text, *static_cast<T*>(value));
    }
    void Copy(const void* from, void* to, const Twins& twins) const override
    {
        *static_cast<T*>(to) = *static_cast<const T*>(from);
    }
};

template <class R, class T>
class RefType final : public RefValue
{
public:
    constexpr RefType() : RefValue(std::is_same_v<R, OptionalRef<T>>) {}

private:
    Mortal* Target(const void* value) const override { return static_cast<const R*>(value)->Get(); }
    bool Point(void* value, Mortal* target) const override
    {
        T* found = dynamic_cast<T*>(target);
        *static_cast<R*>(value) = found;
        return found != nullptr;
    }
    const std::type_info& TargetType() const override { return typeid(T); }
};

// L is a std::vector, a std::array or a plain array.
template <class L>
class ListType final : public ListValue
{
public:
    explicit constexpr ListType(const ValueType& element) : ListValue(element) {}

private:
    size_t Size(const void* value) const override { return std::size(*static_cast<const L*>(value)); }
    bool Resize(void* value, size_t size) const override
    {
        if constexpr (requires(L& list) { list.resize(size); })
            static_cast<L*>(value)->resize(size);
        return Size(value) == size;
    }
    void* At(void* value, size_t place) const override { return &(*static_cast<L*>(value))[place]; }
};

template <class T>
struct TypeOf
{
    static_assert(HasText<T> || std::is_class_v<T>, "declare bool FromText(std::string_view, T&) beside T");
    using Type = std::conditional_t<HasText<T>, TextType<T>, StructValue>;
    static constexpr Type Make()
    {
        if constexpr (HasText<T>)
            return Type();
        else
            return Type(typeid(T));
    }
    static constexpr Type VALUE = Make();
};
template <class T>
struct TypeOf<Ref<T>>
{
    static constexpr RefType<Ref<T>, T> VALUE{};
};
template <class T>
struct TypeOf<OptionalRef<T>>
{
    static constexpr RefType<OptionalRef<T>, T> VALUE{};
};
template <class T>
struct TypeOf<std::vector<T>>
{
    static constexpr ListType<std::vector<T>> VALUE{TypeOf<T>::VALUE};
};
template <class T, size_t N>
struct TypeOf<std::array<T, N>>
{
    static constexpr ListType<std::array<T, N>> VALUE{TypeOf<T>::VALUE};
};
template <class T, size_t N>
struct TypeOf<T[N]>
{
    static constexpr ListType<T[N]> VALUE{TypeOf<T>::VALUE};
};

// Becomes whatever number a method takes.
struct AnyNumber
{
    double number;

    template <class T>
        requires std::is_arithmetic_v<T> || std::is_enum_v<T>
    operator T() const
    {
        return static_cast<T>(number);
    }
};

template <class T, auto MEMBER>
constexpr Member DescribeMember()
{
    if constexpr (std::is_member_function_pointer_v<decltype(MEMBER)>)
    {
        return {.call = [](void* owner, double number)
                {
                    if constexpr (std::is_invocable_v<decltype(MEMBER), T&>)
                        (static_cast<T*>(owner)->*MEMBER)();
                    else
                        (static_cast<T*>(owner)->*MEMBER)(AnyNumber{number});
                }};
    }
    else
    {
        using Value = std::remove_reference_t<decltype(std::declval<T&>().*MEMBER)>;
        return {.at = [](void* owner) -> void* { return &(static_cast<T*>(owner)->*MEMBER); },
                .type = &TypeOf<Value>::VALUE};
    }
}

template <class T, auto... MEMBERS>
ClassDescription DescribeClass(std::string_view name, std::string_view memberNames)
{
    static constexpr std::array<Member, sizeof...(MEMBERS)> TABLE{DescribeMember<T, MEMBERS>()...};
    ClassDescription description{typeid(T), name, memberNames, TABLE, nullptr, nullptr};
    if constexpr (std::derived_from<T, Behaviour> && std::default_initializable<T>)
        description.add = [](Object& object) -> Behaviour& { return object.Add<T>(); };
    if constexpr (requires(T& copy, const T& source) { copy.CopyState(source); })
    {
        description.copyState = [](void* copy, const void* source)
        { static_cast<T*>(copy)->CopyState(*static_cast<const T*>(source)); };
    }
    return description;
}
}
