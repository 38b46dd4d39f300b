#pragma once

#include "framework/core/json/JsonMapping.h"

#include <tuple>
#include <vector>

namespace game
{
// Data that is filled from JSON, but only in the fields marked as bindable:
//
//     struct Room : BindableData<Room>
//     {
//         int user_count = 0;
//         int shown = 0;
//         JSON_FIELDS(user_count, shown)
//         BINDABLE(user_count)
//     };
// Given by the interface, not used by the game.
template <class T>
class BindableData
{
public:
    // A marked field that the node lacks gets its first value back.
    void Bind(const platform::JsonNode& node)
    {
        T source;
        FromNode(node, source);
        static_cast<T&>(*this).BindableFields() = source.BindableFields();
    }
    platform::JsonNode Export() const { return ToNode(static_cast<const T&>(*this)); }
};

#define BINDABLE(...)                                                                                        \
    auto BindableFields()                                                                                    \
    {                                                                                                        \
        return std::tie(__VA_ARGS__);                                                                        \
    }

// Given by the interface, not used by the game.
namespace BindableDataExtension
{
template <class T>
platform::JsonNode Export(const std::vector<T>& list)
{
    return ToNode(list);
}
}
}
