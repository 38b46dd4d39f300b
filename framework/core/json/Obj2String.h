#pragma once

#include "framework/core/json/JsonMapping.h"

#include <string>

namespace game::QelExtensionMethod
{
// A text for logs and messages: the object's own text (of a JSON node, its JSON) and then a line for each
// listed field, "name:value".
template <class T>
std::string Obj2String(const T& object)
{
    std::string text;
    if constexpr (requires { object.ToString(); })
        text = object.ToString();
    else if constexpr (std::is_same_v<T, platform::JsonNode>)
        text = object.ToText();
    else
        text = ShortClassName(typeid(T));
    text += '\n';

    if constexpr (WithFields<const T>)
        EachField(
            object,
            [&](std::string_view name, const auto& field)
            {
                const platform::JsonNode value = ToNode(field);
                const bool isSimple = !value.IsArray() && !value.IsObject();
                text.append(name).append(":").append(isSimple ? value.Text() : value.ToText()).append("\n");
            });
    return text;
}
}
