#pragma once

#include "framework/core/json/JsonMapping.h"
#include "framework/core/json/Obj2String.h"
#include "platform/data/JsonNode.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

namespace platform
{
class Behaviour;
class Label;
class Object;
class Picture;
}

namespace game::CrossPromotion::Util
{
// True too for the text "null", which servers send for no value.
bool IsNullOrEmpty(std::string_view text);
// 0 for what is no such number.
int32_t IntValue(std::string_view text);

// 250000 as "25" and the text for ten thousands; 200000000 as "2" and the one for hundred millions.
std::string ParseLargeIntValue(std::string_view text);

// Fills the simple fields of a record; what the object lacks reads as 0, false or empty. False for no object.
template <WithFields T>
bool DecodeTo(const platform::JsonNode& object, T& record)
{
    if (!object.IsObject())
        return false;
    EachField(record,
              [&](std::string_view name, auto& field)
              {
                  using Field = std::remove_cvref_t<decltype(field)>;
                  if constexpr (std::is_arithmetic_v<Field> || std::is_enum_v<Field> ||
                                std::is_same_v<Field, std::string>)
                      game::FromNode(object[name], field);
              });
    return true;
}

using QelExtensionMethod::Obj2String;

void MoveToX(platform::Object& object, float x);
// Sets an icon and the text beside it, so that both together stand around `centerX`. Either may be none.
void FitIconTextPositionX(platform::Picture* icon, platform::Label* label, float centerX, float gap);

// ---- Given by the interface, not used by the game
int64_t LongValue(std::string_view text);
float FloatValue(std::string_view text);
double DoubleValue(std::string_view text);
std::string MD5(std::string_view text);

// The simple fields as an object, without empty texts.
template <WithFields T>
platform::JsonNode EncodeToJSONClass(const T& record)
{
    platform::JsonNode object = platform::JsonNode::Object();
    EachField(record,
              [&](std::string_view name, const auto& field)
              {
                  using Field = std::remove_cvref_t<decltype(field)>;
                  if constexpr (std::is_same_v<Field, std::string>)
                  {
                      if (!IsNullOrEmpty(field))
                          object.Set(std::string(name), field);
                  }
                  else if constexpr (std::is_arithmetic_v<Field> || std::is_enum_v<Field>)
                      object.Set(std::string(name), game::ToNode(field));
              });
    return object;
}

// The first object of that name at or below another, parents before their children.
platform::Object* GetChildWith(const platform::Behaviour& component, std::string_view name);
platform::Object* ShearchChildWith(platform::Object& node, std::string_view name);
}
