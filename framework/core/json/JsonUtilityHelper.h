#pragma once

#include "framework/core/json/JsonMapping.h"

#include <string>
#include <string_view>
#include <vector>

// Lists as JSON text: wrapped as {"items": [ ... ]}, because a text holds one object.
// Given by the interface, not used by the game.
namespace game::JsonUtilityHelper
{
template <class T>
struct Wrapper
{
    std::vector<T> items;
    JSON_FIELDS(items)
};

template <class T>
std::string ToJson(const std::vector<T>& items, bool prettyPrint = false)
{
    return ToNode(Wrapper<T>{items}).ToText(prettyPrint);
}

// Throws platform::JsonError for what is no JSON.
template <class T>
std::vector<T> FromJson(std::string_view text)
{
    Wrapper<T> wrapper;
    FromNode(platform::JsonNode::Parse(text, platform::JsonNode::EmptyTexts::KEEP), wrapper);
    return std::move(wrapper.items);
}
}
