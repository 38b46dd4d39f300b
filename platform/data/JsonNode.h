#pragma once

#include "platform/data/Numbers.h"
#include "platform/data/OrderedMap.h"

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace platform
{
struct JsonError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// A JSON value that copies like any other value. Objects keep the order of their members.
// Every simple value is held as its text, so that a number keeps its spelling, and can be read
// as any type: what doesn't parse is 0. What is absent reads as an empty node, so reads chain:
// node["data"]["items"][0]["count"].Int().
class JsonNode
{
public:
    enum class Kind : uint8_t
    {
        NONE, // Absent or never given a value.
        NIL,  // The JSON null; its text is "null".
        BOOL,
        NUMBER,
        TEXT,
        ARRAY,
        OBJECT,
    };
    // What the readers do with members whose value is the empty text.
    enum class EmptyTexts : uint8_t
    {
        DROP,
        KEEP,
    };
    using ItemList = std::vector<JsonNode>;
    using MemberMap = OrderedMap<std::string, JsonNode>;

    static constexpr int MAX_DEPTH = 200; // The readers refuse deeper nodes.

    JsonNode() = default;
    JsonNode(std::string text) : JsonNode(Kind::TEXT, std::move(text)) {}
    JsonNode(std::string_view text) : JsonNode(std::string(text)) {}
    JsonNode(const char* text) : JsonNode(std::string(text)) {}
    template <class T>
        requires std::is_arithmetic_v<T>
    JsonNode(T value);
    // A simple value just as it is spelled in JSON text, quotes and escapes aside.
    JsonNode(Kind kind, std::string spelling) : _kind(kind), _value(std::move(spelling)) {}

    static JsonNode Null() { return {Kind::NIL, "null"}; }
    static JsonNode Array(ItemList items = {});
    static JsonNode Object(MemberMap members = {});

    Kind GetKind() const { return _kind; }
    bool IsNone() const { return _kind == Kind::NONE; }
    bool IsNull() const { return _kind == Kind::NIL; }
    bool IsArray() const { return _kind == Kind::ARRAY; }
    bool IsObject() const { return _kind == Kind::OBJECT; }

    // Empty for arrays and objects.
    const std::string& Text() const;
    int Int() const;
    int64_t Long() const;
    uint8_t Byte() const; // 0 for what lies outside 0 to 255.
    float Float() const;
    double Double() const;
    // A text that is neither "true" nor "false" reads as true unless it is empty.
    bool Bool() const;

    // Empty for every other kind.
    const ItemList& Items() const;
    const MemberMap& Members() const;

    size_t Size() const { return IsObject() ? Members().Size() : Items().size(); }
    bool Has(std::string_view key) const { return Members().Contains(key); }
    const JsonNode& operator[](std::string_view key) const;
    const JsonNode& operator[](size_t index) const; // Counts an object's members too.
    // Finds a member that is to be changed in place.
    JsonNode* Find(std::string_view key);

    // A node that is no object becomes an empty one first.
    JsonNode& Set(std::string key, JsonNode value);
    // Appends to an array. In an object the value goes under a fresh key of its own, as it does
    // when set under an empty key. Any other node becomes an empty array first.
    JsonNode& Add(JsonNode value);
    bool Remove(std::string_view key);

    static JsonNode Parse(std::string_view text, EmptyTexts emptyTexts = EmptyTexts::DROP);
    static std::optional<JsonNode> TryParse(std::string_view text, EmptyTexts emptyTexts = EmptyTexts::DROP);
    // For files that people edit: also takes comments, commas before a closing bracket, and keys
    // and texts without quotes.
    static JsonNode ParseRelaxed(std::string_view text);
    std::string ToText(bool indented = false) const;

    // The compact stored form; bytes after the node are ignored.
    static JsonNode FromBinary(std::string_view bytes);
    std::string ToBinary() const;
    // The stored form as Base64 text.
    static JsonNode FromBase64(std::string_view text);
    std::string ToBase64() const;
    // The stored form as Base64 text of a BZip2 stream.
    static JsonNode FromCompressedBase64(std::string_view text);
    std::string ToCompressedBase64() const;

private:
    std::string FreshKey() const;

    Kind _kind = Kind::NONE;
    std::variant<std::string, ItemList, MemberMap> _value;
};

template <class T>
    requires std::is_arithmetic_v<T>
JsonNode::JsonNode(T value)
{
    if constexpr (std::is_same_v<T, bool>)
        *this = JsonNode(Kind::BOOL, value ? "true" : "false");
    else if constexpr (std::is_integral_v<T>)
        *this = JsonNode(Kind::NUMBER, std::to_string(value));
    else // JSON can't spell infinity or NaN as a number.
        *this = JsonNode(value - value == 0 ? Kind::NUMBER : Kind::TEXT, NumberText(value));
}
}
