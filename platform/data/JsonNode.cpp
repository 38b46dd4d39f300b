/*
 * Gives JSON nodes their reads and changes in memory. A read of the wrong kind, of a missing
 * member or of a text that doesn't parse yields a shared empty object or a zero, which is what
 * lets reads chain. Changes go the other way: Set and Add first turn the node into the container
 * they need, discarding the value it held.
 */
#include "platform/data/JsonNode.h"

namespace platform
{
namespace
{
const JsonNode ABSENT;
const std::string EMPTY_TEXT;
const JsonNode::ItemList NO_ITEMS;
const JsonNode::MemberMap NO_MEMBERS;
}

JsonNode JsonNode::Array(ItemList items)
{
    // The constructor stores a text, so the list has to replace it before the node leaves: Set and
    // Add trust the kind when they call std::get.
    JsonNode node(Kind::ARRAY, {});
    node._value = std::move(items);
    return node;
}

JsonNode JsonNode::Object(MemberMap members)
{
    JsonNode node(Kind::OBJECT, {});
    node._value = std::move(members);
    return node;
}

const std::string& JsonNode::Text() const
{
    const auto* text = std::get_if<std::string>(&_value);
    return text ? *text : EMPTY_TEXT;
}

int JsonNode::Int() const
{
    return ParseNumber<int>(Text()).value_or(0);
}

int64_t JsonNode::Long() const
{
    return ParseNumber<int64_t>(Text()).value_or(0);
}

uint8_t JsonNode::Byte() const
{
    return ParseNumber<uint8_t>(Text()).value_or(0);
}

float JsonNode::Float() const
{
    return ParseNumber<float>(Text()).value_or(0);
}

double JsonNode::Double() const
{
    return ParseNumber<double>(Text()).value_or(0);
}

bool JsonNode::Bool() const
{
    // So "0" and "no" read as true, as does a lone space.
    return ParseBool(Text()).value_or(!Text().empty());
}

const JsonNode::ItemList& JsonNode::Items() const
{
    const auto* items = std::get_if<ItemList>(&_value);
    return items ? *items : NO_ITEMS;
}

const JsonNode::MemberMap& JsonNode::Members() const
{
    const auto* members = std::get_if<MemberMap>(&_value);
    return members ? *members : NO_MEMBERS;
}

const JsonNode& JsonNode::operator[](std::string_view key) const
{
    const JsonNode* member = Members().Find(key);
    return member ? *member : ABSENT;
}

const JsonNode& JsonNode::operator[](size_t index) const
{
    // Simple values have size 0 and therefore end here for every index.
    if (index >= Size())
        return ABSENT;
    return IsObject() ? Members().At(index).second : Items()[index];
}

JsonNode* JsonNode::Find(std::string_view key)
{
    auto* members = std::get_if<MemberMap>(&_value);
    return members ? members->Find(key) : nullptr;
}

JsonNode& JsonNode::Set(std::string key, JsonNode value)
{
    if (!IsObject())
        *this = Object();
    if (key.empty())
        key = FreshKey();
    std::get<MemberMap>(_value).Set(std::move(key), std::move(value));
    return *this;
}

JsonNode& JsonNode::Add(JsonNode value)
{
    if (IsObject())
        return Set("", std::move(value));
    if (!IsArray())
        *this = Array();
    std::get<ItemList>(_value).push_back(std::move(value));
    return *this;
}

bool JsonNode::Remove(std::string_view key)
{
    auto* members = std::get_if<MemberMap>(&_value);
    return members && members->Remove(key);
}

std::string JsonNode::FreshKey() const
{
    // Counts on from the size past keys in use: with the members "a" and "#2" the size is 2, "#2"
    // is taken, and "#3" comes out.
    size_t number = Size();
    while (Has("#" + std::to_string(number)))
        ++number;
    return "#" + std::to_string(number);
}
}
