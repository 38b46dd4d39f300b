#pragma once

#include "platform/data/OrderedMap.h"

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace game
{
class MsgValue;
using MsgList = std::vector<MsgValue>;
// Keys are texts; those that came as numbers or truth values are kept by their text forms.
using MsgMap = platform::OrderedMap<std::string, MsgValue>;

// Whatever a realtime message carries: nothing, a truth value, a number, a text, a list or a map.
class MsgValue
{
public:
    MsgValue() = default; // Holds nothing.
    MsgValue(std::string text) : _value(std::move(text)) {}
    MsgValue(std::string_view text) : _value(std::string(text)) {}
    MsgValue(const char* text) : _value(std::string(text)) {}
    MsgValue(std::same_as<bool> auto truth) : _value(truth) {}
    MsgValue(std::signed_integral auto number) : _value(static_cast<int64_t>(number)) {}
    MsgValue(std::unsigned_integral auto number)
        requires(!std::same_as<decltype(number), bool>)
        : _value(static_cast<uint64_t>(number))
    {
    }
    MsgValue(std::floating_point auto number) : _value(static_cast<double>(number)) {}
    MsgValue(MsgList list) : _value(std::move(list)) {}
    MsgValue(MsgMap map) : _value(std::move(map)) {}

    bool IsNil() const { return std::holds_alternative<std::monostate>(_value); }
    // None for a value of another kind.
    const std::string* AsText() const { return std::get_if<std::string>(&_value); }
    const MsgList* AsList() const { return std::get_if<MsgList>(&_value); }
    const MsgMap* AsMap() const { return std::get_if<MsgMap>(&_value); }
    std::string* AsText() { return std::get_if<std::string>(&_value); }
    MsgList* AsList() { return std::get_if<MsgList>(&_value); }
    MsgMap* AsMap() { return std::get_if<MsgMap>(&_value); }

    // How a simple value is written: "abc", "17", "0.5", "True". Empty for all else.
    std::string Text() const;

    template <class Visitor>
    decltype(auto) Visit(Visitor&& visitor) const
    {
        return std::visit(std::forward<Visitor>(visitor), _value);
    }

private:
    std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, MsgList, MsgMap> _value;
};

// Payload({{"type", "attack"}, {"value", 3}})
MsgMap Payload(std::initializer_list<MsgMap::Entry> entries);
}
