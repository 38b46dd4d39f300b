#pragma once

#include "platform/data/JsonNode.h"
#include "server/api/calls/Callback.h"

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the builders take. Each kind is made only from values of that kind, so that a number in place of a
// flag, or a text in place of an object, doesn't compile.
namespace game::request
{
// A value as it travels. One without a text is left out of the request.
struct Value
{
    std::optional<std::string> text;
};

struct Number : Value
{
    template <std::integral T>
        requires(!std::same_as<T, bool>)
    Number(T number) : Value{std::to_string(number)}
    {
    }
};

struct Flag : Value
{
    Flag(std::same_as<bool> auto flag) : Value{flag ? "True" : "False"}, isSet(flag) {}

    bool isSet;
};

// {} is an absent text, which is not the same as an empty one.
struct Text : Value
{
    Text() = default;
    Text(std::optional<std::string> textOrNone) : Value{std::move(textOrNone)} {}
    template <std::convertible_to<std::string_view> T>
        requires(!std::is_null_pointer_v<T>)
    Text(const T& letters) : Value{std::string(letters)}
    {
    }
};

// {} and a node without a value travel as the empty text.
struct Json : Value
{
    Json() : Value{""} {}
    Json(const std::same_as<platform::JsonNode> auto& node) : Value{node.IsNone() ? "" : node.ToText()} {}
};

// Travels with commas between its texts.
struct List : Value
{
    List(const std::vector<std::string>& texts);
    List(std::initializer_list<std::string> texts) : List(std::vector(texts)) {}
};
}
