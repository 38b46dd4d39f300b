#pragma once

#include "framework/core/json/JsonMapping.h"

#include <map>
#include <string>
#include <string_view>

// Objects with listed fields as flat JSON, text maps or lines with tabs. Only fields of bool, int,
// float and text count.
// Given by the interface, not used by the game.
namespace game::JsonParseObject
{
template <class T>
concept Simple = std::is_same_v<T, bool> || std::is_same_v<T, int32_t> || std::is_same_v<T, float> ||
                 std::is_same_v<T, std::string>;

template <WithFields T>
platform::JsonNode EncodeToJsonClass(const T& object)
{
    platform::JsonNode node = platform::JsonNode::Object();
    EachField(object,
              [&]<class Field>(std::string_view name, const Field& field)
              {
                  if constexpr (Simple<Field>)
                      node.Set(std::string(name), field);
              });
    return node;
}

// Fields that are no texts have the empty text.
template <WithFields T>
std::map<std::string, std::string> EncodeToDictionary(const T& object)
{
    std::map<std::string, std::string> texts;
    EachField(object,
              [&]<class Field>(std::string_view name, const Field& field)
              {
                  std::string& text = texts[std::string(name)];
                  if constexpr (std::is_same_v<Field, std::string>)
                      text = field;
              });
    return texts;
}

// A line of names and a line of values.
template <WithFields T>
std::string ToStringTab(const T& object)
{
    std::string names;
    std::string values;
    EachField(object,
              [&](std::string_view name, const auto& field)
              {
                  names.append(name).append("\t");
                  values.append(ToNode(field).Text()).append("\t");
              });
    return names + "\n" + values + "\n";
}

// The values of the first two lines by the names in the first.
std::map<std::string, std::string> ReadTsv(std::string_view lines);

// Throws std::out_of_range for a field that the names lack.
template <WithFields T>
void ParseFromTsv(std::string_view lines, T& object)
{
    const auto values = ReadTsv(lines);
    EachField(object,
              [&]<class Field>(std::string_view name, Field& field)
              {
                  if constexpr (Simple<Field>)
                      FromNode(platform::JsonNode(values.at(std::string(name))), field);
              });
}
}
