#pragma once

#include "framework/core/behaviours/ClassNames.h"
#include "platform/data/JsonNode.h"
#include "platform/data/NamedEnum.h"

#include <ranges>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>

// Lists the fields of a class once, for all that goes through them by name:
//
//     struct Settings
//     {
//         int speed = 3;
//         std::string name;
//         JSON_FIELDS(speed, name)
//     };
#define JSON_FIELDS(...)                                                                                     \
    static constexpr std::string_view FieldNames()                                                           \
    {                                                                                                        \
        return #__VA_ARGS__;                                                                                 \
    }                                                                                                        \
    auto Fields()                                                                                            \
    {                                                                                                        \
        return std::tie(__VA_ARGS__);                                                                        \
    }                                                                                                        \
    auto Fields() const                                                                                      \
    {                                                                                                        \
        return std::tie(__VA_ARGS__);                                                                        \
    }

namespace game
{
template <class T>
concept WithFields = requires(T& object) {
    object.Fields();
    T::FieldNames();
};
template <class T>
concept TextLike = std::is_convertible_v<const T&, std::string_view>;
// A std::map, a platform::OrderedMap or their like, with texts as keys.
template <class T>
concept MapByText = std::ranges::range<T> && requires(T& map, std::string key) { map[key]; };

// Takes the next name off a list as the macro writes it.
std::string_view TakeName(std::string_view& names);

// Calls `visit` (name, field) in the order of the list.
template <WithFields T, class Visit>
void EachField(T& object, Visit visit)
{
    std::string_view names = T::FieldNames();
    std::apply([&](auto&... fields) { (visit(TakeName(names), fields), ...); }, object.Fields());
}

// A value as JSON: simple values, texts, enums (by number), lists, maps by text, classes with
// fields, and those that have ToNode and FromNode of their own.
template <class T>
platform::JsonNode ToNode(const T& value)
{
    using platform::JsonNode;
    if constexpr (requires { value.ToNode(); })
        return value.ToNode();
    else if constexpr (std::is_enum_v<T>)
        return static_cast<int64_t>(value);
    else if constexpr (TextLike<T>)
        return std::string(std::string_view(value));
    else if constexpr (std::is_convertible_v<T, JsonNode>)
        return value;
    else if constexpr (WithFields<const T>)
    {
        JsonNode node = JsonNode::Object();
        EachField(value, [&](std::string_view name, const auto& field)
                  { node.Set(std::string(name), game::ToNode(field)); });
        return node;
    }
    else if constexpr (MapByText<T>)
    {
        JsonNode node = JsonNode::Object();
        for (const auto& [key, member] : value)
            node.Set(key, game::ToNode(member));
        return node;
    }
    else
    {
        JsonNode node = JsonNode::Array();
        for (const auto& item : value)
            node.Add(game::ToNode(item));
        return node;
    }
}

// Fields that the node lacks keep their values.
template <class T>
void FromNode(const platform::JsonNode& node, T& value)
{
    if constexpr (requires { value.FromNode(node); })
        value.FromNode(node);
    else if constexpr (std::is_same_v<T, platform::JsonNode>)
        value = node;
    else if constexpr (std::is_same_v<T, bool>)
        value = node.Bool();
    else if constexpr (std::is_same_v<T, float>)
        value = node.Float();
    else if constexpr (std::is_floating_point_v<T>)
        value = node.Double();
    else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
        value = static_cast<T>(node.Long());
    else if constexpr (std::is_same_v<T, std::string>)
        value = node.IsNull() ? "" : node.Text();
    else if constexpr (WithFields<T>)
        EachField(value,
                  [&](std::string_view name, auto& field)
                  {
                      if (node.Has(name))
                          game::FromNode(node[name], field);
                  });
    else if constexpr (MapByText<T>)
    {
        value = {};
        for (const auto& [key, member] : node.Members())
            game::FromNode(member, value[key]);
    }
    else
    {
        value = {};
        for (const auto& item : node.Items())
            game::FromNode(item, value.emplace_back());
    }
}

// The name under which stored files know a type; the same in every build.
template <class T>
std::string StoredTypeName()
{
    if constexpr (std::is_same_v<T, bool>)
        return "bool";
    else if constexpr (std::is_floating_point_v<T>)
        return sizeof(T) == 4 ? "float" : "double";
    else if constexpr (std::is_integral_v<T>)
        return (std::is_signed_v<T> ? "int" : "uint") + std::to_string(8 * sizeof(T));
    else if constexpr (TextLike<T>)
        return "text";
    else if constexpr (MapByText<T>)
        return "map of " + StoredTypeName<std::remove_cvref_t<decltype(std::declval<T&>()[std::string()])>>();
    else if constexpr (std::ranges::range<T>)
        return "list of " + StoredTypeName<std::ranges::range_value_t<T>>();
    else
        return ShortClassName(typeid(T));
}
}
